/*
 * Builds a modal that names the kind of the error, explains it in a banner and describes the
 * failed step. The kind is derived from the failed command, and the same body then goes into one
 * of two frames, for the touchscreen or for the desktop. Both are rendered through a portal,
 * outside the DOM of the screen that opened them. Whether the modal is open is up to the parent,
 * which is told through toggleModal.
 */
import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { ModalHeader } from '#components/overlays/ModalHeader.tsx';
import { ModalShell } from '#components/overlays/ModalShell.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { getModalPortalEl, getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getErrorKind, useErrorKindTitle } from '../core/error-kinds.ts';
import styles from './ErrorDetailsModal.module.css';
import { ErrorKindBanner } from './ErrorKindBanner.tsx';
import type { RecoveryDesktopType } from './kit/RecoveryInterventionModal.tsx';
import { StepInfo, type StepInfoProps } from './kit/StepInfo.tsx';

export interface ErrorDetailsModalProps extends StepInfoProps {
  isOnDevice: boolean;
  /** That of the window below. */
  desktopType: RecoveryDesktopType;
  /**
   * Called only to close here, as the modal has no open state of its own.
   */
  toggleModal: () => void;
}

/** Explains the failed step and its error, over whatever screen of the recovery. */
export function ErrorDetailsModal({
  isOnDevice,
  desktopType,
  toggleModal,
  ...stepInfo
}: ErrorDetailsModalProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  const errorKind = getErrorKind(stepInfo.failedCommand);
  const title = useErrorKindTitle(errorKind);
  const body = (
    <>
      <ErrorKindBanner errorKind={errorKind} />
      <StepInfo {...stepInfo} desktopStyle="bodyDefaultRegular" className={styles.step} />
    </>
  );
  // The title of the error kind is the header in this frame, so the body does not repeat it. A
  // press outside closes the modal too.
  if (isOnDevice) {
    return createPortal(
      <OddModal header={{ title, hasExitIcon: true }} onOutsideClick={toggleModal} className={styles.body}>
        {body}
      </OddModal>,
      getTopPortalEl(),
    );
  }
  // The header has a general title here, so that of the error kind moves into the body. The height
  // follows the window below: 26rem for 'desktop-small', otherwise 31rem.
  return createPortal(
    <ModalShell
      width="47rem"
      height={desktopType === 'desktop-small' ? '26rem' : '31rem'}
      header={
        <ModalHeader
          title={t('error_details')}
          icon={{ name: 'information', size: '1.25rem' }}
          onClose={toggleModal}
        />
      }
    >
      <div className={styles.body}>
        <StyledText as="h3" desktopStyle="headingSmallBold">
          {title}
        </StyledText>
        {body}
      </div>
    </ModalShell>,
    getModalPortalEl(),
  );
}
