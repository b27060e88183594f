/*
 * Chains the steps that move a log period off the robot: authorize, save, check the drive, delete.
 * The order protects the log, because a step that throws keeps the later ones from running, and
 * deletion comes last. Along the way the shared deletion record goes from 'pending' to 'completed'
 * or 'failed', which is how other clients follow it. The outer function wraps this chain with the
 * loading flag and the error state, and passes failures on to the caller.
 */
import { useState } from 'react';
import { logPeriodDeleteStarted } from '#contract/actions/audit.ts';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { useAuditLogPeriodQuery } from '#core/data/access-queries.ts';
import { useDeleteLogPeriodMutation } from '#core/data/access-writes.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { isUsbDrivePluggedIn } from '#core/selectors/shell.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useSetLogPeriodDeletionStatus } from './log-period-deletion.ts';
import { useAuthorizeAuditLogDownload } from './useAuthorizeAuditLogDownload.ts';
import { useDownloadLogPeriod } from './useDownloadLogPeriod.ts';

export const AUDIT_LOG_DOWNLOAD_ACTIONS = [
  'download_log_period',
] as const satisfies readonly DocumentedAction[];

/** Saves a log period where the user wants it, and only then deletes it on the page's robot. */
export function useDownloadAndDeleteAuditLog(logPeriodId: string): {
  /** Asks for a folder unless it is given a USB drive. Rejects also when the user cancels the login or the note. */
  downloadAndDeleteAuditLog: (drive?: string) => Promise<void>;
  /**
   * Covers the whole chain, including the time in which the user is asked for a login or a note,
   * and the loading of what it needs.
   */
  isLoading: boolean;
  /** The latest failure that wasn't the user's wish. */
  error: Error | null;
} {
  const { t } = useTranslation('device_details');
  const store = useAppStore();
  const { documentationState } = useReusableDocumentationState(AUDIT_LOG_DOWNLOAD_ACTIONS, logPeriodId);
  const { data: logPeriod, isLoading: isLoadingLogPeriod } = useAuditLogPeriodQuery(logPeriodId);
  const authorizeDownload = useAuthorizeAuditLogDownload(documentationState, AUDIT_LOG_DOWNLOAD_ACTIONS);
  const { downloadLogPeriod } = useDownloadLogPeriod(logPeriod);
  const { deleteLogPeriod } = useDeleteLogPeriodMutation(documentationState, AUDIT_LOG_DOWNLOAD_ACTIONS);
  const setDeletionStatus = useSetLogPeriodDeletionStatus(logPeriodId);
  const [isWorking, setIsWorking] = useState(false);
  const [error, setError] = useState<Error | null>(null);

  async function downloadAndDelete(drive?: string): Promise<void> {
    if (!logPeriod) throw new Error(`Log period details not found for period ID: ${logPeriodId}`);
    // Comes before the record is touched, so cancelling here leaves the shared status as it was.
    await authorizeDownload();
    setDeletionStatus('pending');
    const deletionKey = await downloadLogPeriod(drive).catch((failure: unknown) => {
      // Such as a full disk, which would be taken for the robot's own.
      throw drive === undefined ? failure : new Error(t('log_period_download_failed'));
    });
    // A drive pulled out by now can't be counted on to hold the log, so the deletion is given up
    // even though the download reported success.
    if (drive !== undefined && !isUsbDrivePluggedIn(store.getState(), drive)) {
      throw new Error(t('log_period_download_failed'));
    }
    // The key is null while the log period is still in progress. The saved file then remains, and
    // so does the log on the robot.
    if (deletionKey === null) throw new Error(`Deletion key not found for period ID: ${logPeriodId}`);
    store.dispatch(logPeriodDeleteStarted(logPeriodId));
    await deleteLogPeriod({ logPeriodId, deletionKey });
    // Written only after the robot has accepted the deletion, since clients that read 'completed'
    // treat the log as gone.
    setDeletionStatus('completed');
  }

  async function downloadAndDeleteAuditLog(drive?: string): Promise<void> {
    setIsWorking(true);
    try {
      await downloadAndDelete(drive);
    } catch (failure) {
      // Cancelling isn't a failure of the log, so neither the shared record nor `error` changes
      // for it.
      if (!isDocumentedMutationError(failure)) {
        setDeletionStatus('failed');
        setError(failure as Error);
      }
      // Thrown on in both cases, so that the caller can tell a cancelled attempt from a failed
      // one.
      throw failure;
    } finally {
      setIsWorking(false);
    }
  }
  const isLoading = isWorking || documentationState.isLoading || isLoadingLogPeriod;
  return { downloadAndDeleteAuditLog, isLoading, error };
}
