/*
 * Describes aluminum blocks of two sorts: blocks recorded together with the tubes or plate
 * standing in them, and bare blocks that act as adapters for other labware. Two shared constants
 * supply the common fields of these sorts, while the mixed block of tubes and strips spells out
 * its own. In the filled blocks, the group carries the name and brand of the contents, and the
 * top-level brand stays that of the block. Spreads are shallow, so nested objects such as brand
 * are shared between recipes and must not be changed in place.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, open, roundBottom } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';
import { EPPENDORF_SNAPCAP_2_ML } from './small-tubes.ts';

/** A block with what stands in it, as one piece of labware. */
const FILLED_BLOCK = {
  displayCategory: 'aluminumBlock',
  brand: { brand: 'Quillmark', brandId: [], links: linksTo('Quillmark') },
  format: '96Standard',
  quirks: ['gripperIncompatible'],
} satisfies Partial<LabwareDescription>;

/** A block to set labware on. */
const PLAIN_BLOCK = {
  displayCategory: 'aluminumBlock',
  brand: { brand: 'Quillmark', brandId: [] },
  format: '96Standard',
  quirks: [],
  allowedRoles: ['adapter'],
} satisfies Partial<LabwareDescription>;

/**
 * Common to both strips of the mixed block; names and x are added where it is used. There is no
 * column pitch because a strip is one column. Eight rows 9 apart run from 74.25 down to 11.25,
 * which centers them in the depth of 85.5.
 */
const PCR_TUBES = { y: 74.25, rowPitch: 9, z: 28.92, depth: 20.3, diameter: 5.46, totalLiquidVolume: 200 };

/**
 * Three grids share one set of well names, so their columns must not overlap: 1 and 13 are strips,
 * 3 to 8 are tubes. The x of a grid belongs to its first named column, so column 3 is at 15.13 and
 * column 8 at 15.13 + 5 × 19.5 = 112.63. The strips set the height, 28.92 + 20.3 = 49.22, while
 * the tubes end at 48.26. That makes 16 + 24 = 40 wells.
 */
const BLOCK_WITH_TUBES_AND_STRIPS: LabwareRecipe = {
  loadName: 'quillmark_40_aluminumblock_eppendorf_24x2ml_safelock_snapcap_generic_16x0.2ml_pcr_strip',
  versions: [
    {
      displayName:
        'Quillmark 40 Well Aluminum Block with Eppendorf 24x2 mL Safe-Lock Snapcap, Generic 16x0.2 mL PCR Strip',
      displayCategory: 'aluminumBlock',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Quillmark', brandId: open(['QM-AB-24', 'QM-AB-16']) },
      format: 'irregular',
      quirks: ['gripperIncompatible'],
      dimensions: [127.75, 85.5, 49.22],
      grids: {
        leftStrip: { ...PCR_TUBES, names: 'A1:H1', x: 5 },
        tubes: {
          names: 'A3:D8',
          x: 15.13,
          y: 72,
          columnPitch: 19.5,
          rowPitch: 19.5,
          z: 6.26,
          depth: 42,
          diameter: 8.5,
          totalLiquidVolume: 2000,
        },
        rightStrip: { ...PCR_TUBES, names: 'A13:H13', x: 122.75 },
      },
      groups: [
        // The first column of tubes is in no group.
        { ...EPPENDORF_SNAPCAP_2_ML.group, wells: ['A4:D8'] },
        {
          wells: ['A1:H1', 'A13:H13'],
          displayName: 'Generic 2x8x0.2 mL PCR Strip',
          displayCategory: 'tubeRack',
          wellBottomShape: 'v',
          brand: { brand: 'generic', brandId: [], links: [] },
        },
      ],
    },
  ],
};

/**
 * The height includes the plate, whose wells start at 4 and are 14.81 deep: 18.81 in total.
 */
const BLOCK_WITH_BIO_RAD_PLATE: LabwareRecipe = {
  loadName: 'quillmark_96_aluminumblock_biorad_wellplate_200ul',
  versions: [
    {
      ...FILLED_BLOCK,
      displayName: 'Quillmark 96 Well Aluminum Block with Bio-Rad Well Plate 200 µL',
      dimensions: [127.76, 85.48, 18.81],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 4,
        depth: 14.81,
        diameter: 5.46,
        totalLiquidVolume: 200,
      }),
      groups: [
        {
          displayName: 'Bio-Rad 96 Well Plate 200 µL',
          displayCategory: 'wellPlate',
          wellBottomShape: 'v',
          brand: { brand: 'Bio-Rad', brandId: ['hsp9601'], links: linksTo('Bio-Rad') },
        },
      ],
    },
  ],
};

/**
 * The second version's height is 5.31 + 20.3 = 25.61. The empty third entry changes nothing but
 * holds a place, so removing it would shift the geometry from fourth to third. The sections run
 * from the rim down and must join: the first cone starts at the well's diameter 5.46 and depth
 * 20.3, and the second ends at diameter 2.33 and height 0.8. A sphere of radius 1.25 cut at 0.8
 * has that same width, 2 × √(2 × 1.25 × 0.8 - 0.8²) ≈ 2.33.
 */
const BLOCK_WITH_STRIPS: LabwareRecipe = {
  loadName: 'quillmark_96_aluminumblock_generic_pcr_strip_200ul',
  versions: [
    {
      ...FILLED_BLOCK,
      displayName: 'Quillmark 96 Well Aluminum Block with Generic PCR Strip 200 µL',
      quirks: undefined,
      // Too low for the tubes, which the next version puts right.
      dimensions: [127.75, 85.5, 19.5],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.25,
        z: 5.31,
        depth: 20.3,
        diameter: 5.46,
        totalLiquidVolume: 200,
      }),
      groups: [
        {
          displayName: 'Generic 12x8x0.2 mL PCR Strip',
          displayCategory: 'tubeRack',
          wellBottomShape: 'v',
          brand: { brand: 'generic', brandId: [], links: [] },
        },
      ],
    },
    { quirks: ['gripperIncompatible'], dimensions: [127.75, 85.5, 25.61] },
    {},
    {
      grid: { geometryDefinitionId: open('pcrWell') },
      innerLabwareGeometry: {
        pcrWell: [cone(5.46, 5.3, 20.3, 11.35), cone(5.3, 2.33, 11.35, 0.8), roundBottom(1.25, 0.8)],
      },
    },
  ],
};

/**
 * Same layout as the block with the Bio-Rad plate, but with this plate's own figures: 6.5 + 14.7 =
 * 21.2 high and 100 µL per well.
 */
const BLOCK_WITH_NEST_PLATE: LabwareRecipe = {
  loadName: 'quillmark_96_aluminumblock_nest_wellplate_100ul',
  versions: [
    {
      ...FILLED_BLOCK,
      displayName: 'Quillmark 96 Well Aluminum Block with NEST Well Plate 100 µL',
      dimensions: [127.75, 85.45, 21.2],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.23,
        z: 6.5,
        depth: 14.7,
        diameter: 5.34,
        totalLiquidVolume: 100,
      }),
      groups: [
        {
          displayName: 'NEST 96 Well Plate 100 µL',
          displayCategory: 'wellPlate',
          wellBottomShape: 'v',
          brand: { brand: 'NEST', brandId: ['402501'], links: linksTo('NEST') },
        },
      ],
    },
  ],
};

/**
 * The hollows hold no liquid, hence the volume of 0. They reach the upper side, as 6.16 + 12 =
 * 18.16.
 */
const BLOCK_FOR_PCR_PLATES: LabwareRecipe = {
  loadName: 'quillmark_96_well_aluminum_block',
  versions: [
    {
      ...PLAIN_BLOCK,
      displayName: 'Quillmark 96 Well Aluminum Block',
      dimensions: [127.76, 85.48, 18.16],
      // Hollows for the wells of a plate, as in the adapter for heater-shakers.
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 6.16,
        depth: 12,
        diameter: 5.64,
        totalLiquidVolume: 0,
      }),
      groups: [{ wellBottomShape: 'v' }],
      gripperOffsets: { default: { pickUpOffset: 0, dropOffset: 1 } },
    },
  ],
};

/**
 * Has no grid and so no wells. It is larger than the block above, and the corner offset of -3 in x
 * and y lets it overhang: in x it spans from -3 to 131.
 */
const FLAT_BOTTOM_PLATE: LabwareRecipe = {
  loadName: 'quillmark_aluminum_flat_bottom_plate',
  versions: [
    {
      ...PLAIN_BLOCK,
      displayName: 'Quillmark Aluminum Flat Bottom Plate',
      dimensions: [134, 92, 11.2],
      cornerOffsetFromSlot: [-3, -3, 0],
    },
  ],
};

/**
 * The two bare blocks come last, after the four filled ones.
 */
export const aluminumBlocks: LabwareRecipe[] = [
  BLOCK_WITH_TUBES_AND_STRIPS,
  BLOCK_WITH_BIO_RAD_PLATE,
  BLOCK_WITH_STRIPS,
  BLOCK_WITH_NEST_PLATE,
  BLOCK_FOR_PCR_PLATES,
  FLAT_BOTTOM_PLATE,
];
