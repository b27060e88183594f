/*
 * Asks for confirmation and then restarts the robot. It joins the restart hook to the shared power
 * dialog: confirming sends the request, a failure appears as a toast, and going back asks the
 * owner to unmount the dialog.
 */
import type { ReactElement } from 'react';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useRobotRestart } from '#renderer/devices/robot-power.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotPowerModal } from './RobotPowerModal.tsx';

export interface RestartRobotConfirmationModalProps {
  robotName: string;
  /**
   * Called with false when the user goes back. A successful restart doesn't call it.
   */
  setShowRestartRobotConfirmationModal: (isShown: boolean) => void;
}

export function RestartRobotConfirmationModal({
  robotName,
  setShowRestartRobotConfirmationModal,
}: RestartRobotConfirmationModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  // Success stays part of the busy state below, so the button can't send a second restart after
  // the first was accepted.
  const { restart, isLoading, isSuccess } = useRobotRestart(useDocumentationState(), robotName, {
    onError: useFailureToast(),
  });
  return (
    <RobotPowerModal
      title={t('restart_now')}
      iconName="qm-alert"
      description={t.rich(
        'restart_robot_confirmation_description',
        { span: <p />, bold: <strong /> },
        { robotName },
      )}
      confirmText={t('restart')}
      isUnderWay={isLoading || isSuccess}
      onConfirm={() => restart()}
      onGoBack={() => setShowRestartRobotConfirmationModal(false)}
    />
  );
}
