/*
 * Holds the labware offsets in memory, in one array that each write replaces. Adding and filtering
 * both go through `change`, so a write also sends a notice on the labware offsets topic, even if
 * it adds or drops nothing.
 */
import { randomUUID } from 'node:crypto';
import type { StoredLabwareOffset, StoredLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import type { Clock } from './clock.ts';
import type { Notices } from './notices.ts';

/** The labware offsets that the newer robot keeps for all runs. */
export interface OffsetStore {
  /** Oldest first. */
  list(): readonly StoredLabwareOffset[];
  add(offsets: readonly StoredLabwareOffsetCreateData[]): StoredLabwareOffset[];
  keepOnly(isKept: (offset: StoredLabwareOffset) => boolean): void;
}

export function createOffsetStore(clock: Clock, notices: Notices): OffsetStore {
  let offsets: StoredLabwareOffset[] = [];
  function change(newOffsets: StoredLabwareOffset[]): void {
    // An array that `list` handed out earlier stays as it was, because a write swaps the array and
    // leaves its contents alone.
    offsets = newOffsets;
    notices.notify('robot-server/labwareOffsets');
  }
  return {
    list: () => offsets,
    add(given) {
      const added = given.map(offset => ({ ...offset, id: randomUUID(), createdAt: clock.date() }));
      change([...offsets, ...added]);
      return added;
    },
    keepOnly: isKept => change(offsets.filter(isKept)),
  };
}
