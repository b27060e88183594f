/*
 * Offers two ways to take run records off a robot: downloading them, and removing them, which
 * downloads first and deletes only what came back as saved. Both use one download mutation and
 * report through toasts. A removal authorizes, downloads and deletes in that order, and its result
 * tells the caller whether the user may want another try. Authorization and deletion share one
 * documentation state, which is cleared at the end.
 */
import { useState } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useProgressToast } from '#core/frame/progress-toast.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { isFileSaveCanceledError } from '#core/helpers/file-save.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useDownloadRunRecords } from '../../devices/run-records/run-record-downloads.ts';
import { useDeleteRuns } from '../../devices/run-records/useDeleteRuns.ts';
import { useDeletionFailureToast } from '../../devices/run-records/useDeletionFailureToast.ts';
import { useAuthorizeAuditLogDownload } from '../audit-log/useAuthorizeAuditLogDownload.ts';

const ACTIONS = ['delete_runs'] as const satisfies readonly DocumentedAction[];

type Runs = readonly RobotRun[];

/** Takes the records of runs off a robot, and tells the user how that goes. */
export function useRunRecordActions(robotName: string): {
  /** They stay on the robot. */
  downloadRuns: (runs: Runs) => Promise<void>;
  /** Deletes those that were saved. "cancelled": the user has given up, and may want to try again. */
  removeRuns: (runs: Runs) => Promise<'done' | 'cancelled'>;
  /**
   * True for the whole of removeRuns, authorization and download included.
   */
  isRemoving: boolean;
  deletingIds: ReadonlySet<string>;
} {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showProgress = useProgressToast();
  const showFailure = useFailureToast();
  const showDeletionFailure = useDeletionFailureToast();
  const { documentationState, clearDocreport } = useReusableDocumentationState(ACTIONS, robotName);
  const authorize = useAuthorizeAuditLogDownload(documentationState, ACTIONS);
  const { mutateAsync: download, isPending } = useDownloadRunRecords(robotName);
  const { deleteSelectedRuns, deletingIds } = useDeleteRuns(documentationState);
  const [isRemoving, setIsRemoving] = useState(false);

  function warnOfUnsavedRuns(): void {
    makeToast(t('some_runs_not_deleted'), 'warning', { closeButton: true });
  }

  async function downloadRuns(runs: Runs): Promise<void> {
    // A removal uses the same mutation, so this also turns a download away while a removal is
    // saving its records.
    if (isPending) return;
    try {
      const savedRuns = await showProgress(t('downloading_run_records'), () => download({ runs }));
      if (savedRuns.length < runs.length) warnOfUnsavedRuns();
      else makeToast(t('files_successfully_downloaded'), 'success');
    } catch (error) {
      // A cancelled save is the user's choice and ends without a message.
      if (!isFileSaveCanceledError(error)) showFailure(error);
    }
  }

  async function removeRuns(runs: Runs): Promise<'done' | 'cancelled'> {
    setIsRemoving(true);
    let isAuthorized = false;
    try {
      // Comes before the download, so that nothing is saved for a removal that isn't authorized.
      await authorize();
      isAuthorized = true;
      const savedRuns = await download({ runs });
      // With 3 runs chosen and 2 saved, the user is warned and only those 2 are passed on for
      // deletion.
      if (savedRuns.length < runs.length) warnOfUnsavedRuns();
      await deleteSelectedRuns(savedRuns);
      return 'done';
    } catch (error) {
      // Both errors count as the user giving up, so no failure is shown.
      if (isDocumentedMutationError(error) || isFileSaveCanceledError(error)) return 'cancelled';
      showDeletionFailure(error);
      // A failure in authorize gives "cancelled"; one in the download or the deletion gives
      // "done", although the user has seen the failure toast.
      return isAuthorized ? 'done' : 'cancelled';
    } finally {
      // Whatever is removed next has a reason of its own.
      clearDocreport();
      setIsRemoving(false);
    }
  }
  return { downloadRuns, removeRuns, isRemoving, deletingIds };
}
