import type { Action } from '#contract/action.ts';

/** A first list is passed on after so many parts, too: a large one takes its time, and there is something to see. */
const FIRST_SIGHTS = [10, 100];

/** Takes the parts of one list after the other; gives the whole action with the last part of each. */
export function createPartJoiner(): (part: Action) => Action | null {
  let list = new Map<string, unknown>();
  let lastList = new Map<string, unknown>();
  return ({ meta: { part, ...meta } = {}, ...action }) => {
    const { index, count, key } = part!;
    const [contents = lastList.get(key)] = action.payload as unknown[];
    if (index === 0) list = new Map();
    // A page that was loaded in the middle of a list waits for the next one.
    if (index !== list.size || contents === undefined) return null;
    list.set(key, contents);
    const isWhole = list.size === count;
    if (!isWhole && (lastList.size > 0 || !FIRST_SIGHTS.includes(list.size))) return null;
    if (isWhole) lastList = list;
    const payload = [...list.values()];
    return { ...action, payload, meta: isWhole ? meta : { ...meta, isIncomplete: true } };
  };
}
