/** URIs of the tip racks that pipettes are offered with, in the order in which they are offered. */

export const TIPRACKS_10UL = [
  'quillmark/quillmark_96_tiprack_10ul/1',
  'quillmark/quillmark_96_filtertiprack_10ul/1',
  'quillmark/geb_96_tiprack_10ul/1',
];

/**
 * The 10 µL racks follow the pipette's own size, so they are offered last.
 */
export const TIPRACKS_20UL = [
  'quillmark/quillmark_96_tiprack_20ul/1',
  'quillmark/quillmark_96_filtertiprack_20ul/1',
  ...TIPRACKS_10UL,
];

/**
 * The filter rack holds 200 µL tips, so a pipette with this list must support "t200" besides
 * "t300".
 */
export const TIPRACKS_300UL = [
  'quillmark/quillmark_96_tiprack_300ul/1',
  'quillmark/quillmark_96_filtertiprack_200ul/1',
];

export const TIPRACKS_1000UL = [
  'quillmark/quillmark_96_tiprack_1000ul/1',
  'quillmark/quillmark_96_filtertiprack_1000ul/1',
  'quillmark/geb_96_tiprack_1000ul/1',
];

export const ZEVO_TIPRACKS_20UL = [
  'quillmark/quillmark_zevo_96_tiprack_20ul/1',
  'quillmark/quillmark_zevo_96_filtertiprack_20ul/1',
];

export const ZEVO_TIPRACKS_50UL = [
  'quillmark/quillmark_zevo_96_tiprack_50ul/1',
  'quillmark/quillmark_zevo_96_filtertiprack_50ul/1',
];

export const ZEVO_TIPRACKS_200UL = [
  'quillmark/quillmark_zevo_96_tiprack_200ul/1',
  'quillmark/quillmark_zevo_96_filtertiprack_200ul/1',
];

export const ZEVO_TIPRACKS_1000UL = [
  'quillmark/quillmark_zevo_96_tiprack_1000ul/1',
  'quillmark/quillmark_zevo_96_filtertiprack_1000ul/1',
];

/** All racks without filter first, then those with one. */
export function plainThenFilter(...racks: string[][]): string[] {
  // Reads positions 0 and 1 of each list, so the plain rack must come first and a third rack is
  // dropped. The 50 and 200 µL lists give 50 plain, 200 plain, 50 filter, 200 filter. A list of
  // one rack would put undefined into the result.
  return [...racks.map(([plain]) => plain!), ...racks.map(([, filter]) => filter!)];
}
