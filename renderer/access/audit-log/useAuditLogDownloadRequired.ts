/*
 * Combines the robot's access control settings, the run and the deletion status of its log period
 * into one answer. Until the data has loaded `isRequired` is mostly false, so it means something
 * only once `isLoading` is false.
 */
import { useAccessControlEnabledQuery, useAccessControlSettingsQuery } from '#core/data/access-queries.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useLogPeriodDeletionStatus } from './log-period-deletion.ts';

/** Whether the user has to save the log of a finished run before work goes on. It must be signed first. */
export function useAuditLogDownloadRequired(runId: Id): { isRequired: boolean; isLoading: boolean } {
  const accessControlQuery = useAccessControlEnabledQuery();
  const isProtected = accessControlQuery.data?.data.accessControlEnabled === true;
  const settingsQuery = useAccessControlSettingsQuery({ enabled: isProtected });
  const settings = settingsQuery.data?.data;
  const runQuery = useNotifyRunQuery(runId);
  const run = runQuery.data?.data;
  // A run that hasn't loaded or has no log period gives the empty text, for which `isDeleted` is
  // false.
  const deletion = useLogPeriodDeletionStatus(run?.logPeriodId ?? '');

  // If signing is required, a missing run counts as unsigned, so no download is demanded for it.
  const mustBeSigned = settings?.requireSignoffForProtocolLog === true && !run?.signedBy;
  return {
    isRequired:
      isProtected && settings?.requireLogsToBeSavedInApp === true && !mustBeSigned && !deletion.isDeleted,
    isLoading:
      accessControlQuery.isLoading || settingsQuery.isLoading || runQuery.isLoading || deletion.isLoading,
  };
}
