/*
 * Shows one warning dialog for four kinds of deletion, with the wording picked from a table by
 * kind. It deletes nothing and keeps no state: both buttons only call back, and the caller decides
 * when to render the dialog and when to take it away.
 */
import type { ReactElement } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * Holds translation keys, not texts. The keys of this table are also the allowed values of kind,
 * so a new entry widens the prop by itself. A null recommendation means that there is no second
 * paragraph.
 */
const TEXTS = {
  allRuns: {
    title: 'delete_all_run_records',
    description: 'delete_all_run_records_description',
    recommendation: 'delete_all_run_records_recommendation',
    confirmation: 'delete_all',
  },
  selectedRun: {
    title: 'delete_selected_run_record',
    description: 'delete_selected_run_record_description',
    recommendation: 'delete_selected_run_record_recommendation',
    confirmation: 'shared:delete',
  },
  selectedRuns: {
    title: 'delete_selected_run_records',
    description: 'delete_selected_run_records_description',
    recommendation: null,
    confirmation: 'download_and_delete_all',
  },
  selectedLogs: {
    title: 'delete_selected_logs',
    description: 'delete_selected_logs_description',
    recommendation: null,
    confirmation: 'download_and_delete_all',
  },
} as const;

export interface DeleteRecordsModalProps {
  /** What is to be deleted. */
  kind: keyof typeof TEXTS;
  /**
   * The dialog does not close itself after this call, so the handler has to take it away as well
   * as start the deletion.
   */
  onConfirm: () => void;
  onClose: () => void;
}

/** Asks before records are deleted from a robot. */
export function DeleteRecordsModal({ kind, onConfirm, onClose }: DeleteRecordsModalProps): ReactElement {
  // Keys without a prefix belong to device_details, and those from the other namespace are written
  // with shared: in front, in the table too.
  const { t } = useTranslation(['device_details', 'shared']);
  // For selectedRuns the recommendation is null, so one paragraph is shown and the button reads
  // download_and_delete_all. For selectedRun there are two paragraphs and the button uses
  // shared:delete.
  const { title, description, recommendation, confirmation } = TEXTS[kind];
  return (
    <Modal type="warning" title={t(title)} onClose={onClose}>
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t(description)}
      </StyledText>
      {recommendation && (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" marginTop="0.5rem">
          {t(recommendation)}
        </StyledText>
      )}
      <LayoutBox display="flex" justifyContent="flex-end" gap="0.5rem" marginTop="1.5rem">
        <SecondaryButton type="button" onClick={onClose}>
          {t('shared:cancel')}
        </SecondaryButton>
        <PrimaryButton type="button" variant="warning" onClick={onConfirm}>
          {t(confirmation)}
        </PrimaryButton>
      </LayoutBox>
    </Modal>
  );
}
