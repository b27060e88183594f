import { useRef } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useRobotAnalyticsData } from '#core/analytics/robot-analytics.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useRunControls } from '#renderer/runs/useRunControls.ts';

/** Two taps within this time are one: a glove slips. */
const ONE_TAP_MS = 700;

export interface RunButtons {
  togglePlayPause: () => void;
  /** Holds the run while the user is asked whether it shall be cancelled. */
  pauseIfRunning: () => void;
  /** Rejects when the run doesn't go on. */
  resume: () => Promise<unknown>;
}

/** What the buttons of a run do. A button that has turned into its opposite under the finger isn't pressed again. */
export function useRunButtons({ id: runId, status }: RobotRun, robotName: string): RunButtons {
  const { playAndWait, pause, pauseAndWait } = useRunControls(runId);
  const { refetch } = useNotifyRunQuery(runId);
  const robotAnalyticsData = useRobotAnalyticsData(robotName);
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, robotName);
  const isActing = useRef(false);

  async function actOnce(act: () => Promise<unknown>): Promise<void> {
    if (isActing.current) return;
    isActing.current = true;
    const tapIsOver = new Promise(resolve => setTimeout(resolve, ONE_TAP_MS));
    try {
      await act();
      await refetch();
    } catch {
      // The controls have told the user.
    }
    await tapIsOver;
    isActing.current = false;
  }

  function togglePlayPause(): void {
    void actOnce(() => {
      if (status === 'running') {
        trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.PAUSE });
        return pauseAndWait();
      }
      if (status === 'idle') {
        trackProtocolRunEvent({
          name: ANALYTICS_RUN_EVENTS.START,
          properties: robotAnalyticsData ?? undefined,
        });
      } else {
        trackProtocolRunEvent({ name: ANALYTICS_RUN_EVENTS.RESUME });
      }
      return playAndWait();
    });
  }

  return {
    togglePlayPause,
    pauseIfRunning: () => {
      if (status === 'running') pause();
    },
    resume: playAndWait,
  };
}
