/*
 * Works out the offset in each direction separately, from the number of wells the labware has that
 * way. Distances are half the span between the outermost nozzles, and the sign tells on which side
 * of the middle the primary nozzle lies.
 */
import { PARTIAL_COLUMN_NOZZLE_COUNTS } from '#core/helpers/nozzles.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_QUADRANT,
  NOZZLE_PITCH,
  NOZZLE_ROWS,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';

const COLUMNS = 12;

interface Nozzles {
  channels: number;
  nozzleConfiguration: NozzleLayout;
  primaryNozzle: string;
}

/**
 * Nozzles are centred over a well that takes a whole row or column of tips. This is how far from the middle of the
 * well the primary nozzle then is.
 */
export function getReservoirCenteringOffset(
  { ordering }: LabwareDefinition,
  wellName: string,
  nozzles: Nozzles,
): { x: number; y: number } {
  if (nozzles.channels === 1) return { x: 0, y: 0 };
  const column = ordering.find(wells => wells.includes(wellName));
  // A well missing from the ordering has no column and so gets no offset in y.
  return {
    x: nozzles.channels === 96 && ordering.length === 1 ? getOffsetInRow(nozzles) : 0,
    y: column?.length === 1 ? getOffsetInColumn(nozzles) : 0,
  };
}

function getOffsetInRow({ nozzleConfiguration, primaryNozzle }: Nozzles): number {
  const nozzles = nozzleConfiguration === NOZZLE_LAYOUT_QUADRANT ? COLUMNS / 2 : COLUMNS;
  // "A12" is right of the middle, hence positive. A full row gives 5.5 pitches, a quadrant 2.5.
  return primaryNozzle.slice(1) === `${COLUMNS}` ? toHalfSpan(nozzles) : -toHalfSpan(nozzles);
}

function getOffsetInColumn({ nozzleConfiguration, primaryNozzle }: Nozzles): number {
  const halfColumn = toHalfSpan(NOZZLE_ROWS.length);
  if (nozzleConfiguration === NOZZLE_LAYOUT_PARTIAL_COLUMN) {
    const count = PARTIAL_COLUMN_NOZZLE_COUNTS[primaryNozzle] ?? NOZZLE_ROWS.length;
    // Each nozzle short of a full column takes off one pitch: with 8 rows and a count of 6, 3.5 -
    // 2 = 1.5 pitches.
    return halfColumn - (NOZZLE_ROWS.length - count) * NOZZLE_PITCH;
  }
  return primaryNozzle.startsWith('H') ? -halfColumn : halfColumn;
}

/**
 * There is one gap fewer than nozzles, so 8 of them give 3.5 pitches.
 */
function toHalfSpan(nozzles: number): number {
  return ((nozzles - 1) * NOZZLE_PITCH) / 2;
}
