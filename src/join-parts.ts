import type { Action } from '#contract/action.ts';

/** Takes the parts of one list after the other; gives the whole action with the last part of each. */
export function createPartJoiner(): (part: Action) => Action | null {
  let list: unknown[] = [];
  return ({ meta: { part, ...meta } = {}, ...action }) => {
    if (part!.index === 0) list = [];
    // A page that was loaded in the middle of a list waits for the next one.
    if (part!.index !== list.length) return null;
    list.push(...(action.payload as unknown[]));
    return list.length === part!.count ? { ...action, payload: list, meta } : null;
  };
}
