/*
 * Shows a dialog that explains how to restore an earlier version and links to the pages needed for
 * it. The exported component only places the dialog in the top portal; the inner one draws it.
 * Neither holds state: the caller mounts the modal to open it and must unmount it when closeModal
 * is called.
 */
import type { ReactElement, ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getTopPortalEl } from '../frame/portals.tsx';
import { APP_RELEASES_URL, UNINSTALL_APP_URL } from '../web-addresses.ts';
import styles from './settings.module.css';

/** Tells how to go back to an earlier version of the application. */
export function PreviousVersionModal({ closeModal }: { closeModal: () => void }): ReactNode {
  // The portal moves the dialog elsewhere in the DOM, while in React it remains a child of the
  // component that opened it, so context and events still pass through that parent.
  return createPortal(<HowToRestore closeModal={closeModal} />, getTopPortalEl());
}

/**
 * The dialog's own closing, a click outside it and the button at its foot all end in the same
 * closeModal.
 */
function HowToRestore({ closeModal }: { closeModal: () => void }): ReactElement {
  const { t } = useTranslation(['app_settings', 'shared', 'branded']);
  return (
    <Modal title={t('how_to_restore')} onClose={closeModal} closeOnOutsideClick>
      <div className={styles.dialog}>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('branded:restore_description')}
        </StyledText>
        <ExternalLink href={UNINSTALL_APP_URL}>{t('branded:learn_uninstalling')}</ExternalLink>
        <ExternalLink href={APP_RELEASES_URL}>{t('branded:previous_releases')}</ExternalLink>
        <div className={styles.dialog_buttons}>
          <PrimaryButton onClick={closeModal}>{formatText(t('close'), 'capitalize')}</PrimaryButton>
        </div>
      </div>
    </Modal>
  );
}
