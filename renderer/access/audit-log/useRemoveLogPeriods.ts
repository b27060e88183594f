/*
 * Takes log periods off a robot in a fixed order: authorize, download, then delete. A single
 * documentation state is shared by the authorization and the deletion, and it is cleared at the
 * end of each attempt. Failures do not reach the caller as rejections; they become one of the
 * three outcomes, and those that are not a cancellation by the user are shown as well.
 */
import { useState } from 'react';
import type { LogPeriod } from '#contract/robot-api/access.ts';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useProgressToast } from '#core/frame/progress-toast.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useAuthorizeAuditLogDownload } from './useAuthorizeAuditLogDownload.ts';
import { useDeleteLogPeriods } from './useDeleteLogPeriods.ts';
import { useDownloadLogPeriods } from './useDownloadLogPeriods.ts';

const ACTIONS = ['download_log_period', 'delete_log_periods'] as const satisfies readonly DocumentedAction[];

/** "cancelled": the user gave up the login, the note or the folder, and may want to try again. */
export type LogPeriodRemoval = 'all-removed' | 'some-left' | 'cancelled';

/** Saves log periods where the user wants them, deletes on the robot those that were saved, and tells the user. */
export function useRemoveLogPeriods(robotName: string): {
  removeLogPeriods: (logPeriods: readonly LogPeriod[]) => Promise<LogPeriodRemoval>;
  /**
   * True from before the login is asked for until the outcome is known.
   */
  isRemoving: boolean;
  deletingIds: ReadonlySet<string>;
} {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showProgress = useProgressToast();
  const showFailure = useFailureToast(t('some_logs_not_deleted'));
  const { documentationState, clearDocreport } = useReusableDocumentationState(ACTIONS, robotName);
  const authorize = useAuthorizeAuditLogDownload(documentationState, ACTIONS);
  const { mutateAsync: download } = useDownloadLogPeriods(robotName);
  const { deleteLogPeriods, deletingIds } = useDeleteLogPeriods(documentationState);
  const [isRemoving, setIsRemoving] = useState(false);

  // A download without a deletion key stays on the robot. If three periods are downloaded and one
  // has a null key, two are deleted, both toasts appear and the outcome is 'some-left'. If just
  // two of the three were downloaded, the first warning would take the place of the success toast.
  async function remove(logPeriods: readonly LogPeriod[]): Promise<LogPeriodRemoval> {
    const downloads = await showProgress(t('downloading_log_periods'), () => download({ logPeriods }));
    const deletable = downloads.filter(({ deletionKey }) => deletionKey !== null);
    if (downloads.length < logPeriods.length) {
      makeToast(t('some_logs_not_deleted'), 'warning', { closeButton: true });
    } else {
      makeToast(t('files_successfully_downloaded'), 'success');
      if (deletable.length < downloads.length) {
        makeToast(t('in_progress_logs_cannot_be_deleted'), 'warning', {
          heading: t('unable_to_delete_audit_logs'),
          closeButton: true,
        });
      }
    }
    if (deletable.length > 0) await deleteLogPeriods(deletable);
    return deletable.length === logPeriods.length ? 'all-removed' : 'some-left';
  }

  async function removeLogPeriods(logPeriods: readonly LogPeriod[]): Promise<LogPeriodRemoval> {
    setIsRemoving(true);
    // Tells the catch block how far things got: an error before this turns true came before any
    // download or deletion and counts as 'cancelled', a later one as 'some-left'.
    let isAuthorized = false;
    try {
      await authorize();
      isAuthorized = true;
      // The await matters: without it a rejection would slip past the catch, and the finally block
      // would clear the note and isRemoving while the download still ran.
      return await remove(logPeriods);
    } catch (error) {
      if (isDocumentedMutationError(error) || isFileSaveCanceledError(error)) return 'cancelled';
      showFailure(error);
      return isAuthorized ? 'some-left' : 'cancelled';
    } finally {
      // Whatever is removed next has a reason of its own.
      clearDocreport();
      setIsRemoving(false);
    }
  }
  return { removeLogPeriods, isRemoving, deletingIds };
}
