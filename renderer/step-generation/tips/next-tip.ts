/*
 * Finds the well of one tip rack at which a pipette takes its next fresh tips, or null if the rack
 * has none that suit. The channel count is looked at first, then the nozzle layout chooses the
 * search: by single wells, by partial columns that the pickup check must approve, by full columns
 * or rows, or by the whole rack. The searches read the tip state and change nothing, so the same
 * query gives the same well until somebody updates that state.
 */
import { getWellsInOrder } from '#definitions/labware/well-names.ts';
import { logError } from '#definitions/log.ts';
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import { getRows, getTipPickupSafety } from '../safety/tip-pickup.ts';

export interface NextTipQuery {
  pipetteId: string;
  tiprackId: string;
  invariantContext: InvariantContext;
  robotState: RobotState;
  nozzles: NozzleLayout;
  primaryNozzle?: string;
}

/** The well of the rack to which the primary nozzle goes next; null when no fresh tips are left for the nozzles. */
export function getNextTip(query: NextTipQuery): string | null {
  const { pipetteId, tiprackId, invariantContext, robotState, nozzles, primaryNozzle } = query;
  const channels = invariantContext.pipetteEntities[pipetteId]?.spec.channels;
  const tiprackDef = invariantContext.labwareEntities[tiprackId]?.def;
  const tipState = robotState.tipState.tipracks[tiprackId];
  // Missing data is logged but gives null as well, so to the caller it looks like a rack without
  // suitable tips.
  if (!channels || !tiprackDef || !tipState) {
    logError(`Pipette ${pipetteId} missing channels/spec or tiprack definition`);
    return null;
  }
  const { ordering } = tiprackDef;
  const isClean = (well: string) => tipState[well] === 'CLEAN';
  // `every` is true for an empty list, so the length check keeps a line without wells from
  // counting as full.
  const isFull = (wells: readonly string[]) => wells.length > 0 && wells.every(isClean);

  // With one channel there is nothing to lay out, so `nozzles` and `primaryNozzle` are ignored.
  if (channels === 1) return getWellsInOrder(ordering, 't2b').find(isClean) ?? null;
  switch (nozzles) {
    case NOZZLE_LAYOUT_SINGLE:
      return findSingleTip(ordering, isClean, channels, primaryNozzle);
    case NOZZLE_LAYOUT_PARTIAL_COLUMN: {
      const canPickUp = (wellName: string) => {
        const pickup = { tipState, primaryNozzle, channels, nozzleConfiguration: nozzles };
        const { isSafe, isComplete } = getTipPickupSafety({ ...pickup, wellName, tiprackDef });
        return isSafe && isComplete;
      };
      return getWellsInOrder(ordering, 't2b').find(well => isClean(well) && canPickUp(well)) ?? null;
    }
    case NOZZLE_LAYOUT_ALL:
      // Eight channels need one full column and go to its first well. With 96 channels a single
      // used tip anywhere in the rack gives null.
      if (channels === 8) return ordering.find(isFull)?.[0] ?? null;
      return isFull(ordering.flat()) ? ordering[0]![0]! : null;
    case NOZZLE_LAYOUT_COLUMN:
      return findLine(ordering, isFull, primaryNozzle)?.[0] ?? null;
    case NOZZLE_LAYOUT_ROW:
      return findLine(getRows(ordering), isFull, primaryNozzle)?.[0] ?? null;
    default:
      logError(`Unhandled _getNextTip case for pipette ${pipetteId}`);
      return null;
  }
}

/** Begins in the corner of the rack from which the idle nozzles stay clear of the other tips. */
function findSingleTip(
  ordering: readonly string[][],
  isClean: (well: string) => boolean,
  channels: number,
  primaryNozzle: string | undefined,
): string | null {
  // For 96 channels, A1 takes the last clean well of the top-to-bottom list, H1 the last of the
  // bottom-to-top list, A12 the first of the bottom-to-top list, and other nozzles the first of
  // the top-to-bottom list.
  const isFromFront = channels === 8 ? primaryNozzle === 'A1' : ['A12', 'H1'].includes(primaryNozzle ?? '');
  const isFromRight = channels === 96 && ['A1', 'H1'].includes(primaryNozzle ?? '');
  const wells = getWellsInOrder(ordering, isFromFront ? 'b2t' : 't2b');
  return (isFromRight ? wells.findLast(isClean) : wells.find(isClean)) ?? null;
}

/**
 * Works on columns and rows alike. If the first of 12 columns is used up, primary nozzle A1 gets
 * the twelfth and another nozzle gets the second.
 */
function findLine(
  lines: readonly string[][],
  isFull: (wells: readonly string[]) => boolean,
  primaryNozzle: string | undefined,
): string[] | undefined {
  return primaryNozzle === 'A1' ? lines.findLast(isFull) : lines.find(isFull);
}
