import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { Link } from '#components/primitives/Link.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { CALIBRATION_HELP_ARTICLE } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { WizardButton } from './WizardButton.tsx';
import styles from './wizard-screens.module.css';

export interface GenericWizardTileProps {
  /** A text, or an element that is shown as given. */
  header: ReactNode;
  bodyText: ReactNode;
  /** The picture beside the instructions. Without it they have the whole width. */
  rightHandBody?: ReactNode;
  back?: () => void;
  backIsDisabled?: boolean;
  /** The page that helps with this step. */
  getHelp?: string;
  proceed?: () => void;
  proceedButtonText?: string;
  proceedIsDisabled?: boolean;
  /** Shown by the button while the pointer rests on it. */
  disableProceedReason?: string;
  /** In place of the button that `proceed` brings. */
  proceedButton?: ReactNode;
  /** For pictures that are larger than their column. */
  hideOverflowRight?: boolean;
}

/** One step: what to do, how it looks, and the way back and on. */
export function GenericWizardTile({
  header,
  bodyText,
  rightHandBody,
  back,
  backIsDisabled = false,
  getHelp,
  proceed,
  proceedButtonText = '',
  proceedIsDisabled = false,
  disableProceedReason,
  proceedButton,
  hideOverflowRight = false,
}: GenericWizardTileProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <div className={styles.tile}>
      <div className={styles.tile_columns}>
        <div className={styles.tile_texts}>
          {typeof header === 'string' ? (
            <StyledText as="h1" desktopStyle="headingSmallBold" oddStyle="level4HeaderBold">
              {header}
            </StyledText>
          ) : (
            header
          )}
          {bodyText}
        </div>
        {rightHandBody && (
          <div className={clsx(styles.tile_picture, hideOverflowRight && styles.clipped)}>
            {rightHandBody}
          </div>
        )}
      </div>
      <div className={styles.tile_footer}>
        {back && (
          <WizardButton
            look="text"
            text={t('go_back')}
            aria-label="back"
            disabled={backIsDisabled}
            onClick={back}
          />
        )}
        {getHelp && <NeedHelpLink href={getHelp} />}
        {/* Each step has buttons of its own: the focus then begins with the step, not at its end. */}
        <div key={typeof header === 'string' ? header : undefined} className={styles.tile_proceed}>
          {proceed && !proceedButton && (
            <ProceedButton
              text={proceedButtonText}
              onClick={proceed}
              disabled={proceedIsDisabled}
              reason={disableProceedReason}
            />
          )}
          {!proceed && proceedButton}
        </div>
      </div>
    </div>
  );
}

function ProceedButton({
  reason,
  ...button
}: {
  text: string;
  onClick: () => void;
  disabled: boolean;
  reason: string | undefined;
}): ReactElement {
  // Around the button: a disabled one tells nobody that the pointer is there.
  const [targetProps, tooltipProps] = useHoverTooltip();
  return (
    <>
      <div {...targetProps}>
        <WizardButton {...button} />
      </div>
      {reason && <Tooltip tooltipProps={tooltipProps}>{reason}</Tooltip>}
    </>
  );
}

export function NeedHelpLink({ href = CALIBRATION_HELP_ARTICLE }: { href?: string }): ReactElement {
  const { t } = useTranslation('robot_calibration');
  return (
    <Link external href={href} className={clsx(linkTextClass('link'), styles.help)}>
      <Icon name="help" size="0.875rem" />
      {t('need_help')}
    </Link>
  );
}
