/*
 * Asks for confirmation that a heater-shaker is attached, with wording for either a run or a test.
 * Confirming calls back to the parent and closes, while cancelling only closes. A ticked checkbox
 * is stored in the app's config, so that the question can be skipped later.
 */
import { type ReactElement, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { CheckboxField } from '#components/choices/CheckboxField.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface ConfirmAttachmentModalProps {
  /** A run is to start, in place of a test. */
  isProceedToRunModal: boolean;
  /**
   * Called on cancelling and also after confirming, so it must not undo what `onConfirmClick`
   * began.
   */
  onCloseClick: () => void;
  /**
   * Called before `onCloseClick`, while the modal is still mounted.
   */
  onConfirmClick: () => void;
}

/** Asks whether a heater-shaker sits firmly on the deck, before it shakes. */
export function ConfirmAttachmentModal({
  isProceedToRunModal,
  onCloseClick,
  onConfirmClick,
}: ConfirmAttachmentModalProps): ReactElement {
  const { t } = useTranslation(['heater_shaker', 'shared']);
  const dispatch = useAppDispatch();
  // Stays local until the user confirms, so ticking the box and then cancelling stores nothing.
  const [isLastTime, setIsLastTime] = useState(false);

  function confirm(): void {
    // Writes true or nothing at all: an unticked box leaves the stored value as it was.
    if (isLastTime) dispatch(updateConfigValue('modules.heaterShaker.isAttached', true));
    onConfirmClick();
    onCloseClick();
  }

  return (
    <Modal
      title={t('confirm_heater_shaker_modal_attachment')}
      onClose={onCloseClick}
      footer={
        <LayoutBox justifyContent="flex-end" gap="0.5rem" padding="0 1.5rem 1.5rem">
          <SecondaryButton onClick={onCloseClick}>{t('shared:cancel')}</SecondaryButton>
          <PrimaryButton onClick={confirm}>
            {t(isProceedToRunModal ? 'proceed_to_run' : 'confirm_attachment')}
          </PrimaryButton>
        </LayoutBox>
      }
    >
      <LayoutBox display="flex" flexDirection="column" gap="1rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t(isProceedToRunModal ? 'module_anchors_extended' : 'module_should_have_anchors')}
        </StyledText>
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {t('thermal_adapter_attached_to_module')}
        </StyledText>
        <CheckboxField
          value={isLastTime}
          label={t('shared:dont_show_me_again')}
          onChange={() => setIsLastTime(!isLastTime)}
        />
      </LayoutBox>
    </Modal>
  );
}
