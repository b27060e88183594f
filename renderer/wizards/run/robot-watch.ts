import { useEffect, useEffectEvent, useRef } from 'react';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useNotifyCurrentMaintenanceRun } from '#core/data/notified-queries.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { CONNECTABLE } from '#core/robots/viewable-robot.ts';

const RUN_POLL_MS = 5000;

/** Whether the page's robot was there and can't be reached now. */
export function useIsRobotGone(): boolean {
  const robot = useDiscoveredRobot(useApiHost()?.robotName ?? null);
  return robot !== null && robot.status !== CONNECTABLE;
}

/** Follows the robot's current run, and tells when it was the given one and is no more. Returns how that stands. */
export function useTakeover(runId: string | null, onTakeover: () => void): RunStatus | null {
  const options = { refetchInterval: RUN_POLL_MS, enabled: runId !== null };
  const current = useNotifyCurrentMaintenanceRun(options).data?.data ?? null;
  const isCurrent = runId !== null && current?.id === runId;
  const wasCurrent = useRef(false);
  const tell = useEffectEvent(onTakeover);
  useEffect(() => {
    if (runId !== null && !isCurrent && wasCurrent.current) tell();
    wasCurrent.current = isCurrent;
  }, [runId, isCurrent]);
  return isCurrent ? current.status : null;
}
