import {
  type RobotRun,
  RUN_ACTION_TYPE_PAUSE,
  RUN_ACTION_TYPE_PLAY,
  RUN_ACTION_TYPE_STOP,
  type RunActionType,
  type RunCommandSummary,
} from '#contract/robot-api/runs.ts';
import type { ApiResponse, HostConfig } from '../api/host.ts';
import { refuseAfterSilence } from '../api/present-answer.ts';
import { NOW_OR_NEVER } from '../api/request.ts';
import { getErrorStatus, hasNoAnswer } from '../api/request-error.ts';
import { createRunAction, getCommands, getRun } from '../api/runs.ts';
import { isManualStep } from '../helpers/manual-steps.ts';
import { RobotIsOccupiedError } from '../runs/occupied-robot.ts';
import { tellSilence, UnansweredPressError } from './unanswered-press.ts';

/*
 * What a press on a run's buttons sends. A network that comes back delivers what was sent meanwhile: without a limit
 * the robot would move half a minute after the press, with somebody's hands in it.
 */

/** What ends a movement may come a little later. */
const STOP_LIMIT = { timeout: 20_000, isUrgent: true };

/** Somebody else has moved the run on, and the user must first see where it stands. Nothing was sent. */
export class RunHasMovedOnError extends Error {
  override readonly name = 'RunHasMovedOnError';
}

export interface PlayPress {
  runId: string;
  /** The command at which the user saw the run wait; null for a run that hasn't begun. */
  seenAt?: string | null;
}

/** Starts or resumes a run, unless it waits for a person at a step that the user hasn't seen. */
export async function playRun(host: HostConfig, press: string | PlayPress, notes: string) {
  const { runId, seenAt } = typeof press === 'string' ? { runId: press, seenAt: undefined } : press;
  const [run, commands] = await Promise.all([
    askBefore(getRun(host, runId, NOW_OR_NEVER)),
    askBefore(getCommands(host, runId, { pageLength: 1 }, NOW_OR_NEVER)),
  ]);
  // Somebody else has prepared another one meanwhile, and only one can have the robot.
  if (run?.data.current === false) throw new RobotIsOccupiedError();
  if (run !== null && hasMovedOn(run.data, commands?.data[0], seenAt)) throw new RunHasMovedOnError();
  return sendRunAction(host, runId, RUN_ACTION_TYPE_PLAY, notes);
}

function hasMovedOn(
  { status }: RobotRun,
  latest: RunCommandSummary | undefined,
  seenAt: string | null | undefined,
): boolean {
  if (status === 'running') return true;
  if (seenAt === null) return status !== 'idle';
  if (latest === undefined || (status !== 'paused' && status !== 'blocked-by-open-door')) return false;
  return seenAt === undefined ? isManualStep(latest) : latest.id !== seenAt;
}

/** Lets a run go on after an error. */
export async function resumeFromRecovery(
  host: HostConfig,
  runId: string,
  actionType: RunActionType,
  notes: string,
) {
  refuseAfterSilence(host);
  await askBefore(getRun(host, runId, NOW_OR_NEVER));
  return sendRunAction(host, runId, actionType, notes);
}

/** Silence ends a press, and so does a login that has expired. Else the robot decides about the press itself. */
async function askBefore<Body>(answer: Promise<ApiResponse<Body>>): Promise<Body | null> {
  try {
    return (await answer).data;
  } catch (error) {
    if (hasNoAnswer(error)) throw new UnansweredPressError(false);
    if (getErrorStatus(error) === 401) throw error;
    return null;
  }
}

export async function sendRunAction(
  host: HostConfig,
  runId: string,
  actionType: RunActionType,
  notes: string,
) {
  const isStop = actionType === RUN_ACTION_TYPE_PAUSE || actionType === RUN_ACTION_TYPE_STOP;
  return tellSilence(createRunAction(host, runId, actionType, notes, isStop ? STOP_LIMIT : NOW_OR_NEVER));
}
