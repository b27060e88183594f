/** Distance between neighbouring nozzles of every multi-channel pipette, in mm. */
export const NOZZLE_PITCH = 9;

export const NOZZLE_ROWS = [...'ABCDEFGH'];

/** Which nozzles of a multi-channel pipette pick up tips. */
export const NOZZLE_LAYOUT_ALL = 'ALL';
export const NOZZLE_LAYOUT_COLUMN = 'COLUMN';
export const NOZZLE_LAYOUT_PARTIAL_COLUMN = 'PARTIAL_COLUMN';
export const NOZZLE_LAYOUT_QUADRANT = 'QUADRANT';
export const NOZZLE_LAYOUT_ROW = 'ROW';
export const NOZZLE_LAYOUT_SINGLE = 'SINGLE';

export type NozzleLayout =
  | typeof NOZZLE_LAYOUT_ALL
  | typeof NOZZLE_LAYOUT_COLUMN
  | typeof NOZZLE_LAYOUT_PARTIAL_COLUMN
  | typeof NOZZLE_LAYOUT_QUADRANT
  | typeof NOZZLE_LAYOUT_ROW
  | typeof NOZZLE_LAYOUT_SINGLE;
