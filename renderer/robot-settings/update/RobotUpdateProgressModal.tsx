/*
 * Shows a running robot update from its first step to its success or failure. The session, the
 * error in the store and the initialization status are combined into a few flags, which choose
 * between the progress view and the result view. While the update runs normally the modal offers
 * no way to close it; a result or a stall brings that back. Closing is left to the caller through
 * `closeRobotUpdate`. Alongside, the robot's status bar is set to match, and that has no influence
 * on the update.
 */
import { type ReactElement, useEffect } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ProgressBar } from '#components/status/ProgressBar.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { QUIET_DOCUMENTATION_STATE } from '#core/data/documentation-state.ts';
import { useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { useLatest } from '#core/data/useLatest.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import type { RobotUpdateSession } from '#core/robot-update/robot-update-slice.ts';
import { getRobotUpdateError } from '#core/robot-update/selectors.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RobotPicture } from '../../devices/RobotPicture.tsx';
import {
  getRobotUpdateProgressText,
  useRobotSoftwareUpdateProgress,
  useRobotUpdateInitializationStatus,
  useRobotUpdateStallTimer,
} from './update-progress.ts';

export interface RobotUpdateProgressModalProps {
  robotName: string;
  session: RobotUpdateSession;
  closeRobotUpdate: () => void;
}

/** Follows the update of the page's robot to its result. Whoever waits in vain can leave after a while. */
export function RobotUpdateProgressModal({
  robotName,
  session,
  closeRobotUpdate,
}: RobotUpdateProgressModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'protocol_info']);
  const { updateStep, progressPercent } = useRobotSoftwareUpdateProgress(robotName, session);
  const error = useAppSelector(state => getRobotUpdateError(state, robotName));
  const initStatus = useRobotUpdateInitializationStatus();
  // The timer is given the step, the percentage and the initialization status, so progress in any
  // of the three is visible to it.
  const isStalled = useRobotUpdateStallTimer(updateStep, progressPercent, initStatus);
  useStatusBarAnimation(error !== null);

  // An error ends the update at any step. Reaching 'finished' is not enough by itself: while the
  // robot still reports 'INITIALIZING' the progress view stays, so success isn't announced too
  // early.
  const isOver = error !== null || (updateStep === 'finished' && initStatus !== 'INITIALIZING');
  const texts = getRobotUpdateProgressText(t, updateStep, isStalled, robotName, initStatus);
  // A stall during 'restart' or 'finished' doesn't get the advice to start the update again. In
  // those two steps the text comes from `getRobotUpdateProgressText`, which is told of the stall
  // as well.
  const isStalledOnTheWay = isStalled && updateStep !== 'restart' && updateStep !== 'finished';

  // Turns the error into a text, or into null, which the result view takes as success. The order
  // matters: a file failure is explained first, whatever the step, and only then is the download
  // step looked at.
  function describeError(): string | null {
    const fileFailure = getFileFailureKey(error);
    // Not every copy of the application has the files for robots with the oldest software.
    if (session.step === 'premigration' && fileFailure) return t('robot_requires_premigration');
    if (fileFailure) return t(`protocol_info:${fileFailure}`);
    // Outside the download step the error is shown as it stands. In 'downloadFile' a general
    // sentence replaces it, which names the setting for updating the robot software.
    if (error === null || session.step !== 'downloadFile') return error;
    return t('release_not_downloaded', { setting: t('update_robot_software') });
  }

  return (
    <Modal
      title={`${t('updating')} ${robotName}`}
      width="40rem"
      textAlign="center"
      onClose={isOver || isStalled ? closeRobotUpdate : undefined}
      footer={isOver && <RobotUpdateProgressFooter closeRobotUpdate={closeRobotUpdate} />}
    >
      {isOver ? (
        <RobotUpdateResultMessage robotName={robotName} errorMessage={describeError()} />
      ) : (
        <LayoutBox flexDirection="column" alignItems="center" gap="1.5rem" padding="3rem">
          <StyledText as="p" desktopStyle="bodyDefaultRegular" role="status">
            {texts.modalBodyText}
          </StyledText>
          <ProgressBar percentComplete={progressPercent} outerStyles={{ width: '17.12rem' }} />
          <StyledText as="p" desktopStyle="captionRegular">
            {isStalledOnTheWay
              ? `${t('problem_during_update')} ${t('try_restarting_the_update')}`
              : texts.subProgressBarText}
          </StyledText>
        </LayoutBox>
      )}
    </Modal>
  );
}

/**
 * Shown only with a result. A stalled update can be closed too, but through the modal's own close
 * control and not through this footer.
 */
function RobotUpdateProgressFooter({ closeRobotUpdate }: { closeRobotUpdate: () => void }): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <LayoutBox justifyContent="flex-end" padding="1rem 1.5rem">
      <PrimaryButton onClick={closeRobotUpdate}>{t('exit')}</PrimaryButton>
    </LayoutBox>
  );
}

function RobotUpdateResultMessage({
  robotName,
  errorMessage,
}: {
  robotName: string;
  /**
   * Null means success and shows the picture of the robot; any string, even an empty one, means
   * failure and shows the alert icon.
   */
  errorMessage: string | null;
}): ReactElement {
  const { t } = useTranslation('device_settings');
  const robotType = useRobotType(robotName);
  return (
    <LayoutBox flexDirection="column" alignItems="center" gap="1.5rem" padding="2rem" role="status">
      {errorMessage === null ? (
        <div style={{ width: 208 }}>
          <RobotPicture robotType={robotType} />
        </div>
      ) : (
        <Icon name="qm-alert" size="40px" color={COLORS.red50} />
      )}
      <StyledText as="p" desktopStyle="bodyDefaultRegular" overflowWrap="anywhere">
        {errorMessage ?? t('robot_update_success')}
      </StyledText>
    </LayoutBox>
  );
}

/** The robot's light shows that it is being updated. */
function useStatusBarAnimation(hasError: boolean): void {
  const { createLiveCommand } = useCreateLiveCommandMutation(QUIET_DOCUMENTATION_STATE);
  // This function is new at each render. The effect reaches it through `send.current` and depends
  // on the holder, so it needn't list the function itself and send again whenever the progress
  // changes.
  const send = useLatest(async (animation: 'updating' | 'idle') => {
    try {
      const command = { commandType: 'setStatusBar' as const, params: { animation } };
      // The command is not awaited to its end, only until it has been handed over.
      await createLiveCommand({ command, waitUntilComplete: false });
    } catch (error) {
      // A failure is logged and goes no further. The light is an extra, and a robot that can't
      // take the command now must not make the update look failed.
      console.warn(`cannot run status bar animation: ${getErrorMessage(error)}`);
    }
  });
  // Runs when the modal appears and again when `hasError` changes: first 'updating', then 'idle'
  // once an error turns up.
  useEffect(() => {
    void send.current(hasError ? 'idle' : 'updating');
  }, [hasError, send]);
}
