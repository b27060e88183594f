/** Overlaps that single and 8-channel pipettes of the older robot share, in millimetres by tip rack URI. */

export const P10_TIP_OVERLAPS = {
  default: 3.29,
  'quillmark/quillmark_96_tiprack_10ul/1': 3.29,
  'quillmark/quillmark_96_filtertiprack_10ul/1': 3.29,
  'quillmark/geb_96_tiprack_10ul/1': 6.2,
  'quillmark/eppendorf_96_tiprack_10ul_eptips/1': 1,
};

/**
 * Covers 10 µL as well as 20 µL racks. Two of the 10 µL racks differ from the default, at 8.4 and
 * 8.3.
 */
export const P20_TIP_OVERLAPS = {
  default: 8.25,
  'quillmark/quillmark_96_tiprack_10ul/1': 8.25,
  'quillmark/quillmark_96_filtertiprack_10ul/1': 8.25,
  'quillmark/eppendorf_96_tiprack_10ul_eptips/1': 8.4,
  'quillmark/geb_96_tiprack_10ul/1': 8.3,
  'quillmark/quillmark_96_tiprack_20ul/1': 8.25,
  'quillmark/quillmark_96_filtertiprack_20ul/1': 8.25,
};

/**
 * The keys are full URIs, so expandOverlapTable would copy them unchanged.
 */
export const P300_GEN1_TIP_OVERLAPS = {
  default: 7.47,
  'quillmark/quillmark_96_tiprack_300ul/1': 7.47,
  'quillmark/quillmark_96_filtertiprack_200ul/1': 7.47,
  'quillmark/tipone_96_tiprack_200ul/1': 6.1,
};

/**
 * Has no entry for the tipone rack that the GEN1 table lists at 6.1.
 */
export const P300_GEN2_TIP_OVERLAPS = {
  default: 8.2,
  'quillmark/quillmark_96_tiprack_300ul/1': 8.2,
  'quillmark/quillmark_96_filtertiprack_200ul/1': 8.2,
};
