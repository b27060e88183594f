/*
 * Lists the general properties of the two 96-channel models, 1000 µL and 200 µL, version by
 * version. A model's first version is written out in full, while later ones name a few fields and
 * lean on the versions before them for the rest, so an edit to an early version can reach later
 * ones. The overlap constants hold figures that several nozzle maps or versions share, and the
 * exported list puts them together. Their rack keys have the short form that expandOverlaps in
 * recipe.ts reads.
 */
import type { PipetteVersions } from '../versions.ts';
import type { NinetySixChannelRecipe } from './ninety-six-channel-recipe.ts';

/**
 * Fields that a version marks as `open` together. The key type ties the names to the recipe, so
 * renaming a field there stops this list from compiling. `tipOverlapsByTip` isn't included: the
 * fourth P200 version opens it by itself, and the sixth P1000 version opens `singlePickUp` alone.
 */
const PICK_UP: (keyof NinetySixChannelRecipe)[] = [
  'singlePickUp',
  'columnAndRowPickUp',
  'fullPickUp',
  'fullPickUpPreparation',
  'tipOverlaps',
];

/**
 * Bare volumes as keys stand for the plain and the filter rack alike, so 50 gives two rack entries
 * once expanded. There is a v0 table and no other.
 */
const P1000_FIRST_OVERLAPS = { v0: { default: 10.5, 1000: 10.5, 200: 10.5, 50: 10.5 } };

/**
 * The four corner nozzles of the 8 by 12 grid. They share one object, and the fifth P1000 version
 * still spreads this constant, so a change here reaches early and late versions.
 */
const P1000_FIRST_SINGLE_OVERLAPS = {
  SingleA1: P1000_FIRST_OVERLAPS,
  SingleH1: P1000_FIRST_OVERLAPS,
  SingleA12: P1000_FIRST_OVERLAPS,
  SingleH12: P1000_FIRST_OVERLAPS,
};

/**
 * Takes v0 from the first version and adds two tables. The keys differ in reach: v1 has "plain"
 * keys, so filter racks get no entry of their own there, while the bare numbers of v3 cover both
 * kinds.
 */
const P1000_COLUMN_OVERLAPS = {
  ...P1000_FIRST_OVERLAPS,
  v1: { default: 10.5, plain50: 10.16, plain1000: 10.21, plain200: 9.74 },
  v3: { default: 9.49, 50: 9.52, 1000: 10.29, 200: 9.49 },
};

/**
 * Already keyed by nozzle map, so it is spread into `tipOverlaps` and not assigned to one map. The
 * two rows have separate v1 figures, for example 9.6 against 9.415 for the plain 200 µL rack.
 */
const P1000_ROW_OVERLAPS = {
  RowA: {
    v0: { default: 10.5, plain50: 10.5, plain1000: 10.5, plain200: 10.5 },
    v1: { default: 9.379, plain50: 9.379, plain1000: 9.87, plain200: 9.6 },
  },
  RowH: {
    v0: { default: 10.5, plain50: 10.5, plain1000: 10.5, plain200: 10.5 },
    v1: { default: 9.401, plain50: 9.401, plain1000: 9.876, plain200: 9.415 },
  },
};

/**
 * The v1 figures equal those in P1000_COLUMN_OVERLAPS but are written out separately, so a change
 * to one must be made in the other if they are to stay equal. There is no v3 here.
 */
const P1000_FULL_OVERLAPS = {
  v0: { default: 10.5, plain50: 10.5, plain1000: 10.5, plain200: 10.5 },
  v1: { default: 10.5, plain50: 10.16, plain1000: 10.21, plain200: 9.74 },
};

/**
 * One table set for all four corner nozzles. Unlike the P1000 singles it has a v1, where 50 µL
 * racks share the default of 9.884.
 */
const P200_FIRST_SINGLE_OVERLAPS = {
  v0: { default: 10.5, 50: 10.5, 200: 10.5 },
  v1: { default: 9.884, 50: 9.884, 200: 9.981 },
};

/**
 * Used for both outer columns until the fourth P200 version replaces it with tables that also
 * cover 20 µL racks.
 */
const P200_FIRST_COLUMN_OVERLAPS = {
  v0: { default: 10.5, 50: 10.5, 200: 10.5 },
  v1: { default: 10.5, plain50: 10.16, plain200: 9.74 },
  v3: { default: 9.49, 50: 9.52, 200: 9.49 },
};

/**
 * Adds the 20 µL racks to v0. The single, column and "Full" maps share it, while the rows spell
 * out their own v0 with "plain" keys.
 */
const P200_FOURTH_V0 = { default: 10.5, 200: 10.5, 20: 10.5, 50: 10.5 };
/**
 * Both outer columns share this v1, in which the plain 20 µL rack has the 10.16 of the plain 50 µL
 * one. Their v3 tables differ, so those stay inline.
 */
const P200_FOURTH_COLUMN_V1 = { default: 10.5, plain200: 9.74, plain20: 10.16, plain50: 10.16 };

/**
 * The order of `versions` carries meaning, so insert or remove entries with care. In `shaft` the
 * second number is the circle area for the first, as 1 mm³ is 1 µL: a diameter of 4.5 gives π ×
 * 2.25² = 15.904. `ejectTip: undefined` in the third P1000 version is a key that is present,
 * unlike one left out, and follows a version that sets it.
 */
export const ninetySixChannelPipettes: PipetteVersions<NinetySixChannelRecipe>[] = [
  {
    folder: 'ninety_six_channel/p1000',
    generation: 3,
    versions: [
      {
        displayName: 'Zevo 96-Channel 1000 µL',
        shaft: [9, 63.617],
        plunger: [0, 66, 71, 80],
        plungerCurrents: [0.3, 2],
        homing: [2, 5],
        backlashDistance: 0.3,
        partialTipCounts: [1, 8, 12, 96],
        dropCam: [1.5, 5.5, 26.5, 16, 10.5],
        singlePickUp: [10, 13, 0.2],
        columnAndRowPickUp: [10, 13, 0.55],
        fullPickUp: [5.5, 10, 1.5],
        fullPickUpPreparation: [9, 10],
        tips: ['t1000', 't200', 't50'],
        tipOverlaps: {
          ...P1000_FIRST_SINGLE_OVERLAPS,
          Column1: P1000_FIRST_OVERLAPS,
          Column12: P1000_FIRST_OVERLAPS,
          Full: P1000_FIRST_OVERLAPS,
        },
      },
      {
        shaft: [4.5, 15.904],
        partialTipCounts: [1, 8, 12, 16, 24, 48, 96],
        dropCam: [1.5, 5.5, 10.5, 16, 10],
        ejectTip: [1.5, 5.5, 10.5],
        fullPickUpPreparation: [8.25, 10],
        tipOverlaps: {
          ...P1000_FIRST_SINGLE_OVERLAPS,
          Column1: P1000_COLUMN_OVERLAPS,
          Column12: P1000_COLUMN_OVERLAPS,
          Full: P1000_FULL_OVERLAPS,
        },
        open: PICK_UP,
      },
      {
        ejectTip: undefined,
        open: PICK_UP,
      },
      {
        plunger: [0.5, 68.5, 73.5, 80],
        plungerCurrents: [0.3, 0.8],
        homing: [0.8, 5],
        dropCam: [1.5, 5.5, 10.8, 19, 10],
        open: PICK_UP,
      },
      {
        tipOverlaps: {
          ...P1000_FIRST_SINGLE_OVERLAPS,
          Column1: P1000_COLUMN_OVERLAPS,
          Column12: P1000_COLUMN_OVERLAPS,
          ...P1000_ROW_OVERLAPS,
          Full: P1000_FULL_OVERLAPS,
        },
        open: PICK_UP,
      },
      /** Columns, rows and "Full" are measured, single nozzles are not. */
      { backlashDistance: 3, open: ['singlePickUp'] },
      { open: PICK_UP },
    ],
  },
  {
    folder: 'ninety_six_channel/p200',
    generation: 3,
    versions: [
      {
        displayName: 'Zevo 96-Channel 200 µL',
        // biome-ignore lint/suspicious/noApproximativeNumericConstant: kept as given
        shaft: [2, 3.14159],
        plunger: [0.5, 68.5, 73.5, 80],
        plungerCurrents: [0.3, 0.8],
        homing: [0.8, 5],
        backlashDistance: 3,
        partialTipCounts: [1, 8, 12, 16, 24, 48, 96],
        dropCam: [1.5, 5.5, 10.8, 19, 10],
        singlePickUp: [10, 10.5, 0.4],
        columnAndRowPickUp: [10, 13, 0.55],
        fullPickUp: [5.5, 10, 1.5],
        fullPickUpPreparation: [8.25, 10],
        tips: ['t200', 't50'],
        tipOverlaps: {
          SingleA1: P200_FIRST_SINGLE_OVERLAPS,
          SingleH1: P200_FIRST_SINGLE_OVERLAPS,
          SingleA12: P200_FIRST_SINGLE_OVERLAPS,
          SingleH12: P200_FIRST_SINGLE_OVERLAPS,
          Column1: P200_FIRST_COLUMN_OVERLAPS,
          Column12: P200_FIRST_COLUMN_OVERLAPS,
          RowA: {
            v0: { default: 10.5, plain50: 10.5, plain200: 10.5 },
            v1: { default: 9.379, plain50: 9.379, plain200: 9.6 },
          },
          RowH: {
            v0: { default: 10.5, plain50: 10.5 },
            v1: { default: 9.401, plain50: 9.401, plain200: 9.415 },
          },
          Full: {
            v0: { default: 10.5, plain50: 10.5, plain200: 10.5 },
            v1: { default: 10.5, plain50: 10.16, plain200: 9.74 },
          },
        },
      },
      { open: PICK_UP },
      { open: PICK_UP },
      {
        tips: ['t20', 't200', 't50'],
        tipOverlaps: {
          SingleA1: { v0: P200_FOURTH_V0, v1: { default: 9.884, 200: 10.077, 20: 10.246, 50: 10.092 } },
          SingleA12: {
            v0: P200_FOURTH_V0,
            v1: { default: 9.884, 200: 9.979, 20: 10.118, filter50: 9.857, plain50: 9.875 },
          },
          SingleH1: {
            v0: P200_FOURTH_V0,
            v1: {
              default: 9.884,
              filter200: 10.132,
              plain200: 10.138,
              20: 10.168,
              filter50: 10.132,
              plain50: 10.138,
            },
          },
          SingleH12: { v0: P200_FOURTH_V0, v1: { default: 9.884, 200: 10.09, 20: 10.193, 50: 10.007 } },
          Column1: {
            v0: P200_FOURTH_V0,
            v1: P200_FOURTH_COLUMN_V1,
            v3: { default: 9.491, 200: 9.552, 20: 9.729, 50: 9.491 },
          },
          Column12: {
            v0: P200_FOURTH_V0,
            v1: P200_FOURTH_COLUMN_V1,
            v3: { default: 9.562, 200: 9.562, 20: 9.801, 50: 9.491 },
          },
          RowA: {
            v0: { default: 10.5, plain200: 10.5, plain20: 10.5, plain50: 10.5 },
            v1: { default: 9.275, 200: 9.275, 20: 9.52, 50: 9.155 },
          },
          RowH: {
            v0: { default: 10.5, plain20: 10.5, plain50: 10.5 },
            v1: { default: 9.407, 200: 9.407, 20: 9.5, 50: 9.132 },
          },
          Full: { v0: P200_FOURTH_V0, v1: { default: 9.58, 200: 9.58, 20: 9.76, 50: 9.52 } },
        },
        tipOverlapsByTip: { SingleA1: { t50: { v1: { default: 10.021, 50: 10.021 } } } },
        open: ['tipOverlapsByTip'],
      },
      { open: PICK_UP },
    ],
  },
];
