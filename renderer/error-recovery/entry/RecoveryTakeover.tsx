/*
 * Tells the user that somebody else is recovering or cancelling the run, and offers to end that.
 * On the touchscreen the shared takeover modal asks for confirmation first, whereas on the desktop
 * one press ends the other's activity at once. Either way the call goes to the function from the
 * recovery hook, and the view stays until its parent no longer passes an intent.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useApiHost } from '#core/api/host-context.ts';
import { isRunAwaitingRecovery } from '#core/data/run-status.ts';
import type { RecoveryIntent } from '#core/data/shared-client-data.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { TakeoverModal } from '#renderer/touchscreen/chrome/TakeoverModal.tsx';
import { RecoveryInterventionModal } from '../screens/kit/RecoveryInterventionModal.tsx';
import styles from './entry.module.css';
import type { ErrorRecovery } from './useErrorRecovery.ts';

/**
 * The parent mounts this for an intent that is not null, so the intent is narrowed here and needs
 * no check.
 */
export interface RecoveryTakeoverProps extends Pick<ErrorRecovery, 'routeProps' | 'endForeignRecovery'> {
  intent: RecoveryIntent;
}

/** Somebody else recovers the run. They can be sent back, and then either may lead. */
export function RecoveryTakeover({
  intent,
  routeProps: { isOnDevice, runStatus },
  endForeignRecovery,
}: RecoveryTakeoverProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const robot = useApiHost()?.robotName ?? 'robot';
  // Used by the touchscreen's modal alone, but declared before the branch, since hooks have to run
  // in every render.
  const [isConfirming, setIsConfirming] = useState(false);
  const title = t(intent === 'canceling' ? 'robot_is_canceling_run' : 'robot_is_in_recovery_mode');
  // Once the run no longer awaits recovery, there is nothing left to take over. The desktop button
  // is then disabled, and the touchscreen's modal is told that ending is in progress, so a
  // cancellation already under way is not interrupted from here.
  const isTooLate = !isRunAwaitingRecovery(runStatus);
  if (isOnDevice) {
    return (
      <TakeoverModal
        title={title}
        showConfirmTerminateModal={isConfirming}
        setShowConfirmTerminateModal={setIsConfirming}
        confirmTerminate={endForeignRecovery}
        terminateInProgress={isTooLate}
      />
    );
  }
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
            {title}
          </StyledText>
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('another_app_controlling_robot')}
          </StyledText>
        </div>
        <div className={styles.buttons}>
          <PrimaryButton variant="warning" disabled={isTooLate} onClick={endForeignRecovery}>
            {t('terminate_remote_activity')}
          </PrimaryButton>
        </div>
      </div>
    </RecoveryInterventionModal>
  );
}
