/*
 * Shows the errors of a failed analysis in a modal with two ways out. A click outside only hides
 * it through the caller's setter and leaves the run as it is. The restart button closes the
 * current run first and navigates after that has succeeded.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useFailureToast } from '#core/frame/failures.ts';
import { useCloseCurrentRun } from '#core/runs/useCloseCurrentRun.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './AnalysisFailedModal.module.css';

export interface AnalysisFailedModalProps {
  /**
   * Each text also serves as the React key of its line, so the texts have to differ from one
   * another.
   */
  errors: string[];
  /**
   * Decides where a restart leads: 'abc' goes to /protocols/abc, null to the list at /protocols.
   */
  protocolId: string | null;
  setShowAnalysisFailedModal: (isShown: boolean) => void;
}

/** Tells why the protocol can't run with the chosen values, and leads back to choose others. */
export function AnalysisFailedModal({
  errors,
  protocolId,
  setShowAnalysisFailedModal,
}: AnalysisFailedModalProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const navigate = useNavigate();
  const showFailure = useFailureToast();
  const { closeCurrentRun, isClosingCurrentRun } = useCloseCurrentRun();

  // Navigation hangs on success, so a run that couldn't be closed isn't left behind: the user gets
  // a toast, the modal stays, and the button can be pressed again. While closing is under way the
  // button is disabled and shows a spinner, which keeps a second request from being sent.
  function restartSetup(): void {
    closeCurrentRun({
      onSuccess: () => void navigate(protocolId === null ? '/protocols' : `/protocols/${protocolId}`),
      onError: showFailure,
    });
  }

  return (
    <OddModal
      header={{
        title: t('protocol_analysis_failed'),
        iconName: 'information',
        iconColor: COLORS.black90,
        hasExitIcon: true,
      }}
      onOutsideClick={() => setShowAnalysisFailedModal(false)}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <LayoutBox flexDirection="column" gap="1rem">
          <StyledText oddStyle="bodyTextRegular">{t('with_the_chosen_value')}</StyledText>
          {/* biome-ignore lint/a11y/noNoninteractiveTabindex: whoever has keys scrolls with them */}
          <div className={styles.errors} tabIndex={0}>
            {errors.map(error => (
              <StyledText key={error} oddStyle="bodyTextRegular">
                {error}
              </StyledText>
            ))}
          </div>
          <StyledText oddStyle="bodyTextRegular">{t('restart_setup_and_try')}</StyledText>
        </LayoutBox>
        <SmallButton
          buttonType="alert"
          buttonText={t('restart_setup')}
          iconName={isClosingCurrentRun ? 'qm-spinner' : undefined}
          iconPlacement={isClosingCurrentRun ? 'startIcon' : undefined}
          disabled={isClosingCurrentRun}
          onClick={restartSetup}
        />
      </LayoutBox>
    </OddModal>
  );
}
