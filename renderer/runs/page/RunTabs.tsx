/*
 * Renders the links between the tabs of a run page and moves the user away from tabs that no
 * longer fit the state of the run. Each tab works out for itself whether it can be opened. Setup
 * also follows the robot's status, while the parameters and the module controls leave for the
 * preview once they are disabled. Each of these moves changes the tab in the path, and with it the
 * condition that caused the move no longer holds.
 */
import { type ReactElement, useEffect, useEffectEvent } from 'react';
import { useNavigate } from 'react-router';
import { RoundTab } from '#components/lists/RoundTab.tsx';
import { useRunQuery } from '#core/data/run-queries.ts';
import {
  useCurrentRunId,
  useCurrentRunStatus,
  useCurrentRunStatusFlags,
} from '#core/data/run-status-hooks.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunPage.module.css';

export interface RunTabsProps {
  runId: string;
  robotName: string;
  /** The page's own, without a tab. */
  path: string;
  tab?: string;
  /** Whether the page stays on its tab whatever the robot does. */
  isNavigationSuppressed: boolean;
}

export function RunTabs(props: RunTabsProps): ReactElement {
  return (
    <nav className={styles.tabs}>
      <SetupTab {...props} />
      <ParametersTab {...props} />
      <ModuleControlsTab {...props} />
      <RunPreviewTab {...props} />
      <CameraTab {...props} />
    </nav>
  );
}

function SetupTab({ runId, path, tab, isNavigationSuppressed }: RunTabsProps): ReactElement {
  const { t } = useTranslation('run_details');
  const navigate = useNavigate();
  const isCurrent = useCurrentRunId() === runId;
  const currentStatus = useCurrentRunStatus();

  // Follows the robot only when it begins or ends something: in between, users look at whatever they like.
  const follow = useEffectEvent((isIdle: boolean) => {
    // Idle leads to setup, even from the camera. Any other status leads to the preview, unless the
    // user is there already or watches the camera.
    if (isIdle && tab !== 'setup') void navigate(`${path}/setup`);
    if (!isIdle && tab !== 'run-preview' && tab !== 'camera') void navigate(`${path}/run-preview`);
  });
  // Runs on mount, when the status changes and when the suppression ends, but not when the tab
  // does: the effect event reads the latest tab without making it a dependency. Otherwise a click
  // on another tab would send the user straight back. As long as the status is null, nobody is
  // moved.
  useEffect(() => {
    if (!isNavigationSuppressed && currentStatus !== null) follow(currentStatus === 'idle');
  }, [currentStatus, isNavigationSuppressed]);

  return (
    <RoundTab
      tabName={t('setup')}
      to={`${path}/setup`}
      disabled={!isCurrent}
      tabDisabledReason={`${t('setup')} ${t('not_available_for_a_completed_run')}`}
    />
  );
}

function ParametersTab({ runId, path, tab }: RunTabsProps): ReactElement {
  const { t } = useTranslation('run_details');
  const navigate = useNavigate();
  const disabled = useMostRecentRunAnalysis(runId) === null;
  const { isLoading } = useRunQuery(runId);
  // A page opened right at this tab may still be waiting for its run, so it isn't left before
  // loading is over. Replacing the entry keeps the disabled tab out of the history.
  useEffect(() => {
    if (disabled && !isLoading && tab === 'runtime-parameters') {
      void navigate(`${path}/run-preview`, { replace: true });
    }
  }, [disabled, isLoading, tab, path, navigate]);
  return <RoundTab tabName={t('parameters')} to={`${path}/runtime-parameters`} disabled={disabled} />;
}

function ModuleControlsTab({ runId, path, tab }: RunTabsProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const navigate = useNavigate();
  const isCurrent = useCurrentRunId() === runId;
  const { isRunStill } = useCurrentRunStatusFlags();
  const analysis = useMostRecentRunAnalysis(runId);
  // A run that starts while this tab is open makes it disabled, and the effect below then leads to
  // the preview.
  const disabled = !isCurrent || !isRunStill;
  useEffect(() => {
    if (disabled && tab === 'module-controls') void navigate(`${path}/run-preview`);
  }, [disabled, tab, path, navigate]);

  // Stands after the hooks, so that the effect above works even where no tab is drawn. A protocol
  // without modules gets no tab at all rather than a disabled one.
  if (analysis === null || analysis.modules.length === 0) return null;
  // Two reasons suffice: if the run is current and the tab is disabled all the same, the run can't
  // be still.
  const reason = isCurrent ? 'not_available_for_a_run_in_progress' : 'not_available_for_a_completed_run';
  return (
    <RoundTab
      tabName={t('module_controls')}
      to={`${path}/module-controls`}
      disabled={disabled}
      tabDisabledReason={`${t('module_controls')} ${t(reason)}`}
    />
  );
}

/**
 * Can be opened with an analysis, or with a loaded run that has no protocol. While neither has
 * arrived, an undefined run keeps it disabled.
 */
function RunPreviewTab({ runId, path }: RunTabsProps): ReactElement {
  const { t } = useTranslation('run_details');
  const hasAnalysis = useMostRecentRunAnalysis(runId) !== null;
  const run = useRunQuery(runId).data?.data;
  // A run without a protocol has none, but steps all the same.
  const disabled = !hasAnalysis && (run === undefined || run.protocolId != null);
  return <RoundTab tabName={t('run_preview')} to={`${path}/run-preview`} disabled={disabled} />;
}

function CameraTab({ path }: RunTabsProps): ReactElement {
  const { t } = useTranslation('run_details');
  return <RoundTab tabName={t('camera')} to={`${path}/camera`} />;
}
