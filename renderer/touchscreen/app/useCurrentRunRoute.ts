/*
 * Polls a run and turns its status and start time into the path of its setup, run or summary page.
 * A status that fits none of them is logged and gives null.
 */
import { generatePath } from 'react-router';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { CURRENT_RUN_POLL_MS } from '#core/data/run-status-hooks.ts';
import { createLogger } from '#core/helpers/logger.ts';
import type { OddRoutePath } from '../routes.tsx';

const log = createLogger('touchscreen');

/** The path of the page on which the run must be seen; null while that isn't settled. */
export function useCurrentRunRoute(runId: string): string | null {
  const { data, isFetching } = useNotifyRunQuery(runId, { refetchInterval: CURRENT_RUN_POLL_MS });
  const run = data?.data;
  // Each later poll gives null for a moment as well, so null doesn't mean that the run is gone. An
  // answer for another run is passed over.
  if (isFetching || run?.id !== runId) return null;

  const route = getRunRoute(run);
  if (route === null) log.error(`Unexpected run route found for run ${runId}`, run.status);
  return route && generatePath(route, { runId });
}

function getRunRoute({ status, startedAt }: RobotRun): Extract<OddRoutePath, `/runs/${string}`> | null {
  // Has to come first: a run stopped before its start has no startedAt, yet belongs to its
  // summary.
  if (isRunTerminal(status)) return '/runs/:runId/summary';
  if (status === 'idle') return '/runs/:runId/setup';
  if (startedAt != null) return '/runs/:runId/run';
  return status === 'blocked-by-open-door' || status === 'stop-requested' ? '/runs/:runId/setup' : null;
}
