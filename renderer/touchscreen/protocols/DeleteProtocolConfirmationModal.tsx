/*
 * Asks before a protocol is deleted, then deletes it and tells the caller. The delete button
 * starts the work, isDeleting locks the dialog meanwhile, and only success shows the message and
 * calls onDeleted. The dialog doesn't close itself: the caller has to take it away in both
 * callbacks.
 */
import type { ReactElement, ReactNode } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDeleteProtocolWithRuns } from './useDeleteProtocolWithRuns.ts';

export interface DeleteProtocolConfirmationModalProps {
  protocolId: string;
  /**
   * Called for the cancel button and for a tap outside, but not after a deletion.
   */
  onClose: () => void;
  /**
   * Called once the deletion has succeeded, in place of onClose; the caller may leave the page
   * here.
   */
  onDeleted: () => void;
  title?: string;
  /** Shown once it is gone. */
  deletedText?: string;
  /** Tells what will be gone. */
  children: ReactNode;
}

/** Stays open until the protocol is gone, so that a refusal changes nothing. */
export function DeleteProtocolConfirmationModal({
  protocolId,
  onClose,
  onDeleted,
  title,
  deletedText,
  children,
}: DeleteProtocolConfirmationModalProps): ReactElement {
  const { t } = useTranslation(['protocol_list', 'shared']);
  const { makeSnackbar } = useToaster();
  const { deleteProtocolWithRuns, isDeleting } = useDeleteProtocolWithRuns({
    onSuccess: () => {
      // Comes before onDeleted, which may unmount this dialog, for instance by navigating to the
      // list of protocols.
      makeSnackbar(deletedText ?? t('protocol_deleted'));
      onDeleted();
    },
  });
  // Does nothing while the deletion runs. The cancel button is disabled by then, but a tap outside
  // the dialog still ends up here.
  const close = () => isDeleting || onClose();

  return (
    <OddModal
      header={{ title: title ?? t('delete_this_protocol'), iconName: 'qm-alert', iconColor: COLORS.red50 }}
      onOutsideClick={close}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <LayoutBox flexDirection="column" gap="0.75rem">
          {children}
        </LayoutBox>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonText={formatText(t('shared:cancel'), 'capitalize')}
            disabled={isDeleting}
            onClick={close}
          />
          <SmallButton
            flex="1"
            buttonType="alert"
            buttonText={t('shared:delete')}
            iconName={isDeleting ? 'qm-spinner' : undefined}
            iconPlacement={isDeleting ? 'startIcon' : undefined}
            disabled={isDeleting}
            onClick={() => deleteProtocolWithRuns(protocolId)}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
