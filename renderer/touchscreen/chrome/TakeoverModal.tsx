/*
 * Shows one of two dialogs in the top portal: a notice that the robot is in use, or the question
 * whether to end that use. The owner holds the flag that chooses between them, and the buttons
 * only ask for it to change. Terminate in the notice sets it to true, and continuing in the
 * question sets it back to false. Confirming calls the owner's handler and leaves the flag alone,
 * so the question stays up until the owner changes it or unmounts the dialog.
 */
import type { ReactElement, ReactPortal } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './TakeoverModal.module.css';

export interface TakeoverModalProps {
  title: string;
  /** Whether the user is being asked if the other activity shall really end. */
  showConfirmTerminateModal: boolean;
  /**
   * Called with true from the notice and with false from the question.
   */
  setShowConfirmTerminateModal: (isShown: boolean) => void;
  /** Ends what the computer does. */
  confirmTerminate: () => void;
  /**
   * Disables the confirm button and gives it a spinner, so that a second tap can't send the
   * request again.
   */
  terminateInProgress: boolean;
}

/** Blocks the touchscreen while a computer uses the robot, and offers to put an end to that. */
export function TakeoverModal(props: TakeoverModalProps): ReactPortal {
  // Both dialogs get the full props and pick what they need. They are different components, so
  // switching the flag unmounts one and mounts the other.
  return createPortal(
    props.showConfirmTerminateModal ? <ConfirmTerminate {...props} /> : <RobotInUse {...props} />,
    getTopPortalEl(),
  );
}

/**
 * There is no way past this dialog except to the question. It has no close button and passes no
 * handler for taps outside it.
 */
function RobotInUse({ title, setShowConfirmTerminateModal }: TakeoverModalProps): ReactElement {
  const { t } = useTranslation(['shared', 'branded']);
  return (
    <OddModal>
      <LayoutBox flexDirection="column" alignItems="center" gap="2rem">
        <div className={styles.notice}>
          <Icon name="qm-alert" size="2.5rem" />
          <StyledText as="h2" oddStyle="level4HeaderBold">
            {title}
          </StyledText>
          <StyledText oddStyle="bodyTextRegular">{t('computer_in_app_is_controlling_robot')}</StyledText>
        </div>
        <Btn type="button" className={styles.terminate} onClick={() => setShowConfirmTerminateModal(true)}>
          <StyledText as="span" oddStyle="bodyTextSemiBold">
            {t('terminate')}
          </StyledText>
        </Btn>
      </LayoutBox>
    </OddModal>
  );
}

/**
 * The title is the plain translation of the terminate button with a question mark added, so both
 * dialogs use the same word. Continuing stays possible during the request. It returns to the
 * notice and doesn't withdraw the request.
 */
function ConfirmTerminate({
  setShowConfirmTerminateModal,
  confirmTerminate,
  terminateInProgress,
}: TakeoverModalProps): ReactElement {
  const { t } = useTranslation(['shared', 'branded']);
  return (
    <OddModal header={{ title: `${t('terminate')}?`, iconName: 'qm-alert', iconColor: COLORS.yellow50 }}>
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">{t('confirm_terminate')}</StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonText={t('continue_activity')}
            onClick={() => setShowConfirmTerminateModal(false)}
          />
          <SmallButton
            flex="1"
            buttonType="alert"
            buttonText={t('terminate_activity')}
            iconName={terminateInProgress ? 'qm-spinner' : undefined}
            iconPlacement={terminateInProgress ? 'startIcon' : undefined}
            disabled={terminateInProgress}
            onClick={() => confirmTerminate()}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
