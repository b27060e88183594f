/*
 * Warns that the robot's file storage is full and offers two ways on: manage the files, or leave.
 * It keeps no state and neither navigates nor deletes; both outcomes go to the parent through
 * callbacks.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RobotOutOfStorageModal.module.css';

export interface RobotOutOfStorageModalProps {
  /** Called when the user wants to see the robot's files. */
  onConfirm: () => void;
  /**
   * Runs for the cancel button and for the modal's own way of closing alike, so the parent can't
   * tell the two apart. It has to unmount this modal, which has no open flag of its own.
   */
  onClose: () => void;
}

/** Stands in place of a new run on a robot that has no room for it. */
export function RobotOutOfStorageModal({ onConfirm, onClose }: RobotOutOfStorageModalProps): ReactElement {
  // Both the title and the texts below take their keys from this one namespace.
  const { t } = useTranslation('device_details');
  return (
    <Modal
      type="warning"
      title={t('robot_storage_almost_full')}
      onClose={onClose}
      footer={
        <div className={styles.footer}>
          <SecondaryButton type="button" onClick={onClose}>
            {t('cancel')}
          </SecondaryButton>
          <PrimaryButton type="button" onClick={onConfirm}>
            {t('manage_files')}
          </PrimaryButton>
        </div>
      }
    >
      <div className={styles.message}>
        <Icon name="qm-alert" size="2.5rem" className={styles.icon} />
        <StyledText as="h2" desktopStyle="headingSmallBold">
          {t('file_storage_full')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('delete_to_run')}
        </StyledText>
      </div>
    </Modal>
  );
}
