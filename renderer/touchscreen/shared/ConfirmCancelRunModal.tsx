/*
 * Offers two ways out of the question: going back, which hands false to the parent, and
 * cancelling, which sends the stop request for the run. The parent owns whether the question is on
 * show. After a cancel this component doesn't close itself but swaps its content for
 * CancelingRunModal, and a request that fails brings the question back, so the user can try again.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useStopRunMutation } from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CancelingRunModal } from './CancelingRunModal.tsx';

export interface ConfirmCancelRunModalProps {
  runId: string;
  /**
   * Gets only false from here, on going back or on a tap outside; opening the question is up to
   * the parent.
   */
  setShowConfirmCancelRunModal: (isShown: boolean) => void;
  /** Whether the run has begun; a run in set-up has less to lose. */
  isActiveRun: boolean;
}

/** Asks before a run is cancelled. Once the robot has stopped it, the run's summary takes the screen. */
export function ConfirmCancelRunModal({
  runId,
  setShowConfirmCancelRunModal,
  isActiveRun,
}: ConfirmCancelRunModalProps): ReactElement {
  const { t } = useTranslation(['run_details', 'shared']);
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, useLocalRobotName());
  const { stopRun, isLoading, isSuccess } = useStopRunMutation(useDocumentationState(), [], {
    // Tracked on success rather than on the tap, so a cancel that failed isn't counted as one.
    onSuccess: () => trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.CANCEL }),
    onError: useFailureToast(),
  });
  // Success counts as well as loading, or the question would return with its cancel button between
  // the answer to the request and the moment the parent takes this away. The check stands below
  // the hooks because React needs them in the same order at each render.
  if (isLoading || isSuccess) return <CancelingRunModal />;

  return (
    <OddModal
      header={{ title: t('cancel_run_modal_heading'), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}
      onOutsideClick={() => setShowConfirmCancelRunModal(false)}
    >
      <LayoutBox flexDirection="column" gap={isActiveRun ? '2rem' : '1.5rem'}>
        <LayoutBox flexDirection="column" gap="0.75rem">
          <StyledText oddStyle="bodyTextRegular">{t('cancel_run_alert_info_zevo')}</StyledText>
          <StyledText oddStyle="bodyTextRegular">{t('cancel_run_module_info')}</StyledText>
        </LayoutBox>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonText={t('shared:go_back')}
            onClick={() => setShowConfirmCancelRunModal(false)}
          />
          <SmallButton
            flex="1"
            buttonType="alert"
            buttonText={t('cancel_run')}
            onClick={() => void stopRun(runId)}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
