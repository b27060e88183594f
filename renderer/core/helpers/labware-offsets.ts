import { hashKey } from '@tanstack/react-query';
import type {
  LegacyLabwareOffset,
  LegacyLabwareOffsetLocation,
  RunLabwareOffset,
  StoredLabwareOffset,
} from '#contract/robot-api/runs.ts';

/** Of each place and kind of labware the offset created last, unless that one is zero. */
export function getLatestLabwareOffsets<Offset extends RunLabwareOffset>(
  offsets: readonly Offset[],
): Offset[] {
  const latest = new Map<string, Offset>();
  for (const offset of offsets) {
    const place = placeOf(offset);
    const kept = latest.get(place);
    if (kept !== undefined && Date.parse(kept.createdAt) >= Date.parse(offset.createdAt)) continue;
    latest.delete(place);
    latest.set(place, offset);
  }
  return [...latest.values()].filter(({ vector: { x, y, z } }) => x !== 0 || y !== 0 || z !== 0);
}

/** What the older robot has measured last for a labware at exactly this place; null where that is zero. */
export function getLatestOffsetForLabwareAtLocation<Offset extends RunLabwareOffset>(
  offsets: readonly Offset[],
  definitionUri: string,
  location: LegacyLabwareOffsetLocation,
): Offset | null {
  const place = placeOf({ definitionUri, location });
  return getLatestLabwareOffsets(offsets).find(offset => placeOf(offset) === place) ?? null;
}

/** Of each place and kind of labware the last in the list. */
export function dedupeLabwareOffsetsByLocation<Offset extends RunLabwareOffset>(
  offsets: readonly Offset[],
): Offset[] {
  const last = new Map(offsets.map(offset => [placeOf(offset), offset]));
  return offsets.filter(offset => last.get(placeOf(offset)) === offset);
}

type PlacedLabware =
  | Pick<LegacyLabwareOffset, 'definitionUri' | 'location'>
  | Pick<StoredLabwareOffset, 'definitionUri' | 'locationSequence'>;

/** The older robot names a slot, the newer one a sequence of supports. */
function placeOf(offset: PlacedLabware): string {
  const location = 'location' in offset ? offset.location : null;
  const locationSequence = 'locationSequence' in offset ? offset.locationSequence : null;
  return hashKey([offset.definitionUri, location, locationSequence]);
}
