import { useAccessControlEnabledQuery, useAccessControlSettingsQuery } from '../data/access-queries.ts';
import { useNotifyRunQuery } from '../data/notified-queries.ts';
import { useCurrentRunId } from '../data/run-status-hooks.ts';

/** Nobody tells when an administrator begins to demand signatures, and a run that has been closed can't be signed. */
const SETTINGS_POLL_MS = 5000;

export interface RunSigningRequirements {
  isLoading: boolean;
  /** Somebody must sign the robot's current run before it may be closed. */
  isSigningRequired: boolean;
  /** The run's part of the audit log must be saved before it may be closed. */
  isDownloadingRequired: boolean;
  logPeriodId: string | null;
}

/** What access control demands before the robot's current run is closed. */
export function useRunSigningRequirements(): RunSigningRequirements {
  const currentRunId = useCurrentRunId();
  const runQuery = useNotifyRunQuery(currentRunId);
  const run = runQuery.data?.data;
  const accessControlQuery = useAccessControlEnabledQuery();
  const isProtected = accessControlQuery.data?.data.accessControlEnabled === true;
  const settingsQuery = useAccessControlSettingsQuery({
    enabled: isProtected,
    refetchInterval: SETTINGS_POLL_MS,
  });
  const { requireSignoffForProtocolLog = false, requireLogsToBeSavedInApp = false } =
    settingsQuery.data?.data ?? {};

  const mustBeSigned = isProtected && requireSignoffForProtocolLog;
  return {
    isLoading:
      accessControlQuery.isLoading ||
      (isProtected && settingsQuery.isLoading) ||
      (mustBeSigned && runQuery.isLoading),
    isSigningRequired: mustBeSigned && currentRunId !== null && !run?.signedBy,
    isDownloadingRequired: isProtected && requireLogsToBeSavedInApp,
    logPeriodId: run?.logPeriodId ?? null,
  };
}
