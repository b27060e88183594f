/*
 * Leads the user from the end of a run through what is still due: the splash, signing, saving the
 * logs, and then the summary with its buttons. The run id comes from the route, the run is polled
 * by that id, and one screen is picked in a fixed order. Beside the screens, one hook returns to
 * the dashboard when the run is no longer current, and another reports how a run ended with regard
 * to recovery. A failed query also leads to the dashboard.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useRecoveryAnalytics } from '#core/analytics/useRecoveryAnalytics.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { CURRENT_RUN_POLL_MS } from '#core/data/run-status-hooks.ts';
import { useNewsHold } from '#core/frame/toaster-context.ts';
import { useRunSigningRequirements } from '#core/runs/useRunSigningRequirements.ts';
import { useLogPeriodDeletionStatus } from '#renderer/access/audit-log/log-period-deletion.ts';
import { useAuditLogDownloadRequired } from '#renderer/access/audit-log/useAuditLogDownloadRequired.ts';
import { OnDeviceSaveLogsScreen } from '#renderer/access/touchscreen/OnDeviceSaveLogsScreen.tsx';
import { SignRun } from '#renderer/access/touchscreen/SignRun.tsx';
import { RunSplash } from './RunSplash.tsx';
import { RunSummaryContent } from './RunSummaryContent.tsx';
import { useEndOfRun } from './useEndOfRun.ts';

const AUTOMATIC_RETURN_MS = 5000;

/** How a run has ended, and what can be done next. */
export function RunSummary(): ReactElement {
  const { runId = '' } = useParams();
  useNewsHold();
  // The key remounts everything below for another run id, so that neither the splash decision nor
  // the elapsed wait carries over.
  return <SummaryOfRun key={runId} runId={runId} />;
}

function SummaryOfRun({ runId }: { runId: string }): ReactElement | null {
  const navigate = useNavigate();
  const { data, isError } = useNotifyRunQuery(runId, { refetchInterval: CURRENT_RUN_POLL_MS });
  const run = data?.data;
  // Fixed on the first render: true if the run was known by then and had ended. A run that has to
  // be fetched first gets no splash, even if it turns out to be finished.
  const [hasSplash] = useState(run !== undefined && isRunTerminal(run.status));
  useEffect(() => {
    if (isError) void navigate('/dashboard');
  }, [isError, navigate]);
  return run === undefined ? null : <Summary run={run} hasSplash={hasSplash} />;
}

function Summary({ run, hasSplash }: { run: RobotRun; hasSplash: boolean }): ReactElement {
  const end = useEndOfRun(run, hasSplash);
  const documentationState = useDocumentationState();
  const signing = useRunSigningRequirements();
  const mustSaveLogs = useMustSaveLogs(run);
  // Signing needs no term here, as its screen requires a current run.
  useAutomaticReturn(!run.current && !end.isSplashTapped && !mustSaveLogs);
  useReportRecovery(run);

  // The order matters: the splash covers whatever is due, and signing comes before the logs.
  if (end.isSplashShown) {
    return <RunSplash run={run} isTapped={end.isSplashTapped} onTap={end.tapSplash} />;
  }
  if (run.current && !signing.isLoading && signing.isSigningRequired) {
    // The handler is empty because this screen goes by itself once the condition above no longer
    // holds.
    return <SignRun runId={run.id} documentationState={documentationState} onSigned={() => {}} />;
  }
  if (mustSaveLogs) return <OnDeviceSaveLogsScreen logPeriodId={run.logPeriodId!} />;
  return <RunSummaryContent run={run} {...end} />;
}

/** Whoever has tried it in vain may go on: closing the run asks again. */
function useMustSaveLogs({ id, logPeriodId }: RobotRun): boolean {
  const { isRequired, isLoading } = useAuditLogDownloadRequired(id);
  const hasFailed = useLogPeriodDeletionStatus(logPeriodId ?? '').isError;
  // False while loading, so the logs screen does not flash up before the answer is in.
  return isRequired && !isLoading && !hasFailed;
}

/** A run that another client has closed needs nobody here. */
function useAutomaticReturn(isNobodyNeeded: boolean): void {
  const navigate = useNavigate();
  const [hasWaited, setHasWaited] = useState(false);
  // Starts at mount and merely sets a flag, so the wait is a minimum: a run closed after 2 seconds
  // is left at 5, one closed after 60 at once.
  useEffect(() => {
    const timer = setTimeout(() => setHasWaited(true), AUTOMATIC_RETURN_MS);
    return () => clearTimeout(timer);
  }, []);
  useEffect(() => {
    if (hasWaited && isNobodyNeeded) void navigate('/dashboard');
  }, [hasWaited, isNobodyNeeded, navigate]);
}

function useReportRecovery({ current, status, hasEverEnteredErrorRecovery: hasRecovered }: RobotRun): void {
  const { reportRecoveredRunResult } = useRecoveryAnalytics();
  // An effect event calls the latest function without being a dependency, so a new function
  // identity does not repeat the report.
  const report = useEffectEvent(reportRecoveredRunResult);
  useEffect(() => {
    // False is a valid answer and gets reported; undefined holds the report back.
    if (current && hasRecovered !== undefined) report(status, hasRecovered);
  }, [current, status, hasRecovered]);
}
