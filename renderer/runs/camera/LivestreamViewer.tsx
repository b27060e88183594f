/*
 * Follows the robot's current run and plays its live stream. The run's status and camera settings
 * go to the player hook, and getLiveStreamState decides from these and the player's error whether
 * a placeholder or the video is seen. The video element stays mounted throughout and is only
 * hidden, so its ref holds for the player and progress hooks. Alongside, effects time the viewing
 * for analytics.
 */
import { type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import type { RunCameraSettings, RunStatus } from '#contract/robot-api/runs.ts';
import { RUN_RECORD_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useNotifyAllRunsQuery, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunIdleOrDoorOpen, isRunTerminal } from '#core/data/run-status.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './CameraViewers.module.css';
import { useLivestreamPlayer } from './useLivestreamPlayer.ts';
import { useVideoProgress } from './useVideoProgress.ts';

const POLL = { refetchInterval: 5000 };

/** Live video of the robot's current run. It stays with that run after its end. */
export function LivestreamViewer(): ReactElement {
  const { t } = useTranslation('run_details');
  const currentRunId = useCurrentRunId(POLL);
  const [runId, setRunId] = useState(currentRunId);
  // Set during render, which React answers with a new render at once; the test for a difference
  // ends the loop. A null is not taken over, so when the robot drops its current run the window
  // keeps the last id and can show that the run has ended.
  if (currentRunId !== null && currentRunId !== runId) setRunId(currentRunId);

  const run = useNotifyRunQuery(runId, POLL).data?.data;
  const runStatus = run?.status ?? null;
  const cameraSettings = run?.cameraSettings ?? null;
  const { videoRef, videoError } = useLivestreamPlayer(runStatus, cameraSettings);
  const progress = useVideoProgress(videoRef);
  useLiveFeedDurationAnalytics(runId, runStatus, cameraSettings?.liveStreamEnabled ?? false);

  // Of a window that was loaded again after its run.
  const isWithoutRun = useNotifyAllRunsQuery({ pageLength: 0 }, POLL).isSuccess && runId === null;
  // With runId null there is no status, which by itself would read as 'loading'. A successful runs
  // query tells that the null is an answer, and the window then shows the ended state.
  const state = isWithoutRun ? 'run-terminal' : getLiveStreamState(runStatus, cameraSettings, videoError);
  const isStopped = progress === 'stopped';
  return (
    <div className={styles.window}>
      {state !== null && <LivestreamPlaceholder type={state} />}
      <video ref={videoRef} hidden={state !== null || progress === 'waiting'} autoPlay muted playsInline />
      {state === null && progress === 'waiting' && <LivestreamPlaceholder type="loading" />}
      {state === null && progress !== 'waiting' && (
        <Chip
          type={isStopped ? 'warning' : 'success'}
          text={t(isStopped ? 'live_video_stopped' : 'live_video')}
          iconName={isStopped ? 'qm-alert' : 'connection-status'}
          chipSize="small"
          className={styles.live}
        />
      )}
    </div>
  );
}

type LiveStreamState = 'run-setup' | 'loading' | 'run-terminal' | 'error' | 'disabled';

/** Why there is no video to see; null while there is. */
export function getLiveStreamState(
  runStatus: RunStatus | null,
  cameraSettings: RunCameraSettings | null,
  videoError: string | null,
): LiveStreamState | null {
  if (runStatus === null) return 'loading';
  // Order matters here. An idle run with null settings still awaits its setup; with settings
  // present, idle falls through to the tests below.
  if (cameraSettings === null && isRunIdleOrDoorOpen(runStatus)) return 'run-setup';
  if (isRunTerminal(runStatus)) return 'run-terminal';
  if (videoError !== null) return 'error';
  // Null settings on a run past its setup count as disabled: running with null and no error gives
  // 'disabled'.
  return cameraSettings?.liveStreamEnabled ? null : 'disabled';
}

function LivestreamPlaceholder({ type }: { type: LiveStreamState }): ReactElement {
  const { t } = useTranslation('run_details');
  switch (type) {
    case 'loading':
      return <InfoScreen iconName="qm-spinner" content={t('camera_loading')} />;
    case 'error':
      return <InfoScreen content={t('camera_load_failed')} subContent={t('camera_relaunch')} />;
    case 'disabled':
      return <InfoScreen content={t('camera_disabled')} />;
    case 'run-setup':
      return (
        <InfoScreen content={t('live_video_unavailable')} subContent={t('confirm_camera_preferences_desc')} />
      );
    case 'run-terminal':
      return <InfoScreen content={t('live_video_ended')} />;
  }
}

/** Reports how long the user has watched, at the end of the run or of the window. */
function useLiveFeedDurationAnalytics(
  runId: string | null,
  runStatus: RunStatus | null,
  liveStreamEnabled: boolean,
): void {
  const { reportLiveFeedDuration } = useCameraAnalytics({
    robotType: QM3_ROBOT_TYPE,
    source: RUN_RECORD_PHOTO_SOURCE,
  });
  // Time of the first live moment in milliseconds, null before it and after the final report. The
  // ??= keeps the first value, so a stream switched off and on again is counted from its first
  // start.
  const startedAt = useRef<number | null>(null);
  const hasEnded = isRunTerminal(runStatus);
  const isLive = runStatus !== null && !hasEnded && liveStreamEnabled;

  // An effect event sees the runId of the latest render, so the unload listener can be registered
  // once and still report the current id. A span of 90,500 ms is sent as 90.5 seconds.
  const report = useEffectEvent(() => {
    if (runId === null || startedAt.current === null) return;
    reportLiveFeedDuration({ runId, durationSeconds: (Date.now() - startedAt.current) / 1000 });
  });
  useEffect(() => {
    if (isLive) startedAt.current ??= Date.now();
    if (!hasEnded) return;
    report();
    // Cleared after the report, which reads this value. Closing the window later then finds null
    // and does not count the run twice.
    startedAt.current = null;
  }, [isLive, hasEnded]);
  useEffect(() => {
    const handleUnload = () => report();
    window.addEventListener('beforeunload', handleUnload);
    return () => window.removeEventListener('beforeunload', handleUnload);
  }, []);
}
