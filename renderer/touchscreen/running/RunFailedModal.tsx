/*
 * Shows the errors of a run in a large modal, with a title that fits the outcome, a contact line
 * and a close button. It renders nothing when there is neither a command error nor a
 * highest-priority error, so a parent may mount it without checking first. Whether it is open is
 * the parent's state: the close button and a tap outside both report false through the setter.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RunErrorContent } from '#renderer/runs/header/RunErrorContent.tsx';
import type { RunErrors } from '#renderer/runs/header/useRunErrors.ts';

export interface RunFailedModalProps {
  runStatus: RunStatus;
  runErrors: RunErrors;
  setShowRunFailedModal: (isShown: boolean) => void;
}

/** What went wrong in a run that has ended. */
export function RunFailedModal({
  runStatus,
  runErrors,
  setShowRunFailedModal,
}: RunFailedModalProps): ReactElement | null {
  const { t } = useTranslation(['run_details', 'shared', 'branded']);
  // A missing list and an empty one both give false.
  const hasCommandErrors = Boolean(runErrors.commandErrorList?.length);
  if (!hasCommandErrors && runErrors.highestPriorityError === null) return null;

  // Applies to command errors: a run that succeeded in spite of two of them gets the warning
  // title. Without command errors the title for a failed run is used.
  const detailsTitle = runStatus === 'succeeded' ? 'warning_details' : 'error_details';
  return (
    <OddModal
      modalSize="large"
      header={{ title: t(hasCommandErrors ? detailsTitle : 'run_failed_modal_title') }}
      onOutsideClick={() => setShowRunFailedModal(false)}
    >
      <LayoutBox flexDirection="column" gap="1.5rem">
        <RunErrorContent runErrors={runErrors} runStatus={runStatus} />
        <StyledText oddStyle="bodyTextRegular">{t('branded:contact_information')}</StyledText>
        <SmallButton
          width="100%"
          buttonType="alert"
          buttonText={formatText(t('shared:close'), 'capitalize')}
          onClick={() => setShowRunFailedModal(false)}
        />
      </LayoutBox>
    </OddModal>
  );
}
