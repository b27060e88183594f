/*
 * Shows the state of a run that has no protocol to display and offers to cancel it. The run's
 * status comes in from the parent, while the wish to cancel is kept here. A tap on the button
 * opens ConfirmCancelRunModal, which sends the request, and once the status itself says that a
 * stop is asked for, CancelingRunModal takes its place.
 */
import { type ReactElement, useState } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { isRunStopRequested } from '#core/data/run-status.ts';
import { getRunStatusText } from '#core/runs/run-status-text.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CancelingRunModal } from './CancelingRunModal.tsx';
import { ConfirmCancelRunModal } from './ConfirmCancelRunModal.tsx';

/** Stands in place of set-up and steps while another computer's program uses the robot. */
export function RunWithoutProtocol({ run: { id, status } }: { run: RobotRun }): ReactElement {
  const { t } = useTranslation('run_details');
  // Says only that the question is open. The status is looked at first, so a stop requested from
  // elsewhere shows as cancelling even if nobody has tapped here, and replaces a question still
  // open.
  const [isCancelAsked, setIsCancelAsked] = useState(false);
  return (
    <LayoutBox
      flexDirection="column"
      alignItems="center"
      justifyContent="center"
      gap="1.5rem"
      height="100vh"
      padding="2.5rem"
      textAlign="center"
    >
      <StyledText as="h1" oddStyle="level3HeaderBold">
        {t('run_without_protocol')}
      </StyledText>
      <StyledText oddStyle="level4HeaderRegular">{getRunStatusText(status, t)}</StyledText>
      <StyledText oddStyle="bodyTextRegular">{t('run_without_protocol_description')}</StyledText>
      <SmallButton buttonType="alert" buttonText={t('cancel_run')} onClick={() => setIsCancelAsked(true)} />
      {isRunStopRequested(status) ? (
        <CancelingRunModal />
      ) : (
        isCancelAsked && (
          <ConfirmCancelRunModal
            runId={id}
            isActiveRun={status !== 'idle'}
            setShowConfirmCancelRunModal={setIsCancelAsked}
          />
        )
      )}
    </LayoutBox>
  );
}
