/*
 * Works out from the robot's access settings, its current run and its audit log periods whether a
 * signature or a download is due, and shows one notice with a link to the right page. The hook
 * chains its queries: access control must be on before the settings are asked for, and the periods
 * are asked for only once saving is demanded and no signature is due. Missing answers count as no
 * demand, so nothing shows while they load.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import {
  useAccessControlEnabledQuery,
  useAccessControlSettingsQuery,
  useAuditLogPeriodsQuery,
} from '#core/data/access-queries.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { RUN_STATUS_POLL_MS, useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface SignAndDownloadRunRequirements {
  isSigningRequired: boolean;
  isDownloadingRequired: boolean;
  /** The finished run that waits for either. */
  runId: string | null;
}

/** What the page's robot demands before its last run is closed. */
export function useSignAndDownloadRunRequirements(): SignAndDownloadRunRequirements {
  const isProtected = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  const settings = useAccessControlSettingsQuery({ enabled: isProtected }).data?.data;
  const runId = useCurrentRunId();
  const run = useNotifyRunQuery(runId, { refetchInterval: RUN_STATUS_POLL_MS }).data?.data;
  // A run that isn't loaded counts as unfinished.
  const isRunFinished = run !== undefined && isRunTerminal(run.status);

  const isSigningRequired =
    isProtected && settings?.requireSignoffForProtocolLog === true && isRunFinished && !run.signedBy;
  // A signature comes first: while it is due, the download isn't demanded, so the two flags are
  // never true together.
  const mustSaveLogs = isProtected && settings?.requireLogsToBeSavedInApp === true && !isSigningRequired;
  const periodCount = useAuditLogPeriodsQuery({ enabled: mustSaveLogs }).data?.meta.totalLength ?? 0;
  // A finished run that is no longer current can still need a signature, but it doesn't by itself
  // call for a download.
  const isRunWaiting = isRunFinished && run.current === true;
  // More than one period always calls for a download; a single one does so only with a finished
  // current run. With a signed run that isn't current, a count of 1 gives false and 2 gives true,
  // with a null runId.
  return {
    isSigningRequired,
    isDownloadingRequired: mustSaveLogs && (periodCount > 1 || isRunWaiting),
    runId: isSigningRequired || isRunWaiting ? runId : null,
  };
}

/** Reminds of a run that waits to be signed, or of audit logs that nobody has saved yet. */
export function SignAndDownloadRunBanner({ robotName }: { robotName: string }): ReactElement | null {
  const { t } = useTranslation('access_control');
  const navigate = useNavigate();
  const { isSigningRequired, isDownloadingRequired, runId } = useSignAndDownloadRunRequirements();
  if (!isSigningRequired && !isDownloadingRequired) return null;
  // Without a run to show, the link leads to the file manager instead of the run's preview.
  const page = runId === null ? 'robot-settings/file-manager' : `protocol-runs/${runId}/run-preview`;

  return (
    <InlineNotification
      type="alert"
      message={t(
        isSigningRequired ? 'signature_required_description' : 'audit_log_download_required_description',
      )}
      linkText={t(isSigningRequired ? 'sign_now' : 'download_now')}
      onLinkClick={() => navigate(`${getRobotPath(robotName)}/${page}`)}
    />
  );
}
