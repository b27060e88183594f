/*
 * Two wizards that save audit log periods to a USB drive and can delete them from the robot
 * afterwards: one for a single period, one for the whole list. Both only supply texts and a save
 * function; DownloadDeleteRecordFlow runs the steps. The save function resolves with an onDelete
 * callback, so deletion can't start before the download has returned, and it works on what that
 * download has returned.
 */
import type { ReactElement } from 'react';
import type { LogPeriod } from '#contract/robot-api/access.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useAuditLogPeriodsQuery } from '#core/data/access-queries.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useDeleteLogPeriods } from '#renderer/access/audit-log/useDeleteLogPeriods.ts';
import { useDownloadLogPeriods } from '#renderer/access/audit-log/useDownloadLogPeriods.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DownloadDeleteRecordFlow, type SavedRecords } from './DownloadDeleteRecordFlow.tsx';

/** The function that saves log periods onto a drive. */
function useSaveLogPeriods(logPeriods: readonly LogPeriod[]): (mountPath: string) => Promise<SavedRecords> {
  const { mutateAsync: download } = useDownloadLogPeriods(useLocalRobotName() ?? '');
  const { deleteLogPeriods } = useDeleteLogPeriods(useDocumentationState());
  return async destination => {
    const downloads = await download({ logPeriods, destination });
    // A period without a deletion key is downloaded but can't be deleted. Of three downloads with
    // the keys 'a', null and 'b', two get to deleteLogPeriods.
    const deletable = downloads.filter(({ deletionKey }) => deletionKey !== null);
    return {
      isComplete: downloads.length === logPeriods.length,
      async onDelete() {
        // Not a failure but an outcome of its own, which the flow shows with
        // deletionKeyMissingText. It is checked first, so deleteLogPeriods isn't called with an
        // empty list.
        if (deletable.length === 0) return 'deletion_key_missing';
        await deleteLogPeriods(deletable);
        return 'deleted';
      },
    };
  };
}

interface DownloadDeleteLogPeriodWizardProps {
  logPeriod: LogPeriod;
  initialDeleteAfterDownload: boolean;
  onClose: () => void;
}

/**
 * When the caller has already decided on deletion, choiceQuestion stays undefined and the flow
 * skips that step. Otherwise the user is asked after choosing the drive.
 */
export function DownloadDeleteLogPeriodWizard({
  logPeriod,
  initialDeleteAfterDownload,
  onClose,
}: DownloadDeleteLogPeriodWizardProps): ReactElement {
  const { t } = useTranslation('device_details');
  return (
    <DownloadDeleteRecordFlow
      texts={{
        title: t('download_log_period'),
        usbQuestion: t('which_usb_for_log_period'),
        choiceQuestion: initialDeleteAfterDownload ? undefined : t('delete_log_period_after_download'),
        downloadingText: t('downloading_log_period'),
        deletingText: t('deleting_log_period'),
        successMessage: t('log_period_downloaded'),
        downloadFailedText: t('log_period_download_failed'),
        deleteFailedText: t('log_period_delete_failed'),
        deletionKeyMissingText: t('log_period_deletion_key_missing'),
      }}
      initialDeleteAfterDownload={initialDeleteAfterDownload}
      onDownload={useSaveLogPeriods([logPeriod])}
      onClose={onClose}
    />
  );
}

interface LogPeriodsWizardProps {
  /** Without it the user is asked whether they shall be deleted. */
  isForDeletion?: boolean;
  onClose: () => void;
}

/** For all log periods of the robot. */
export function LogPeriodsWizard({ isForDeletion = false, onClose }: LogPeriodsWizardProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Empty until the query has answered. The save function is built anew on each render and closes
  // over the list of that render.
  const logPeriods = useAuditLogPeriodsQuery().data?.data ?? [];
  return (
    <DownloadDeleteRecordFlow
      texts={{
        title: t(isForDeletion ? 'delete_all_log_periods_title' : 'download_all_log_periods'),
        usbQuestion: t('which_usb_for_log_periods'),
        choiceQuestion: isForDeletion ? undefined : t('delete_log_periods_after_download'),
        downloadingText: t('downloading_all_log_periods'),
        deletingText: t('deleting_all_log_periods'),
        successMessage: t(isForDeletion ? 'all_log_periods_deleted' : 'all_log_periods_downloaded'),
        downloadFailedText: t('log_periods_download_failed'),
        incompleteText: t('some_logs_not_deleted'),
        deleteFailedText: t('log_periods_delete_failed'),
        deletionKeyMissingText: t('log_period_deletion_key_missing'),
      }}
      initialDeleteAfterDownload
      onDownload={useSaveLogPeriods(logPeriods)}
      onClose={onClose}
    />
  );
}
