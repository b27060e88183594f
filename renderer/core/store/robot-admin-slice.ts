import type { ActionOf } from '#contract/action.ts';

/** The robot accepted the request to restart. */
export const RESTART_PENDING_STATUS = 'restart-pending';
/** The robot has gone. */
export const RESTART_IN_PROGRESS_STATUS = 'restart-in-progress';
/** The robot is back. */
export const RESTART_SUCCEEDED_STATUS = 'restart-succeeded';
export type RestartStatus =
  typeof RESTART_PENDING_STATUS | typeof RESTART_IN_PROGRESS_STATUS | typeof RESTART_SUCCEEDED_STATUS;

export interface RobotRestart {
  status: RestartStatus;
  /** The robot's boot id when the restart was asked for. */
  bootId: string | null;
  startTime: Date | null;
}

/** Robot name → what the window is doing with that robot. */
export type RobotAdminState = Partial<Record<string, { restart?: RobotRestart }>>;

export type RobotAdminAction = ActionOf<
  'robotAdmin:RESTART_STATUS_CHANGED',
  { robotName: string; restartStatus: RestartStatus; bootId: string | null; startTime: Date | null }
>;

/** A boot id or start time of null leaves the recorded one as it is. */
export function restartStatusChanged(
  robotName: string,
  restartStatus: RestartStatus,
  bootId: string | null = null,
  startTime: Date | null = null,
): RobotAdminAction {
  return {
    type: 'robotAdmin:RESTART_STATUS_CHANGED',
    payload: { robotName, restartStatus, bootId, startTime },
  };
}

export function robotAdminReducer(state: RobotAdminState = {}, action: RobotAdminAction): RobotAdminState {
  if (action.type !== 'robotAdmin:RESTART_STATUS_CHANGED') return state;
  const { robotName, restartStatus, bootId, startTime } = action.payload;
  const entry = Object.hasOwn(state, robotName) ? state[robotName] : undefined;
  const restart: RobotRestart = {
    status: restartStatus,
    bootId: bootId ?? entry?.restart?.bootId ?? null,
    startTime: startTime ?? entry?.restart?.startTime ?? null,
  };
  return { ...state, [robotName]: { ...entry, restart } };
}
