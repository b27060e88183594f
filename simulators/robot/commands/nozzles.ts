/*
 * Tells which nozzles of a pipette work in a layout and which wells lie beneath them. Nozzles are
 * named like wells, so both functions turn names into rows and columns, calculate with those and
 * turn them back. getNozzleLayout makes the layout, and getWellsUnder shifts it until the starting
 * nozzle is over the given well.
 */
import type { NozzleLayout } from '#contract/robot-api/runs.ts';
import { parseWellName, toWellName } from '#definitions/labware/well-names.ts';
import type { NozzleConfiguration } from '#definitions/protocol/types.ts';

const CONFIG_BY_STYLE: Record<NozzleConfiguration['style'], NozzleLayout['config']> = {
  ALL: 'full',
  COLUMN: 'column',
  ROW: 'row',
  SINGLE: 'single',
  QUADRANT: 'column',
  PARTIAL_COLUMN: 'column',
};

/** The nozzles that work in a layout, named like wells: "A1" at the back left. */
export function getNozzleLayout(
  channels: number,
  { style, primaryNozzle = 'A1', frontRightNozzle, backLeftNozzle }: NozzleConfiguration = { style: 'ALL' },
): NozzleLayout {
  // One channel is a single nozzle, 96 are twelve columns of eight, and any other number is one
  // column of eight.
  const rows = channels === 1 ? 1 : 8;
  const columns = channels === 96 ? 12 : 1;
  // Counts down each column before the next: with eight rows, index 9 is row 1 and column 1, which
  // is B2.
  const places = Array.from({ length: rows * columns }, (_, index) => ({
    row: index % rows,
    column: Math.floor(index / rows),
  }));
  const primary = toPlace(primaryNozzle);
  const corners = [primary, toPlace(frontRightNozzle), toPlace(backLeftNozzle)].filter(
    place => place != null,
  );

  const isActive = ({ row, column }: Place): boolean => {
    switch (style) {
      case 'ALL':
        return true;
      case 'COLUMN':
        return column === primary?.column;
      case 'ROW':
        return row === primary?.row;
      default:
        // The remaining styles take the rectangle between the corners given. Primary H1 with back
        // left E1 gives E1 to H1; a primary nozzle alone gives just itself.
        return (
          isBetween(
            row,
            corners.map(corner => corner.row),
          ) &&
          isBetween(
            column,
            corners.map(corner => corner.column),
          )
        );
    }
  };

  return {
    startingNozzle: primaryNozzle,
    activeNozzles: places.filter(isActive).map(({ row, column }) => toWellName(row, column)),
    config: CONFIG_BY_STYLE[style],
  };
}

/** The wells under the working nozzles when the first of them stands over the given one, also beyond the labware. */
export function getWellsUnder({ startingNozzle, activeNozzles }: NozzleLayout, wellName: string): string[] {
  const well = parseWellName(wellName);
  const first = parseWellName(startingNozzle);
  if (well == null || first == null) return [];
  // With start H1 over well A1, nozzle H1 lands on A1 while nozzle A1 would be at row -7 and is
  // left out.
  return activeNozzles
    .flatMap(nozzle => parseWellName(nozzle) ?? [])
    .map(({ row, column }) => [well.row + row - first.row, well.column + column - first.column] as const)
    .filter(([row, column]) => row >= 0 && column >= 0)
    .map(place => toWellName(...place));
}

interface Place {
  row: number;
  column: number;
}

function toPlace(nozzle: string | undefined): Place | null {
  return nozzle == null ? null : parseWellName(nozzle);
}

function isBetween(value: number, ends: number[]): boolean {
  // The ends may come in any order. Without any, the minimum is Infinity, so no value lies
  // between.
  return value >= Math.min(...ends) && value <= Math.max(...ends);
}
