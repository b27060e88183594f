import type { LabwareWell } from '#definitions/labware/types.ts';

/** What is shown of one tip, well or nozzle. The last one is for wells and nozzles only. */
export const TIP_STATES = [
  'new',
  'used',
  'selected',
  /** No tip there. */
  'no',
  'inaccessible',
  'selected_used',
  'selected_error',
  'unselected',
] as const;

export type TipState = (typeof TIP_STATES)[number];

/** By the status of a tip in a simulated rack. */
export const TIP_DISPLAY_STATE_BY_STATUS = { CLEAN: 'new', DIRTY: 'used', EMPTY: 'no' } as const;

export type WellMap = Readonly<Record<string, LabwareWell>>;

/** Where the icon stands. */
export type WellIconParent = 'labware' | 'nozzleMap';

/** Every icon of a labware is as large as its first well. */
export function getWellIconDimensions({ A1 }: WellMap): { width: string; height: string } {
  const isCircular = A1?.shape === 'circular';
  return {
    width: String((isCircular ? A1.diameter : A1?.xDimension) ?? 20),
    height: String((isCircular ? A1.diameter : A1?.yDimension) ?? 20),
  };
}
