import { parseWellName, toWellName } from '#definitions/labware/well-names.ts';
import type { GridPlaces } from './recipe.ts';

export interface PlacedWell {
  name: string;
  x: number;
  y: number;
}

const namesOfBlocks = new Map<string, readonly (readonly string[])[]>();

/** The well names of a block such as "A1:H12", column by column, each column from its first row. */
export function wellNamesOfBlock(block: string): readonly (readonly string[])[] {
  // Most labware has one of two blocks. Sharing their names makes the whole catalogue a quarter faster.
  const names = namesOfBlocks.get(block) ?? nameWells(block);
  namesOfBlocks.set(block, names);
  return names;
}

function nameWells(block: string): string[][] {
  const [first, last = first] = block.split(':').map(parseWellName);
  if (!first || !last) throw new Error(`"${block}" is no block of wells`);
  return range(first.column, last.column).map(column =>
    range(first.row, last.row).map(row => toWellName(row, column)),
  );
}

/** The wells of a grid, column by column, each column from the back row to the front row. */
export function placeWells(grid: GridPlaces): PlacedWell[][] {
  const columns = wellNamesOfBlock(grid.names);
  const rows = columns[0] ?? [];
  const xOfColumns = columns.map((_, column) => placeOnAxis(grid.x, column, grid.columnPitch));
  const yOfRows = rows.map((_, row) => placeOnAxis(grid.y, row, grid.rowPitch && -grid.rowPitch));
  return columns.map((names, column) =>
    names.map((name, row) => ({ name, x: xOfColumns[column]!, y: yOfRows[row]! })),
  );
}

/** Joins the columns of several grids; a column that grids share holds their wells one after another. */
export function orderWells(columns: readonly PlacedWell[][]): string[][] {
  const ordering = new Map<number, string[]>();
  for (const wells of columns) {
    const names = wells.map(({ name }) => name);
    const { column } = parseWellName(names[0]!)!;
    ordering.set(column, [...(ordering.get(column) ?? []), ...names]);
  }
  return [...ordering].sort(([a], [b]) => a - b).map(([, names]) => names);
}

function placeOnAxis(place: number | readonly number[], index: number, pitch = Number.NaN): number {
  if (typeof place !== 'number') return place[index] ?? Number.NaN;
  return index === 0 ? place : toDecimal(place + index * pitch);
}

/** Takes out what binary arithmetic adds, so that 75.52 - 5 * 13.08 is 10.12 and not 10.11999999999999. */
export function toDecimal(value: number): number {
  return Math.round(value * 10_000) / 10_000;
}

function range(from: number, to: number): number[] {
  return Array.from({ length: to - from + 1 }, (_, index) => from + index);
}
