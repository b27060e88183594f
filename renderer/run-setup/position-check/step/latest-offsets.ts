import { hashKey } from '@tanstack/react-query';
import type { LegacyLabwareOffset, StoredLabwareOffset } from '#contract/robot-api/runs.ts';

/** What an older robot's run goes by: the newest offset of each labware and place, without those that move nothing. */
export function getLatestLabwareOffsets(
  offsets: readonly (LegacyLabwareOffset | StoredLabwareOffset)[],
): LegacyLabwareOffset[] {
  const newest = new Map<string, LegacyLabwareOffset>();
  const oldestFirst = offsets
    .filter((offset): offset is LegacyLabwareOffset => 'location' in offset)
    .sort((a, b) => Date.parse(a.createdAt) - Date.parse(b.createdAt));
  for (const offset of oldestFirst) newest.set(hashKey([offset.definitionUri, offset.location]), offset);
  return [...newest.values()].filter(({ vector: { x, y, z } }) => x !== 0 || y !== 0 || z !== 0);
}
