import { drawRectangle } from '../space/shapes.ts';

/*
 * The plates of the newer deck, by cutout. Those of column 1 and 3 reach out to the deck's edge. Column 2, and
 * what stands in column 3 beside a staging area, have the narrow plate of slot A2, moved.
 */

type Row = 'A' | 'B' | 'C' | 'D';
type Column = 1 | 3;

const ROWS: Record<Row, { front: number; back: number; clipFront: number; clipBack: number }> = {
  A: { front: 311.1, back: 417.1, clipFront: 329.8, clipBack: 409 },
  B: { front: 204.2, back: 310, clipFront: 222.8, clipBack: 302 },
  C: { front: 97.1, back: 203.1, clipFront: 115.8, clipBack: 195.1 },
  D: { front: -9.9, back: 96.1, clipFront: 8.8, clipBack: 88 },
};

const COLUMNS: Record<Column, { left: number; right: number; clipLeft: number; clipRight: number }> = {
  1: { left: -102, right: 145.4, clipLeft: -1.9, clipRight: 129.9 },
  3: { left: 310.5, right: 558, clipLeft: 326, clipRight: 457.8 },
};

const MIDDLE_COLUMN = { left: 146.5, right: 309.4, clipLeft: 162.1, clipRight: 293.9 };

/** From slot A2 to the same column of each row. */
export const ROW_SHIFT: Readonly<Record<Row, number>> = { A: 0, B: -107, C: -214, D: -321 };
/** From column 2 to columns 3 and 4. */
export const COLUMN_SHIFT = { 3: 164, 4: 328 } as const;

export interface SlotShape {
  plate: string;
  /** The corners that hold labware. */
  clips: string[];
}

const SHAPES: ReadonlyMap<string, SlotShape> = new Map(
  (Object.keys(ROWS) as Row[]).flatMap(row =>
    ([1, 3] as const).map((column): [string, SlotShape] => [
      `cutout${row}${column}`,
      makeShape(row, COLUMNS[column]),
    ]),
  ),
);

export const MIDDLE_SLOT_SHAPE = makeShape('A', MIDDLE_COLUMN);

export const EXPANSION_PLATE = drawPlate(-102, 145.4, 418.2, 496.6, 4.2);

/** Rows A and B of column 1 as one place. */
export const THERMOCYCLER_PLATE = drawPlate(-102, 145.4, 206.2, 496.6, 4.2);

export function getSlotShape(cutoutId: string): SlotShape | undefined {
  return SHAPES.get(cutoutId);
}

/** "cutoutB2" is in row B and column 2; null for cutouts of the older deck. */
export function getRowAndColumn(cutoutId: string): { row: Row; column: 1 | 2 | 3 } | null {
  const match = /^cutout([A-D])([123])$/.exec(cutoutId);
  return match && { row: match[1] as Row, column: Number(match[2]) as 1 | 2 | 3 };
}

function makeShape(
  row: Row,
  { left, right, clipLeft, clipRight }: (typeof COLUMNS)[Column] | typeof MIDDLE_COLUMN,
): SlotShape {
  const { front, back, clipFront, clipBack } = ROWS[row];
  return {
    plate: drawPlate(left, right, front, back, 4.3),
    clips: [
      `M${clipLeft} ${clipBack - 10.1}V${clipBack}H${clipLeft + 10.8}`,
      `M${clipLeft} ${clipFront}V${clipFront - 10.5}H${clipLeft + 10.6}`,
      `M${clipRight} ${clipBack - 10.1}V${clipBack}H${clipRight - 10.8}`,
      `M${clipRight} ${clipFront}V${clipFront - 10.7}H${clipRight - 10.8}`,
    ],
  };
}

function drawPlate(left: number, right: number, front: number, back: number, radius: number): string {
  return drawRectangle({ x: left, y: front, width: right - left, height: back - front }, radius);
}
