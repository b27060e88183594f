/*
 * Finds how far a tip slides over the nozzle, for a pipette, a rack and a nozzle layout. The
 * layout becomes a key into the pick-up configurations, the newest overlap table there is chosen,
 * and the rack's own entry is preferred to the default.
 */
import { logError } from '#definitions/log.ts';
import {
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';

const FULL_MAP = 'Full';

/** By how many millimetres the rack's tips overlap the nozzles. */
export function getTipOverlap({
  pipetteSpecs,
  tiprackUri,
  nozzles,
}: {
  pipetteSpecs: PipetteV2Specs;
  tiprackUri: string;
  nozzles: NozzleLayout;
}): number {
  const key = getNozzleMapKey(pipetteSpecs.channels, nozzles);
  // Where both ways of picking up have the same key, the later spread wins, which is `camAction`.
  const { pressFit, camAction } = pipetteSpecs.pickUpTipConfigurations;
  // A whole rack is not pressed on but pulled on.
  const maps = { ...pressFit.configurationsByNozzleMap, ...camAction?.configurationsByNozzleMap };
  const overlaps = maps[key]?.default.tipOverlaps;
  if (overlaps === undefined) {
    logError(`No tip overlaps found for ${nozzles} and ${key} overlap.`);
    return 0;
  }
  // The versions are compared as numbers: as text, 'v9' would come before 'v10' in descending
  // order.
  const [newest] = Object.entries(overlaps).toSorted(([a], [b]) => Number(b.slice(1)) - Number(a.slice(1)));
  const table = newest?.[1];
  return table?.[tiprackUri] ?? table?.default ?? 0;
}

function getNozzleMapKey(channels: number, nozzles: NozzleLayout): string {
  if (channels === 1) return 'SingleA1';
  // A partial column shares the values of the full one.
  if (channels === 8) return nozzles === NOZZLE_LAYOUT_SINGLE ? 'SingleH1' : FULL_MAP;
  switch (nozzles) {
    case NOZZLE_LAYOUT_SINGLE:
      return 'SingleH12';
    case NOZZLE_LAYOUT_COLUMN:
      return 'Column12';
    case NOZZLE_LAYOUT_ROW:
      return 'RowA';
    default:
      return FULL_MAP;
  }
}
