import type { Action } from '#contract/action.ts';

const LOGGED_PAYLOAD_CHARACTERS = 10_000;

/**
 * The action as it goes into the log. Some carry a whole protocol analysis; a few of those would push
 * everything else out of the files, so a large payload is named by its keys only.
 */
export function summarizeAction(action: Action): Action {
  const { payload } = action;
  if (hasDeletionKey(payload)) return { ...action, payload: { ...payload, deletionKey: '[hidden]' } };
  if (remainingCharacters(payload, LOGGED_PAYLOAD_CHARACTERS) > 0) return action;
  const contents =
    typeof payload === 'object' && !Array.isArray(payload) ? Object.keys(payload!).join(', ') : '';
  return { ...action, payload: `[too large to log] ${contents}`.trim() };
}

/** With it anybody could delete a robot's audit log. */
function hasDeletionKey(payload: unknown): payload is { deletionKey: string } {
  return typeof payload === 'object' && payload !== null && 'deletionKey' in payload && !!payload.deletionKey;
}

/** Subtracts about what the value would take as text, and stops counting once nothing remains. */
function remainingCharacters(value: unknown, budget: number): number {
  if (typeof value === 'string') return budget - value.length;
  if (ArrayBuffer.isView(value)) return budget - value.byteLength;
  if (typeof value !== 'object' || value === null) return budget - 5;
  let remaining = budget;
  for (const key in value) {
    remaining = remainingCharacters((value as Record<string, unknown>)[key], remaining - key.length);
    if (remaining <= 0) return remaining;
  }
  return remaining;
}
