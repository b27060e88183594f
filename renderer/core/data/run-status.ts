/*
 * Groups the statuses of a run and offers one test for each question that screens and hooks ask of
 * it. The lists of statuses go through `oneOf`, which turns them into a function from a status to
 * a yes or no. Several tests are built on the same two exported lists, so a status added to a list
 * changes all the tests that spread it. The tests hold no state and can be called in any order.
 */
import type { RunStatus } from '#contract/robot-api/runs.ts';

export const TERMINAL_RUN_STATUSES: readonly RunStatus[] = ['stopped', 'succeeded', 'failed'];

export const RECOVERY_RUN_STATUSES: readonly RunStatus[] = [
  'awaiting-recovery',
  'awaiting-recovery-blocked-by-open-door',
  'awaiting-recovery-paused',
];

/** Whether a run's status is one of a group. Null, for a run that isn't known yet, belongs to none. */
export type RunStatusTest = (status: RunStatus | null) => boolean;

function oneOf(...statuses: readonly RunStatus[]): RunStatusTest {
  return status => status !== null && statuses.includes(status);
}

export const isRunTerminal = oneOf(...TERMINAL_RUN_STATUSES);
export const isRunFinishingOrTerminal = oneOf('finishing', ...TERMINAL_RUN_STATUSES);
/**
 * Leaves out 'running': such a run gives false here and true in `isRunActive`.
 */
export const isRunInProgressOrDone = oneOf(...TERMINAL_RUN_STATUSES, 'finishing', 'paused', 'idle');

export const isRunIdleOrDoorOpen = oneOf('idle', 'blocked-by-open-door');
export const isRunIdlePausedOrDoorOpen = oneOf('idle', 'paused', 'blocked-by-open-door');
export const isRunStopRequested = oneOf('stop-requested');

export const isRunAwaitingRecovery = oneOf(...RECOVERY_RUN_STATUSES);
export const isRunAwaitingRecoveryHeld = oneOf(
  'awaiting-recovery-blocked-by-open-door',
  'awaiting-recovery-paused',
);
export const isRunRunningOrRecovering = oneOf('running', ...RECOVERY_RUN_STATUSES);
export const isRunActive = oneOf(
  'running',
  'paused',
  'blocked-by-open-door',
  'idle',
  ...RECOVERY_RUN_STATUSES,
);
export const isRunStarted = oneOf(
  'running',
  'paused',
  'finishing',
  'blocked-by-open-door',
  'stop-requested',
  ...RECOVERY_RUN_STATUSES,
);

/** A stopped run counts only as long as it isn't being closed. */
export function isRunTerminalFinishingPausedOrIdle(status: RunStatus | null, isClosing: boolean): boolean {
  // With `isClosing` true, 'stopped' gives false but 'failed' still gives true.
  return status === 'stopped' ? !isClosing : isRunInProgressOrDone(status);
}

/** True also for null. */
export function isRunNotTerminal(status: RunStatus | null): boolean {
  // Whoever needs a run that is known tests for null first, as `useLastRunCommand` does.
  return !isRunTerminal(status);
}
