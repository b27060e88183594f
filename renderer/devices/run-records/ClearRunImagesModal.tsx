/*
 * Puts a confirmation dialog in front of deleting the pictures of a run and stays open until the
 * deletion has settled. The caller hands over the deletion as a function that returns a promise,
 * so the dialog can show a spinner, report a failure and decide whether to close. Opening goes
 * through showModal, whose close callback becomes onClose.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { showModal } from '#core/frame/modals.tsx';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface ClearRunImagesModalProps {
  onDeleteRunImages: () => Promise<unknown>;
  onClose: () => void;
}

/** Asks before the pictures of a run are deleted from the robot. */
export function showClearRunImagesModal(props: Pick<ClearRunImagesModalProps, 'onDeleteRunImages'>): void {
  void showModal(close => <ClearRunImagesModal {...props} onClose={close} />);
}

export function ClearRunImagesModal({ onDeleteRunImages, onClose }: ClearRunImagesModalProps): ReactElement {
  const { t } = useTranslation('device_details');
  const showFailure = useFailureToast();
  const [isDeleting, setIsDeleting] = useState(false);

  // Closes after a success and after most failures. Only a documented mutation error keeps the
  // dialog open, with the spinner cleared so that the button works again.
  async function confirm(): Promise<void> {
    // The button stays enabled beside its spinner, so without this check a second click would
    // start a second deletion.
    if (isDeleting) return;
    setIsDeleting(true);
    try {
      await onDeleteRunImages();
    } catch (error) {
      // Told before the kind of error is looked at, so the user hears of a failure whether or not
      // the dialog stays.
      showFailure(error);
      // Whoever has only given up the note may still want to delete.
      if (isDocumentedMutationError(error)) return setIsDeleting(false);
    }
    onClose();
  }

  return createPortal(
    <Modal title={t('clear_images_from_run_record')} width="500px" onClose={onClose}>
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t('all_images_deleted')}
      </StyledText>
      <LayoutBox display="flex" justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
        <SecondaryButton type="button" onClick={onClose}>
          {t('cancel')}
        </SecondaryButton>
        <PrimaryButton type="button" onClick={() => void confirm()}>
          {isDeleting && <Icon name="qm-spinner" size="1rem" spin marginRight="0.5rem" />}
          {t('clear_images')}
        </PrimaryButton>
      </LayoutBox>
    </Modal>,
    getModalPortalEl(),
  );
}
