/*
 * Judges a tip pick-up from the tips still in the rack. It answers two separate questions: whether
 * idle nozzles would come down on tips, and whether each active nozzle finds one. The pipette's
 * channel count picks the method: 8 channels look along one column, 96 channels along columns,
 * rows or a corner of the rack. Both first put the wells in an order that starts at the target and
 * runs towards the idle nozzles, so the rest is a matter of slicing.
 */
import { PARTIAL_COLUMN_NOZZLE_COUNTS } from '#core/helpers/nozzles.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import type { TipWellState } from '../robot-state/types.ts';

export interface TipPickupSafety {
  /** No idle nozzle presses on a tip. */
  isSafe: boolean;
  /** Every active nozzle gets a tip. */
  isComplete: boolean;
}

interface TipPickup {
  tipState: Record<string, TipWellState>;
  /**
   * Undefined is filled with the default for 96 channels. With 8 channels, whatever isn't 'A1' is
   * treated as the front end.
   */
  primaryNozzle: string | undefined;
  channels: number;
  nozzleConfiguration: NozzleLayout;
  wellName: string;
  tiprackDef: LabwareDefinition;
}

/** The nozzle that goes to the well named, where nothing says another one. */
export function getDefaultPrimaryNozzle({
  nozzles,
  channels,
}: {
  nozzles: NozzleLayout;
  channels: number;
}): string {
  if (nozzles === NOZZLE_LAYOUT_SINGLE) {
    if (channels === 8) return 'H1';
    if (channels === 96) return 'H12';
  }
  return nozzles === NOZZLE_LAYOUT_COLUMN && channels === 96 ? 'A12' : 'A1';
}

export function getTipPickupSafety(pickup: TipPickup): TipPickupSafety {
  const { tipState, channels, wellName } = pickup;
  // One channel has no idle nozzles.
  if (channels === 1) return { isSafe: true, isComplete: hasTip(tipState, wellName) };
  return channels === 8 ? getSafetyOf8Channels(pickup) : getSafetyOf96Channels(pickup);
}

function getSafetyOf8Channels(pickup: TipPickup): TipPickupSafety {
  const { tipState, primaryNozzle, nozzleConfiguration, wellName, tiprackDef } = pickup;
  const column = tiprackDef.ordering.find(wells => wells.includes(wellName)) ?? [];
  // Orders the column so that the idle nozzles come after the target. With H1 over D1 the order is
  // H1 to A1, and C1, B1 and A1 must be empty.
  const wells = primaryNozzle === 'A1' ? column : column.toReversed();
  const target = wells.indexOf(wellName);
  const isSafe = hasNoTips(tipState, wells.slice(target + 1));
  switch (nozzleConfiguration) {
    case NOZZLE_LAYOUT_SINGLE:
      return { isSafe, isComplete: hasTip(tipState, wellName) };
    case NOZZLE_LAYOUT_PARTIAL_COLUMN: {
      const count = PARTIAL_COLUMN_NOZZLE_COUNTS[primaryNozzle ?? ''] ?? 0;
      // Counted from the front, the well named is the last one taken, not the first. With 4
      // nozzles and D1 named, the target index is 4 and the start is 1, which takes G1, F1, E1 and
      // D1. For F1 the start would be -1: some active nozzles would hang over the edge, so the
      // pick-up is incomplete.
      const start = primaryNozzle === 'A1' ? target : target + 1 - count;
      const taken = start < 0 ? [] : wells.slice(start, start + count);
      return { isSafe, isComplete: taken.length === count && hasAllTips(tipState, taken) };
    }
    default:
      // The whole column is picked up, so no nozzle is idle and the result above doesn't apply.
      return { isSafe: true, isComplete: hasAllTips(tipState, column) };
  }
}

function getSafetyOf96Channels(pickup: TipPickup): TipPickupSafety {
  const { tipState, channels, nozzleConfiguration, wellName, tiprackDef } = pickup;
  const { ordering } = tiprackDef;
  const primaryNozzle =
    pickup.primaryNozzle ?? getDefaultPrimaryNozzle({ nozzles: nozzleConfiguration, channels });
  // The well must belong to the rack. For an index of -1, `slice` would count from the end.
  const column = ordering.findIndex(wells => wells.includes(wellName));
  const row = ordering[column]?.indexOf(wellName) ?? -1;
  switch (nozzleConfiguration) {
    case NOZZLE_LAYOUT_ALL:
      return { isSafe: true, isComplete: hasAllTips(tipState, ordering.flat()) };
    case NOZZLE_LAYOUT_COLUMN:
      // With A12 as primary nozzle the rest of the pipette lies to the left. Over column 3,
      // columns 2 and 1 must be empty.
      return getSafetyOfLine(tipState, ordering, column, primaryNozzle === 'A12');
    case NOZZLE_LAYOUT_ROW:
      // With H1 the rest lies towards row A. For row D, rows C, B and A must be empty.
      return getSafetyOfLine(tipState, getRows(ordering), row, primaryNozzle === 'H1');
    case NOZZLE_LAYOUT_SINGLE: {
      // A single corner nozzle leaves idle ones in two directions, so a whole block of the rack
      // counts. With H12 over B2 the block is B2, A2, B1 and A1, of which all but B2 must be
      // empty.
      const columns = getLinesFrom(ordering, column, primaryNozzle.endsWith('12'));
      const underNozzles = columns.flatMap(wells => getLinesFrom(wells, row, primaryNozzle.startsWith('H')));
      return {
        isSafe: hasNoTips(
          tipState,
          underNozzles.filter(well => well !== wellName),
        ),
        isComplete: hasTip(tipState, wellName),
      };
    }
    // Other layouts are refused outright.
    default:
      return { isSafe: false, isComplete: false };
  }
}

/** For a whole column or row. The idle nozzles lie on the side towards which the lines are counted. */
function getSafetyOfLine(
  tipState: TipPickup['tipState'],
  lines: string[][],
  target: number,
  isReversed: boolean,
): TipPickupSafety {
  const [taken = [], ...beyond] = getLinesFrom(lines, target, isReversed);
  return { isSafe: hasNoTips(tipState, beyond.flat()), isComplete: hasAllTips(tipState, taken) };
}

/** The item at the index and all after it, or, reversed, all before it. */
function getLinesFrom<Item>(items: readonly Item[], index: number, isReversed: boolean): Item[] {
  // `slice` makes a copy, so `reverse` leaves the labware definition as it is.
  return isReversed ? items.slice(0, index + 1).reverse() : items.slice(index);
}

export function getRows(ordering: readonly string[][]): string[][] {
  // Turns columns into rows. The first column sets the number of rows, and wells that a shorter
  // column lacks are skipped.
  return (ordering[0] ?? []).map((_, row) => ordering.flatMap(column => column[row] ?? []));
}

function hasTip(tipState: TipPickup['tipState'], well: string): boolean {
  // A well without an entry counts as empty; every state other than 'EMPTY' counts as a tip.
  return tipState[well] !== undefined && tipState[well] !== 'EMPTY';
}

function hasNoTips(tipState: TipPickup['tipState'], wells: readonly string[]): boolean {
  return !wells.some(well => hasTip(tipState, well));
}

function hasAllTips(tipState: TipPickup['tipState'], wells: readonly string[]): boolean {
  // `every` is true for an empty list, so the length check keeps a pick-up of no wells from
  // passing as complete.
  return wells.length > 0 && wells.every(well => hasTip(tipState, well));
}
