/*
 * Tells the user that the emergency stop isn't connected, in a touchscreen or a desktop look.
 * EstopMissingModal picks the look and puts it into the top portal. Only the desktop look can be
 * closed, and the flag that remembers this belongs to the caller, so it outlasts the dialog.
 */
import type { ReactElement, ReactPortal } from 'react';
import { createPortal } from 'react-dom';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './takeovers.module.css';

export interface EstopMissingModalProps {
  robotName: string;
  /**
   * Called on closing, after the dismissal is noted; EstopTakeover ends its wait for resuming with
   * it.
   */
  closeModal: () => void;
  /** On the desktop the user can close it; the robot's page then shows a banner in its place. */
  isDismissedModal: boolean;
  /**
   * Closing sends true; EstopBanner sets the same flag back to false to bring the dialog back.
   */
  setIsDismissedModal: (isDismissed: boolean) => void;
}

export function EstopMissingModal(props: EstopMissingModalProps): ReactPortal | null {
  const isOnDevice = useAppSelector(getIsOnDevice);
  // Comes before the look at isDismissedModal, so on the touchscreen a set flag doesn't hide the
  // dialog.
  if (isOnDevice) return createPortal(<TouchscreenModal {...props} />, getTopPortalEl());
  if (props.isDismissedModal) return null;
  return createPortal(<DesktopModal {...props} />, getTopPortalEl());
}

/**
 * Leaves the closing props aside: this look has no close button and stays until the caller stops
 * rendering it, which happens once the status is no longer 'notPresent'.
 */
function TouchscreenModal({ robotName }: EstopMissingModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <OddModal header={{ title: t('estop_missing'), iconName: 'qm-alert', iconColor: COLORS.red50 }}>
      <div className={styles.contents}>
        <StyledText as="p" oddStyle="bodyTextSemiBold">
          {t('connect_the_estop_to_continue')}
        </StyledText>
        <StyledText as="p" oddStyle="bodyTextRegular">
          {t('estop_missing_description', { robotName })}
        </StyledText>
      </div>
    </OddModal>
  );
}

function DesktopModal({ robotName, closeModal, setIsDismissedModal }: EstopMissingModalProps): ReactElement {
  const { t } = useTranslation('device_settings');

  function close(): void {
    // Both calls are needed. The flag hides the dialog while the stop is still missing; closeModal
    // alone would leave it on the screen, as the status hasn't changed.
    setIsDismissedModal(true);
    closeModal();
  }
  return (
    <Modal type="error" title={t('estop_missing')} width="47rem" onClose={close}>
      <div className={styles.contents}>
        <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
          {t('connect_the_estop_to_continue')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('estop_missing_description', { robotName })}
        </StyledText>
      </div>
    </Modal>
  );
}
