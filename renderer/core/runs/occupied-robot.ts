import type { ApiHost } from '../api/host.ts';
import { getCurrentMaintenanceRun } from '../api/maintenance-runs.ts';
import { NOW_OR_NEVER } from '../api/request.ts';
import { getRun, getRuns } from '../api/runs.ts';
import { noneWhenRefused } from '../data/robot-query.ts';
import { isRunStarted } from '../data/run-status.ts';

/** Somebody works with the robot, and would lose that. Nothing was sent. */
export class RobotIsOccupiedError extends Error {
  override readonly name = 'RobotIsOccupiedError';

  constructor() {
    super('Robot is busy');
  }
}

/**
 * For what ends a run, right before it is sent: somebody at another computer may have begun one since the page was
 * drawn. A robot that refuses to tell may need just that to work again.
 */
export async function refuseWhileOccupied(host: ApiHost): Promise<void> {
  // Whoever stands before the robot's own screen sees what it does.
  if (host?.hostname === 'localhost') return;
  const [isRunning, maintenanceRun] = await Promise.all([
    hasStartedRun(host),
    noneWhenRefused(getCurrentMaintenanceRun)(host, NOW_OR_NEVER),
  ]);
  if (isRunning || maintenanceRun.data?.data != null) throw new RobotIsOccupiedError();
}

async function hasStartedRun(host: ApiHost): Promise<boolean> {
  const runs = await noneWhenRefused(getRuns)(host, { pageLength: 0 }, NOW_OR_NEVER);
  const runId = runs.data?.links?.current?.href?.replace('/runs/', '');
  if (!runId) return false;
  const run = await noneWhenRefused(getRun)(host, runId, NOW_OR_NEVER);
  return isRunStarted(run.data?.data.status ?? null);
}
