/*
 * Presents the failed step and its error, with one button to cancel the run and one to launch
 * recovery. Both actions come from the hook that drives the recovery, and nothing is decided here.
 * A touchscreen gets a full section in the modal portal that takes the focus, a desktop gets the
 * usual modal. In both, the buttons are marked as disabled while the run is held, yet they still
 * pass on a press.
 */
import { type ReactElement, useRef } from 'react';
import { createPortal } from 'react-dom';
import { LargeButton } from '#components/buttons/LargeButton.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { useDialogFocus } from '#components/overlays/useDialogFocus.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useApiHost } from '#core/api/host-context.ts';
import { isRunAwaitingRecoveryHeld } from '#core/data/run-status.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useErrorKindTitle } from '../core/error-kinds.ts';
import { RecoveryInterventionModal } from '../screens/kit/RecoveryInterventionModal.tsx';
import { StepInfo } from '../screens/kit/StepInfo.tsx';
import styles from './entry.module.css';
import type { ErrorRecovery } from './useErrorRecovery.ts';

type RecoverySplashProps = Pick<ErrorRecovery, 'routeProps' | 'launch' | 'cancel'>;

/** Tells what has happened, and lets the user recover the run or cancel it. */
export function RecoverySplash(props: RecoverySplashProps): ReactElement {
  // The two are separate components because they call different hooks: the focus handling belongs
  // to the touchscreen alone, and hooks must not be called conditionally within one component.
  return props.routeProps.isOnDevice ? <TouchscreenSplash {...props} /> : <DesktopSplash {...props} />;
}

/** Pressed with an open door, the buttons say why nothing happens. */
function DesktopSplash({ routeProps, launch, cancel }: RecoverySplashProps): ReactElement {
  // The error title further down also comes from a hook, called in the middle of the markup. It
  // has to stay outside any condition there, so that the hooks run in the same order each time.
  const { t } = useTranslation('error_recovery');
  const robot = useApiHost()?.robotName ?? 'robot';
  // Feeds aria-disabled and not disabled, so the buttons can still be focused and clicked. Launch
  // and cancel are therefore called in the held state too and have to cope with it; replacing this
  // with disabled would silence the explanation.
  const isHeld = isRunAwaitingRecoveryHeld(routeProps.runStatus);
  return (
    <RecoveryInterventionModal
      desktopType="desktop-small"
      isOnDevice={false}
      titleHeading={
        <StyledText as="h1" desktopStyle="bodyLargeSemiBold">
          {t('error_on_robot', { robot })}
        </StyledText>
      }
    >
      <div className={styles.notice}>
        <div className={styles.message}>
          <Icon name="qm-alert" className={styles.alert_icon} />
          <StyledText as="h2" desktopStyle="headingSmallBold">
            {useErrorKindTitle(routeProps.errorKind)}
          </StyledText>
          <StepInfo {...routeProps} className={styles.step} />
        </div>
        <div className={styles.buttons}>
          <SecondaryButton isDangerous aria-disabled={isHeld} onClick={() => void cancel()}>
            {t('cancel_run')}
          </SecondaryButton>
          <PrimaryButton variant="warning" aria-disabled={isHeld} onClick={() => void launch()}>
            {t('launch_recovery_mode')}
          </PrimaryButton>
        </div>
      </div>
    </RecoveryInterventionModal>
  );
}

/**
 * Draws its own dialog, so role, label and focus are set here. The section can take the focus by
 * script through its tabIndex of -1, without becoming a stop for the Tab key.
 */
function TouchscreenSplash({ routeProps, launch, cancel }: RecoverySplashProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  // Read once for two uses: the visible heading and the label that names the dialog to screen
  // readers.
  const title = useErrorKindTitle(routeProps.errorKind);
  const isHeld = isRunAwaitingRecoveryHeld(routeProps.runStatus);
  const splashRef = useRef<HTMLElement>(null);
  // Escape gets a handler that does nothing, because the splash cannot be dismissed: the ways on
  // are its two buttons.
  useDialogFocus(splashRef, { onEscape: () => {} });
  // The portal puts the section outside the page's own elements, so their layout and clipping do
  // not affect it. React events and contexts still follow the component tree.
  return createPortal(
    <section
      ref={splashRef}
      role="alertdialog"
      aria-modal="true"
      aria-label={title}
      tabIndex={-1}
      className={styles.splash}
    >
      <div className={styles.message}>
        <div className={styles.splash_title}>
          <Icon name="qm-alert" className={styles.splash_icon} />
          <StyledText as="h1" oddStyle="level2HeaderBold">
            {title}
          </StyledText>
        </div>
        <StepInfo {...routeProps} oddStyle="level3HeaderBold" className={styles.step} />
      </div>
      <div className={styles.splash_buttons}>
        <LargeButton
          buttonType="alertAlt"
          buttonText={t('cancel_run')}
          iconName="remove"
          ariaDisabled={isHeld}
          onClick={() => void cancel()}
        />
        <LargeButton
          buttonType="alertStroke"
          buttonText={t('launch_recovery_mode')}
          iconName="recovery"
          ariaDisabled={isHeld}
          onClick={() => void launch()}
        />
      </div>
    </section>,
    getModalPortalEl(),
  );
}
