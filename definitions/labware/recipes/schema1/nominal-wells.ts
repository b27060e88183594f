import { GRID_OF_96, GRID_OF_384, open } from '#definitions/labware/recipes/values.ts';

/** Places for plates whose wells no drawing gives, centred on the same points as the tips of a rack. */
export const NOMINAL_WELLS_OF_96 = open({ ...GRID_OF_96, x: 11.14, y: 71.04, z: 0, diameter: 6.4 });

export const NOMINAL_WELLS_OF_384 = open({ ...GRID_OF_384, x: 10.54, y: 74.94, z: 0, diameter: 3.1 });
