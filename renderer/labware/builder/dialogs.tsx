/*
 * Two dialogs of the builder, one for a file that was refused and one for leaving with unsaved
 * answers. Neither holds state: the builder decides when they show, and they report the choice
 * through callbacks.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ImportError } from './model/import-labware.ts';
import styles from './Rackwright.module.css';

interface ImportErrorModalProps {
  importError: ImportError;
  onClose: () => void;
}

/**
 * The error's key selects the main text. Unsupported properties get a second paragraph on what is
 * supported, and details such as the message of a failed read follow below, one paragraph each.
 */
export function ImportErrorModal({ importError, onClose }: ImportErrorModalProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  // An error may come without details, and then only the text for its key shows.
  const { key, messages = [] } = importError;
  return (
    <Modal type="error" title={t('import_failed')} closeOnOutsideClick onClose={onClose}>
      <div className={styles.dialog}>
        <p>{t(`import_${key}`)}</p>
        {key === 'UNSUPPORTED_LABWARE_PROPERTIES' && <p>{t('import_supported')}</p>}
        {messages.map(message => (
          <p key={message}>{message}</p>
        ))}
        <div className={styles.buttons}>
          <PrimaryButton type="button" onClick={onClose}>
            {formatText(t('import_close'), 'capitalize')}
          </PrimaryButton>
        </div>
      </div>
    </Modal>
  );
}

interface LeaveModalProps {
  stay: () => void;
  leave: () => void;
}

/**
 * Closing the dialog by its own means counts as staying, so the answers are given up only by the
 * Leave button.
 */
export function LeaveModal({ stay, leave }: LeaveModalProps): ReactElement {
  const { t } = useTranslation('labware_builder');
  return (
    <Modal type="warning" title={t('leave_heading')} onClose={stay}>
      <div className={styles.dialog}>
        <p>{t('leave_warning')}</p>
        <div className={styles.buttons}>
          <SecondaryButton type="button" onClick={leave}>
            {t('leave')}
          </SecondaryButton>
          <PrimaryButton type="button" onClick={stay}>
            {t('stay')}
          </PrimaryButton>
        </div>
      </div>
    </Modal>
  );
}
