/*
 * Holds the state machine of a run as plain tables, looked up by the present status; a status
 * without an entry has no transition. With the door, a running run goes to blocked, then to paused
 * when it closes, and needs "play" to run again.
 */
import type { RunActionType, RunStatus } from '#contract/robot-api/runs.ts';

type Transitions = Partial<Record<RunStatus, RunStatus>>;

/** What an action makes of a run's status. What isn't here is refused. */
export const STATUS_AFTER_ACTION: Record<RunActionType, Transitions> = {
  play: { idle: 'running', paused: 'running', 'awaiting-recovery-paused': 'awaiting-recovery' },
  pause: { running: 'paused' },
  'resume-from-recovery': { 'awaiting-recovery': 'running' },
  'resume-from-recovery-assuming-false-positive': { 'awaiting-recovery': 'running' },
  stop: {
    idle: 'stop-requested',
    running: 'stop-requested',
    paused: 'stop-requested',
    'blocked-by-open-door': 'stop-requested',
    'awaiting-recovery': 'stop-requested',
    'awaiting-recovery-paused': 'stop-requested',
    'awaiting-recovery-blocked-by-open-door': 'stop-requested',
  },
};

/**
 * An idle run isn't listed, so the door leaves it alone until somebody wants to start it.
 */
export const STATUS_WHEN_DOOR_OPENS: Transitions = {
  running: 'blocked-by-open-door',
  paused: 'blocked-by-open-door',
  'awaiting-recovery': 'awaiting-recovery-blocked-by-open-door',
  'awaiting-recovery-paused': 'awaiting-recovery-blocked-by-open-door',
};

/** Someone has to say that the robot may go on. */
export const STATUS_WHEN_DOOR_CLOSES: Transitions = {
  'blocked-by-open-door': 'paused',
  'awaiting-recovery-blocked-by-open-door': 'awaiting-recovery-paused',
};
