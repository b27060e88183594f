/*
 * Renders a warning with two ways on: save everything first, or delete it. The kind selects a set
 * of translation keys, and the callbacks leave the real work to the parent. The modal holds no
 * state and doesn't close itself: it stays until the parent stops rendering it.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/**
 * Each kind needs the same five keys, since the component reads them without a fallback. The const
 * assertion keeps them as literal types, so that t gets exact keys and not just strings. A kind
 * added here is at once allowed as a prop.
 */
const TEXTS = {
  audit_logs: {
    title: 'delete_all_log_periods',
    description: 'delete_all_log_periods_description',
    recommendation: 'delete_all_log_periods_recommendation',
    download: 'download_all_log_periods',
    confirmation: 'delete_all_log_periods_title',
  },
  protocol_run_records: {
    title: 'delete_all_run_records',
    description: 'delete_all_run_records_description',
    recommendation: 'delete_all_run_records_recommendation',
    download: 'download_all_protocol_files',
    confirmation: 'delete_all_protocol_records',
  },
} as const;

interface ConfirmDeleteAllModalProps {
  /** What is to be deleted. */
  kind: keyof typeof TEXTS;
  /**
   * FileManager answers this by putting the download wizard in the modal's place, so nothing is
   * deleted on this way.
   */
  onDownloadAll: () => void;
  /**
   * Nothing has been deleted yet when this is called; FileManager opens a wizard that saves the
   * records first.
   */
  onConfirmDelete: () => void;
  /**
   * Called on a click outside the modal, which is the way out without choosing either button.
   */
  onClose: () => void;
}

/** Asks before all records of a kind are deleted, and offers to save them only. */
export function ConfirmDeleteAllModal({
  kind,
  onDownloadAll,
  onConfirmDelete,
  onClose,
}: ConfirmDeleteAllModalProps): ReactElement {
  const { t } = useTranslation('device_details');
  const { title, description, recommendation, download, confirmation } = TEXTS[kind];
  return (
    <OddModal
      header={{ title: t(title), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}
      onOutsideClick={onClose}
    >
      <LayoutBox flexDirection="column" gap="2rem">
        <LayoutBox flexDirection="column" gap="0.75rem">
          <StyledText oddStyle="bodyTextRegular">{t(description)}</StyledText>
          <StyledText oddStyle="bodyTextRegular">{t(recommendation)}</StyledText>
        </LayoutBox>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonText={t(download)}
            iconName="download"
            iconPlacement="startIcon"
            onClick={onDownloadAll}
          />
          <SmallButton flex="1" buttonType="alert" buttonText={t(confirmation)} onClick={onConfirmDelete} />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
