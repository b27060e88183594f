/*
 * Turns a run's status into translated text, with a general text for any status that has no key
 * here.
 */
import type { RunStatus } from '#contract/robot-api/runs.ts';
import type { Translate } from '#renderer/localization/keys.ts';

/**
 * `satisfies` makes the type check fail when a RunStatus has no key, while `as const` keeps the
 * exact keys for `t`.
 */
const TEXT_KEYS = {
  idle: 'status_idle',
  running: 'status_running',
  paused: 'status_paused',
  'stop-requested': 'status_stop-requested',
  stopped: 'status_stopped',
  failed: 'status_failed',
  finishing: 'status_finishing',
  succeeded: 'status_succeeded',
  'blocked-by-open-door': 'status_blocked-by-open-door',
  'awaiting-recovery': 'status_awaiting-recovery',
  'awaiting-recovery-blocked-by-open-door': 'status_awaiting-recovery-blocked-by-open-door',
  'awaiting-recovery-paused': 'status_awaiting-recovery-paused',
} as const satisfies Record<RunStatus, string>;

/** How a run stands. Newer robots may tell of more than this version knows. */
export function getRunStatusText(status: RunStatus, t: Translate<'run_details'>): string {
  // `hasOwn` ignores inherited names such as "toString".
  return t(Object.hasOwn(TEXT_KEYS, status) ? TEXT_KEYS[status] : 'status_unknown');
}
