/*
 * Sends analytics when the current run ends, in two effects. The first reports the finish and the
 * recovery result when hasEnded turns true. The second needs the list of data files, which is
 * asked for only after the end, and reports the number of pictures.
 */
import { useEffect, useEffectEvent } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useRobotAnalyticsData } from '#core/analytics/robot-analytics.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useRecoveryAnalytics } from '#core/analytics/useRecoveryAnalytics.ts';
import { useAllDataFilesQuery } from '#core/data/protocol-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { useRobotType } from '#core/robots/hooks.ts';

/** Reports the end of a run that the user has followed. */
export function useRunFinishAnalytics(run: RobotRun, robotName: string): void {
  const robotAnalyticsData = useRobotAnalyticsData(robotName);
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(run.id, robotName);
  const { reportRecoveredRunResult } = useRecoveryAnalytics();
  const { reportImageCaptureUsage } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: 'runRecord',
  });
  const hasEnded = run.current && isRunTerminal(run.status);
  const files = useAllDataFilesQuery(run.id, { enabled: hasEnded }).data?.data;

  // An effect event reads the latest robot data and status without being triggered by them, so
  // data that arrives late doesn't report the finish twice.
  const reportEnd = useEffectEvent(() => {
    trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.FINISH, properties: robotAnalyticsData ?? undefined });
    reportRecoveredRunResult(run.status, run.hasEverEnteredErrorRecovery === true);
  });
  useEffect(() => {
    if (hasEnded) reportEnd();
  }, [hasEnded]);

  // This is 0 while the files are loading, and the effect below doesn't report that. Two JPEGs
  // among five files give 2; if the count changes later, the new amount is reported.
  const images = files?.filter(({ mimeType }) => mimeType === 'image/jpeg').length ?? 0;
  const reportImages = useEffectEvent((amount: number) =>
    reportImageCaptureUsage({ transactionId: run.id, amount }),
  );
  useEffect(() => {
    if (hasEnded && images > 0) reportImages(images);
  }, [hasEnded, images]);
}
