/*
 * Asks for confirmation and then turns the robot off, through the same shared dialog as the
 * restart. The shutdown hook supplies the request and its state, a failure appears as a toast, and
 * going back asks the owner to unmount the dialog.
 */
import type { ReactElement } from 'react';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useRobotShutdown } from '#renderer/devices/robot-power.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotPowerModal } from './RobotPowerModal.tsx';

export interface ShutdownRobotConfirmationModalProps {
  /**
   * Used for the description alone. Unlike the restart hook, the shutdown hook isn't given the
   * name.
   */
  robotName: string;
  setShowShutdownRobotConfirmationModal: (isShown: boolean) => void;
}

export function ShutdownRobotConfirmationModal({
  robotName,
  setShowShutdownRobotConfirmationModal,
}: ShutdownRobotConfirmationModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  const { mutate, isLoading, isSuccess } = useRobotShutdown(useDocumentationState(), {
    onError: useFailureToast(),
  });
  // The arrow around mutate keeps the button's click event from being passed on as the mutation's
  // argument. As with the restart, success keeps the button disabled.
  return (
    <RobotPowerModal
      title={t('turn_off_robot')}
      iconName="power-off"
      description={t.rich(
        'turn_off_robot_confirmation_description',
        { span: <p />, bold: <strong /> },
        { robotName },
      )}
      confirmText={t('shutdown')}
      isUnderWay={isLoading || isSuccess}
      onConfirm={() => mutate()}
      onGoBack={() => setShowShutdownRobotConfirmationModal(false)}
    />
  );
}
