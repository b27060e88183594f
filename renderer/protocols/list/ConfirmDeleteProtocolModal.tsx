/*
 * Asks for confirmation before a protocol is deleted, and leaves both outcomes to its caller. It
 * keeps no state and does not close itself: the caller has to stop rendering it after either
 * callback.
 */
import type { MouseEvent, ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './ConfirmDeleteProtocolModal.module.css';

interface ConfirmDeleteProtocolModalProps {
  protocolName: string;
  /**
   * Called with the click from the cancel button, but without an event when the modal is closed by
   * its own means. An implementation must therefore not count on the event being there.
   */
  cancelDeleteProtocol: (event?: MouseEvent) => void;
  /**
   * Gets the click each time, so it can stop the event from reaching elements around the modal.
   */
  handleClickDelete: (event: MouseEvent) => void;
}

export function ConfirmDeleteProtocolModal({
  protocolName,
  cancelDeleteProtocol,
  handleClickDelete,
}: ConfirmDeleteProtocolModalProps): ReactElement {
  const { t } = useTranslation(['protocol_list', 'shared']);
  return (
    <Modal type="warning" title={t('delete_this_protocol')} onClose={() => cancelDeleteProtocol()}>
      <StyledText desktopStyle="bodyDefaultSemiBold" className={styles.name}>
        {protocolName}
      </StyledText>
      <StyledText desktopStyle="bodyDefaultRegular">{t('this_protocol_will_be_trashed')}</StyledText>
      <div className={styles.buttons}>
        <Btn type="button" className={styles.cancel} onClick={cancelDeleteProtocol}>
          <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
            {formatText(t('shared:cancel'), 'capitalize')}
          </StyledText>
        </Btn>
        <PrimaryButton type="button" variant="warning" onClick={handleClickDelete}>
          {t('yes_delete_this_protocol')}
        </PrimaryButton>
      </div>
    </Modal>
  );
}
