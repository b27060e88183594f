import { ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS } from './constants.ts';

type Grid = readonly (readonly string[])[];

const ZEVO_ROWS = ['A', 'B', 'C', 'D'];

const ZEVO_GRID: Grid = ZEVO_ROWS.map(row =>
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.filter(slot => slot.startsWith(row)),
);

const QM2_GRID: Grid = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
  ['10', '11', '12'],
];

type MaybeSlot = string | null | undefined;

// --- The newer deck ---

/**
 * The up to eight slots around a slot, row by row. Extra slots, in the order of the rows, make a fourth column;
 * it counts only when row A has one.
 */
export function getZevoSlotNeighbors(slot: string, extraSlots: readonly MaybeSlot[] = []): string[] {
  const row = ZEVO_ROWS.indexOf(slot.charAt(0));
  if (row < 0) return [];
  const grid = extraSlots[0]
    ? ZEVO_GRID.map((slots, index) => [...slots, ...(extraSlots[index] ? [extraSlots[index]] : [])])
    : ZEVO_GRID;
  return getNeighbors(grid, row, Number(slot.charAt(1)) - 1);
}

/** Slots that touch at a corner are adjacent too. */
export function areZevoSlotsAdjacent(a: string, b: string): boolean {
  return ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.includes(a) && getZevoSlotNeighbors(a).includes(b);
}

// --- The older deck ---

export function getQM2SlotNeighbors(slot: string): string[] {
  const place = findInQM2Grid(slot);
  return place == null ? [] : getNeighbors(QM2_GRID, place.row, place.column);
}

/** Slots that touch at a corner only are not adjacent here. */
export function areQM2SlotsAdjacent(a: MaybeSlot, b: MaybeSlot): boolean {
  return areQM2SlotsHorizontallyAdjacent(a, b) || areQM2SlotsVerticallyAdjacent(a, b);
}

export function areQM2SlotsHorizontallyAdjacent(a: MaybeSlot, b: MaybeSlot): boolean {
  const distance = getQM2Distance(a, b);
  return distance?.rows === 0 && distance.columns === 1;
}

export function areQM2SlotsVerticallyAdjacent(a: MaybeSlot, b: MaybeSlot): boolean {
  const distance = getQM2Distance(a, b);
  return distance?.rows === 1 && distance.columns === 0;
}

function getQM2Distance(a: MaybeSlot, b: MaybeSlot): { rows: number; columns: number } | null {
  const [from, to] = [findInQM2Grid(a), findInQM2Grid(b)];
  if (from == null || to == null) return null;
  return { rows: Math.abs(from.row - to.row), columns: Math.abs(from.column - to.column) };
}

function findInQM2Grid(slot: MaybeSlot): { row: number; column: number } | null {
  const name = slot ?? '';
  const row = QM2_GRID.findIndex(slots => slots.includes(name));
  return row < 0 ? null : { row, column: QM2_GRID[row]!.indexOf(name) };
}

function getNeighbors(grid: Grid, row: number, column: number): string[] {
  return [row - 1, row, row + 1].flatMap(nearRow =>
    [column - 1, column, column + 1].flatMap(nearColumn =>
      nearRow === row && nearColumn === column ? [] : (grid[nearRow]?.[nearColumn] ?? []),
    ),
  );
}
