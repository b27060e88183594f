/*
 * Draws a dialog's title bar, with icon, leading elements and title on one side and tag and close
 * button on the other, above a divider. The title takes the id that the surrounding dialog
 * provides, which gives the dialog its name. The close button carries `data-closes-dialog`, the
 * mark by which `ModalShell` finds the button to press on Escape; without the mark Escape would
 * click the overlay instead.
 */
import type { MouseEventHandler, ReactElement, ReactNode } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon, type IconProps } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { Divider } from '../primitives/Divider.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import { useDialogTitleId } from './dialog-title.ts';
import styles from './ModalHeader.module.css';

export interface ModalHeaderProps {
  /**
   * A plain string also ends the close button's test id: "Deck" gives
   * `ModalHeader_icon_close_Deck`, while any other node adds nothing.
   */
  title?: ReactNode;
  /** These two stand before the title. */
  titleElement1?: ReactNode;
  titleElement2?: ReactNode;
  /**
   * Spread after the defaults, so it can replace the test id and the `flexShrink` of 0 that keeps
   * the icon's size beside a long title.
   */
  icon?: IconProps;
  /** Stands before the close button. */
  tagElement?: ReactNode;
  /** Brings the close button. */
  onClose?: MouseEventHandler<HTMLButtonElement>;
  backgroundColor?: string;
  /**
   * Colours the title and the cross, but not the icon, which brings its own.
   */
  color?: string;
}

export function ModalHeader({
  title,
  titleElement1,
  titleElement2,
  icon,
  tagElement,
  onClose,
  backgroundColor,
  color = COLORS.black90,
}: ModalHeaderProps): ReactElement {
  const { t } = useTranslation('shared');
  const titleId = useDialogTitleId();
  return (
    <>
      <div className={styles.header} style={{ backgroundColor }} data-testid="Modal_header">
        {/* biome-ignore lint/a11y/useSemanticElements: a heading element can't hold a row of boxes */}
        <div className={styles.title} role="heading" aria-level={1}>
          {icon && <Icon flexShrink={0} data-testid="Modal_header_icon" {...icon} />}
          {titleElement1}
          {titleElement2}
          <StyledText
            as="span"
            id={titleId}
            desktopStyle="bodyLargeSemiBold"
            color={color}
            overflowWrap="anywhere"
          >
            {title}
          </StyledText>
        </div>
        <div className={styles.end}>
          {tagElement}
          {onClose && (
            <Btn
              type="button"
              className={styles.close_button}
              aria-label={t('close')}
              data-closes-dialog
              data-testid={`ModalHeader_icon_close${typeof title === 'string' ? `_${title}` : ''}`}
              onClick={onClose}
            >
              <Icon name="close" width="1.5rem" height="1.5rem" color={color} />
            </Btn>
          )}
        </div>
      </div>
      <Divider width="100%" marginY="0" />
    </>
  );
}
