import { useEffect, useState } from 'react';
import { getDiscoveredRobots } from '#core/robots/discovered-robots.ts';
import { CONNECTABLE, type RobotStatus } from '#core/robots/viewable-robot.ts';
import { useAppSelector, useAppStore } from '#core/store/hooks.ts';
import {
  RESTART_IN_PROGRESS_STATUS,
  RESTART_PENDING_STATUS,
  RESTART_SUCCEEDED_STATUS,
  type RestartStatus,
  restartStatusChanged,
} from '#core/store/robot-admin-slice.ts';
import type { State } from '#core/store/state.ts';

/** Also with an update of its software. */
const LONGEST_RESTART_MS = 15 * 60_000;

/** Follows every robot that restarts until it is back. For the root of a window. */
export function useRestartStatusWatcher(): void {
  const store = useAppStore();
  useEffect(() => {
    function update(): void {
      for (const { name, status, serverHealth } of getDiscoveredRobots(store.getState())) {
        const next = getNextRestartStatus(store.getState(), name, status, serverHealth?.bootId ?? null);
        if (next !== null) store.dispatch(restartStatusChanged(name, next));
      }
    }
    update();
    return store.subscribe(update);
  }, [store]);
}

export function isRestartActive(state: State, robotName: string): boolean {
  const status = state.robotAdmin[robotName]?.restart?.status;
  return status === RESTART_PENDING_STATUS || status === RESTART_IN_PROGRESS_STATUS;
}

/** Whether the robot can still be expected back from its restart. After that it is gone like any other. */
export function useIsRestarting(robotName: string): boolean {
  const end = useAppSelector(state => {
    const startTime = state.robotAdmin[robotName]?.restart?.startTime ?? null;
    const isExpected = startTime !== null && isRestartActive(state, robotName);
    return isExpected ? startTime.getTime() + LONGEST_RESTART_MS : null;
  });
  const [pastEnd, setPastEnd] = useState<number | null>(null);
  useEffect(() => {
    if (end === null) return;
    const timer = setTimeout(() => setPastEnd(end), end - Date.now());
    return () => clearTimeout(timer);
  }, [end]);
  return end !== null && end !== pastEnd && Date.now() < end;
}

/** What has become of the robot's restart; null when nothing has changed. */
export function getNextRestartStatus(
  state: State,
  robotName: string,
  robotStatus: RobotStatus,
  bootId: string | null,
): RestartStatus | null {
  const restart = state.robotAdmin[robotName]?.restart;
  if (restart === undefined || !isRestartActive(state, robotName)) return null;
  const wasGone = restart.status === RESTART_IN_PROGRESS_STATUS;
  if (robotStatus !== CONNECTABLE) return wasGone ? null : RESTART_IN_PROGRESS_STATUS;
  // Some robots are back before anybody has missed them.
  const hasBootedAnew = bootId !== null && bootId !== restart.bootId;
  return wasGone || hasBootedAnew ? RESTART_SUCCEEDED_STATUS : null;
}
