import type { Dispatch } from '#contract/action.ts';
import type { UpdateSessionStatus } from '#contract/robot-api/system.ts';
import type { HostConfig } from '#core/api/host.ts';
import { getRobotUpdateSessionStatus } from '#core/api/server.ts';
import { robotUpdateStatus } from '#core/robot-update/actions.ts';

export const ROBOT_UPDATE_STATUS_POLL_MS = 2000;

/** Stands in for the last word of a robot that has left without one. */
export const ROBOT_UPDATE_FALLBACK_STATUS: UpdateSessionStatus = {
  stage: 'done',
  progress: null,
  message: '',
};

export interface StatusPolling {
  hostConfig: HostConfig;
  pathPrefix: string;
  token: string;
  dispatch: Dispatch;
  isDone: (status: UpdateSessionStatus) => boolean;
  signal: AbortSignal;
  /** For a robot that may leave at any moment: the last status counts then. */
  completeOnRequestError: boolean;
}

/** Reports what the robot's update server does, until it has come as far as wanted. */
export async function pollRobotUpdateSessionStatus({
  hostConfig,
  pathPrefix,
  token,
  dispatch,
  isDone,
  signal,
  completeOnRequestError,
}: StatusPolling): Promise<UpdateSessionStatus> {
  let lastStatus = ROBOT_UPDATE_FALLBACK_STATUS;
  let isMissed = false;
  while (true) {
    try {
      lastStatus = (await getRobotUpdateSessionStatus(hostConfig, pathPrefix, token)).data;
      isMissed = false;
    } catch (error) {
      // A single answer may get lost while the robot goes on, and nobody would hear what becomes of the update.
      if (isMissed && completeOnRequestError) return lastStatus;
      if (isMissed) throw error;
      isMissed = true;
      await pause(ROBOT_UPDATE_STATUS_POLL_MS, signal);
      continue;
    }
    const { stage, message, progress } = lastStatus;
    dispatch(robotUpdateStatus(stage, message, progress == null ? null : Math.round(progress * 100)));
    if (stage === 'error') throw new Error(message || 'Update session error');
    if (isDone(lastStatus)) return lastStatus;
    await pause(ROBOT_UPDATE_STATUS_POLL_MS, signal);
  }
}

export function pause(milliseconds: number, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    function abort(): void {
      clearTimeout(timer);
      reject(signal.reason);
    }
    const timer = setTimeout(() => {
      signal.removeEventListener('abort', abort);
      resolve();
    }, milliseconds);
    if (signal.aborted) abort();
    else signal.addEventListener('abort', abort, { once: true });
  });
}
