import { ANSWER_TOO_LONG } from '#contract/answer-size.ts';
import type { RobotErrorBody } from '#contract/robot-api/bodies.ts';
import type { ApiResponse } from './host.ts';

/**
 * A request that failed. It holds what the robot answered and nothing of what was sent, so that no login
 * gets into a log by way of it. `response` is missing when no answer came.
 */
export interface RequestError extends Error {
  isAxiosError: true;
  code?: string;
  status?: number;
  response?: { status: number; statusText?: string; data?: unknown };
}

/** What the windows' texts and tests for an unreachable robot go by. */
export const NO_ANSWER_MESSAGE = 'Network Error';

/** The code for what was not sent, since the robot had been out of reach until just then. */
const OUT_OF_REACH_BEFORE = 'ERR_OUT_OF_REACH_BEFORE';

export const outOfReachError = () => noAnswerError(OUT_OF_REACH_BEFORE);

export function noAnswerError(code = 'ERR_NETWORK'): RequestError {
  return Object.assign(new Error(NO_ANSWER_MESSAGE), { isAxiosError: true, code } as const);
}

export function refusedError({ status, statusText, data }: ApiResponse): RequestError {
  return Object.assign(new Error(`Request failed with status code ${status}`), {
    isAxiosError: true,
    status,
    response: { status, statusText, data },
  } as const);
}

/** True also for the plain records that the main process returns for the robots that it talks to. */
export function isRequestError(value: unknown): value is RequestError {
  return (
    typeof value === 'object' && value !== null && 'isAxiosError' in value && value.isAxiosError === true
  );
}

/** The robot said nothing, so nobody knows what it has done. */
export function hasNoAnswer(error: unknown): boolean {
  return isRequestError(error) && error.response === undefined;
}

export function wasOutOfReach(error: unknown): boolean {
  return isRequestError(error) && error.code === OUT_OF_REACH_BEFORE;
}

export function wasAnswerTooLong(error: unknown): boolean {
  return isRequestError(error) && error.code === ANSWER_TOO_LONG;
}

/** The status that the robot answered with; null when it is no request's error or no answer came. */
export function getErrorStatus(error: unknown): number | null {
  return (isRequestError(error) && error.response?.status) || null;
}

/** What the robot says about its refusal; empty when it says nothing. */
export function getErrorBody(error: unknown): RobotErrorBody {
  const body = isRequestError(error) ? error.response?.data : null;
  return typeof body === 'object' && body !== null ? body : {};
}

export function getErrorMessage(error: unknown): string {
  return error instanceof Error || isRequestError(error) ? error.message : String(error);
}

/**
 * Whether another try may help: after silence and the robot's own faults. A robot that has refused will refuse again, and
 * a long answer stays long.
 */
export function mayPassByItself(error: unknown): boolean {
  return (getErrorStatus(error) ?? 500) >= 500 && !wasAnswerTooLong(error);
}
