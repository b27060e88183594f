/*
 * Asks the user to confirm a cancel and sends the stop command for the run. The parent mounts the
 * dialog and keeps passing the latest run status; once that status says the run is stopping,
 * finishing or over, an effect calls onClose. Between the confirming click and that status change
 * both ways back are taken away, so the dialog can't be left while the stop is under way.
 */
import { type ReactElement, useEffect } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { isRunFinishingOrTerminal, isRunStopRequested } from '#core/data/run-status.ts';
import { useStopRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunHeader.module.css';

export interface ConfirmCancelModalProps {
  runId: string;
  robotName: string;
  runStatus: RunStatus | null;
  onClose: () => void;
}

/** Asks before a run is cancelled, and stays until the robot is stopping or the run has ended in another way. */
export function ConfirmCancelModal({
  runId,
  robotName,
  runStatus,
  onClose,
}: ConfirmCancelModalProps): ReactElement {
  const { t } = useTranslation('run_details');
  const isZevo = useIsZevo(robotName);
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, robotName);
  const { stopRun, isLoading, isSuccess } = useStopRunMutation(useDocumentationState(), [], {
    // Tracked only when the stop request has succeeded, so a click whose request fails doesn't
    // count as a cancel.
    onSuccess: () => trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.CANCEL }),
    onError: useFailureToast(),
  });
  // isSuccess keeps this true after the answer has come, as the new status may reach runStatus
  // later; without it the button would be enabled again in that gap and could send a second stop.
  // After a failed request both flags are false, so the user can go back or try again.
  const isCanceling = isLoading || isSuccess;
  const isOver = isRunStopRequested(runStatus) || isRunFinishingOrTerminal(runStatus);
  // This also closes the dialog when the run ends while the question is still open, without any
  // stop being sent.
  useEffect(() => {
    if (isOver) onClose();
  }, [isOver, onClose]);

  return (
    <Modal
      type="warning"
      title={t('cancel_run_modal_heading')}
      onClose={isCanceling ? undefined : onClose}
      footer={
        <div className={styles.footer}>
          {!isCanceling && (
            <Btn onClick={onClose} className={styles.link}>
              {t('cancel_run_modal_back')}
            </Btn>
          )}
          <PrimaryButton
            variant="warning"
            minWidth="8rem"
            disabled={isCanceling}
            aria-label={t('cancel_run_modal_confirm')}
            onClick={() => stopRun(runId)}
          >
            {isCanceling ? <Icon name="qm-spinner" size="1rem" spin /> : t('cancel_run_modal_confirm')}
          </PrimaryButton>
        </div>
      }
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t(isZevo ? 'cancel_run_alert_info_zevo' : 'cancel_run_alert_info_qm2')}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('cancel_run_module_info')}
      </StyledText>
    </Modal>
  );
}
