import clsx from 'clsx';
import type { CSSProperties, MouseEvent, ReactElement, ReactNode } from 'react';
import { Icon, type IconName, type IconProps } from '../icons/Icon.tsx';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import styles from './Banner.module.css';
import { NoticeCloseButton } from './NoticeCloseButton.tsx';

const ICONS = {
  success: 'check-circle',
  error: 'qm-alert',
  warning: 'qm-alert',
  updating: 'qm-spinner',
  informing: 'information',
} as const satisfies Record<string, IconName>;

export type BannerType = keyof typeof ICONS;

export interface BannerProps extends Omit<LayoutBoxProps, 'size'> {
  type: BannerType;
  onCloseClick?: (event: MouseEvent<HTMLButtonElement>) => void;
  /** Stands in place of the close icon. */
  closeButton?: ReactNode;
  /** A spinner stands in place of the close button. */
  isCloseActionLoading?: boolean;
  /** Stands in place of the type's icon. */
  icon?: IconProps;
  /** Of the icon. */
  size?: CSSProperties['width'];
  iconMarginLeft?: CSSProperties['marginLeft'];
  iconMarginRight?: CSSProperties['marginRight'];
}

/** A coloured strip that tells of a state, inside a page or card. */
export function Banner({
  type,
  children,
  onCloseClick,
  closeButton,
  isCloseActionLoading = false,
  icon,
  size = '1rem',
  iconMarginLeft = '0rem',
  iconMarginRight = '0.5rem',
  padding = '0.5rem',
  className,
  onClick,
  ...rest
}: BannerProps): ReactElement {
  return (
    <LayoutBox
      data-testid={`Banner_${type}`}
      {...rest}
      padding={padding}
      className={clsx(styles.banner, styles[type], className)}
      onClick={event => {
        // The card behind has nothing to do with it.
        event.stopPropagation();
        onClick?.(event);
      }}
    >
      <Icon
        name={ICONS[type]}
        size={size}
        className={styles.icon}
        marginLeft={iconMarginLeft}
        marginRight={iconMarginRight}
        spin={type === 'updating'}
        aria-label={`icon_${type}`}
        {...icon}
      />
      <div className={styles.message} role="status">
        {children}
      </div>
      {onCloseClick && !isCloseActionLoading && (
        <NoticeCloseButton testId="Banner_close-button" onClick={onCloseClick}>
          {closeButton}
        </NoticeCloseButton>
      )}
      {isCloseActionLoading && <Icon name="qm-spinner" size="1rem" spin aria-label="qm-spinner" />}
    </LayoutBox>
  );
}
