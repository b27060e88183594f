import { useEffect, useEffectEvent } from 'react';
import { useAccessControlRobotName, useLoggedInUsername } from '../access/logins.ts';
import { QUIET_DOCUMENTATION_STATE } from '../data/documentation-state.ts';
import { useDeleteMaintenanceRunMutation } from '../data/maintenance-run-writes.ts';
import { useNotifyCurrentMaintenanceRun } from '../data/notified-queries.ts';
import { endOnceReachable } from './end-once-reachable.ts';

const STORAGE_KEY = 'own-maintenance-runs';
/** More than one computer works with at the same time. */
const KEPT = 20;

/**
 * A window that crashed, or whose computer lost its power, has ended none of its maintenance runs. Those are joined by
 * the ones that this window can't end itself, for want of a login or because the robot refuses.
 */
export const leftRunIds = new Set((localStorage.getItem(STORAGE_KEY) ?? '').split(' '));

export function storeOwnRun(id: string): void {
  const ids = (localStorage.getItem(STORAGE_KEY) ?? '').split(' ');
  localStorage.setItem(STORAGE_KEY, [id, ...ids].slice(0, KEPT).join(' '));
}

/** Nobody works in such a run any more, and the robot would count as busy until somebody else takes it over. */
export function useEndOfLeftRun(): void {
  const runId = useNotifyCurrentMaintenanceRun().data?.data.id ?? null;
  const { mutateAsync: deleteRun } = useDeleteMaintenanceRunMutation(QUIET_DOCUMENTATION_STATE, []);
  const end = useEffectEvent((id: string) => void endOnceReachable(() => deleteRun(id)));
  // A robot with access control lets nobody end it without a login.
  const username = useLoggedInUsername(useAccessControlRobotName());
  // biome-ignore lint/correctness/useExhaustiveDependencies: another login is another try
  useEffect(() => {
    if (runId !== null && leftRunIds.has(runId)) end(runId);
  }, [runId, username]);
}
