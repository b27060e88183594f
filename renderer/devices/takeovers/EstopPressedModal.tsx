/*
 * Shows the dialog of a pressed emergency stop and lets the robot go on after the release.
 * useResume does the work for both looks: it starts the wait, acknowledges the release, has the
 * plate reader's lid placed and ends the wait however that went. The looks only draw what they are
 * given, and the state of the wait is kept by the caller.
 */
import type { ReactElement, ReactPortal } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { ListItem } from '#components/lists/ListItem.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { useAcknowledgeEstopDisengageMutation } from '#core/data/hardware-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { createLogger } from '#core/helpers/logger.ts';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { usePlacePlateReaderLid } from '../modules/usePlacePlateReaderLid.ts';
import styles from './takeovers.module.css';

const log = createLogger('devices');

export interface EstopPressedModalProps {
  /** The button is still pressed. */
  isEngaged: boolean;
  /** Ends the wait for the robot to go on. */
  closeModal: () => void;
  /**
   * True from the press on the resume button until closeModal is called. It blocks a second press
   * and keeps the dialog mounted after the robot has reported 'disengaged'.
   */
  isWaitingForResumeOperation: boolean;
  /**
   * Can only start the wait, hence no argument; closeModal is its counterpart.
   */
  setIsWaitingForResumeOperation: () => void;
}

/** Stays until the button is released and the user has told the robot to go on. */
export function EstopPressedModal(props: EstopPressedModalProps): ReactPortal {
  const isOnDevice = useAppSelector(getIsOnDevice);
  const { resume, canResume } = useResume(props);
  // Both looks are defined at module level, so the choice is the same component on each render and
  // the dialog isn't mounted anew when the status changes.
  const ThisModal = isOnDevice ? TouchscreenModal : DesktopModal;
  return createPortal(
    <ThisModal {...props} resume={() => void resume()} canResume={canResume} />,
    getTopPortalEl(),
  );
}

/**
 * Shared by both looks, so that the order of the steps and the condition of the button are the
 * same on the touchscreen and the desktop.
 */
function useResume({
  isEngaged,
  closeModal,
  isWaitingForResumeOperation,
  setIsWaitingForResumeOperation,
}: EstopPressedModalProps) {
  const documentationState = useDocumentationState();
  const { mutateAsync: acknowledge } = useAcknowledgeEstopDisengageMutation(documentationState);
  const showFailure = useFailureToast();
  // Errors that arrive through onError get a log line that names the lid, so they can be told
  // apart from those caught in resume.
  const { handlePlaceReaderLid } = usePlacePlateReaderLid({
    onError(error) {
      log.warn(`Unable to place the plate reader's lid: ${getErrorMessage(error)}`);
      showFailure(error);
    },
  });

  // Failed requests are logged and shown here and don't reject the promise, which is why the
  // button's handler can drop it with void.
  async function resume(): Promise<void> {
    // Begins first: the robot's answer takes the dialog away unless it waits, and the lid has yet to be placed.
    setIsWaitingForResumeOperation();
    try {
      // The lid is moved only after the robot has accepted the acknowledgement; if that is
      // refused, the catch takes over and the lid stays where it is.
      await acknowledge();
      await handlePlaceReaderLid();
    } catch (error) {
      log.warn(`Unable to resume robot operations: ${getErrorMessage(error)}`);
      showFailure(error);
    } finally {
      // Has to run after a failure too, or the wait would go on and the button stay disabled. If
      // the robot is still stopped then, the dialog remains and the user can try again; if not, it
      // goes away.
      closeModal();
    }
  }
  // All three must hold: the button is released, no resume is under way and the documentation
  // state has loaded. Released but waiting gives false, so the acknowledgement can't be sent twice
  // by a double press.
  return { resume, canResume: !isEngaged && !isWaitingForResumeOperation && !documentationState.isLoading };
}

/**
 * What EstopPressedModal adds for the looks; resume is the version that returns nothing and fits a
 * click handler.
 */
interface ThisModalProps extends EstopPressedModalProps {
  resume: () => void;
  canResume: boolean;
}

/**
 * Doesn't take closeModal: here a wait lasts until resume itself has finished. The colour and the
 * chip follow isEngaged, and the spinner follows the wait.
 */
function TouchscreenModal({
  isEngaged,
  isWaitingForResumeOperation,
  resume,
  canResume,
}: ThisModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  return (
    <OddModal
      modalSize="large"
      header={{ title: t('estop_pressed'), iconName: 'qm-alert', iconColor: COLORS.red50 }}
    >
      <div className={styles.contents}>
        <StyledText as="p" oddStyle="bodyTextSemiBold">
          {t('branded:estop_pressed_description')}
        </StyledText>
        <ListItem type={isEngaged ? 'error' : 'success'} className={styles.status}>
          <StyledText oddStyle="bodyTextSemiBold">{t('estop')}</StyledText>
          <Chip
            type={isEngaged ? 'error' : 'success'}
            text={t(isEngaged ? 'engaged' : 'disengaged')}
            iconName="connection-status"
            background={false}
          />
        </ListItem>
        <SmallButton
          width="100%"
          buttonText={t('resume_robot_operations')}
          iconName={isWaitingForResumeOperation ? 'qm-spinner' : undefined}
          iconPlacement={isWaitingForResumeOperation ? 'startIcon' : undefined}
          disabled={!canResume}
          onClick={resume}
        />
      </div>
    </OddModal>
  );
}

/**
 * Takes closeModal as well, so the user can leave a wait that drags on. That cancels no request:
 * resume runs to its end and then calls closeModal once more.
 */
function DesktopModal({
  isEngaged,
  closeModal,
  isWaitingForResumeOperation,
  resume,
  canResume,
}: ThisModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  return (
    <Modal
      type="error"
      title={t('estop_pressed')}
      width="47rem"
      // Only the wait can be ended: the dialog stays until the robot may go on.
      onClose={isWaitingForResumeOperation ? closeModal : undefined}
    >
      <div className={styles.contents}>
        <Banner type={isEngaged ? 'error' : 'success'}>
          {t(isEngaged ? 'estop_engaged' : 'estop_disengaged')}
        </Banner>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('branded:estop_pressed_description')}
        </StyledText>
        <PrimaryButton type="button" className={styles.resume} disabled={!canResume} onClick={resume}>
          {isWaitingForResumeOperation && <Icon name="qm-spinner" spin size="1rem" />}
          {t('resume_robot_operations')}
        </PrimaryButton>
      </div>
    </Modal>
  );
}
