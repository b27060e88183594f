/*
 * Describes five reservoirs and one 24-well plate as lists of versions, the first entry complete
 * and the later ones holding just what changes. The reservoirs start from a shared base, which is
 * spread first so that a recipe can override it. Well sizes appear twice, as the grid's outline
 * and as the top section of the inner shape, and several later versions exist to bring the two
 * into line. Volumes are in microlitres even where the display unit is mL.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, cone } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Spread this before a recipe's own fields: the eight-well reservoir relies on that order to
 * replace the quirks with an empty list. The nested arrays are shared between the recipes, not
 * copied, so changing one in place would change the others too. The satisfies clause checks the
 * fields without demanding a complete description.
 */
const RESERVOIR = {
  displayCategory: 'reservoir',
  displayVolumeUnits: 'mL',
  format: 'trough',
  quirks: ['centerMultichannelOnWells', 'touchTipDisabled'],
  groups: [{ wellBottomShape: 'v' }],
} satisfies Partial<LabwareDescription>;

/**
 * The single well is centred, at 127.76 / 2 = 63.88 and 85.48 / 2 = 42.74. Its depth grows from 25
 * to 26.85 in the third version, where the inner shape arrives, so that floor and depth reach the
 * top: 4.55 + 26.85 = 31.4. Below height 2 the floor splits into 12 by 8 tapering pits, the 96
 * subwells that the quirk in the last version refers to. That last list repeats the two earlier
 * quirks because it stands for the whole set.
 */
const RESERVOIR_195_ML: LabwareRecipe = {
  loadName: 'nest_1_reservoir_195ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'NEST 1 Well Reservoir 195 mL',
      brand: { brand: 'NEST', brandId: ['360103'], links: linksTo('NEST') },
      dimensions: [127.76, 85.48, 31.4],
      grid: {
        names: 'A1',
        x: 63.88,
        y: 42.74,
        z: 4.55,
        depth: 25,
        xDimension: 106.8,
        yDimension: 71.2,
        totalLiquidVolume: 195_000,
      },
    },
    { gripForce: 15, gripHeightFromLabwareBottom: 16.8 },
    {
      grid: { depth: 26.85, geometryDefinitionId: 'cuboidalWell' },
      // The upper section lies crosswise to the well, which the next version puts right.
      innerLabwareGeometry: {
        cuboidalWell: [
          box([71.3, 107.3], [70.6, 106.8], 26.85, 2),
          box([9, 9], [1.93, 1.93], 2, 0, { xCount: 12, yCount: 8 }),
        ],
      },
    },
    {
      grid: { xDimension: 107.3, yDimension: 71.3 },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([107.3, 71.3], [106.8, 70.6], 26.85, 2),
          box([9, 9], [1.93, 1.93], 2, 0, { xCount: 12, yCount: 8 }),
        ],
      },
    },
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled', 'offsetPipetteFor96GridSubwells'] },
  ],
};

/**
 * The floor here is a row of 12 long troughs instead of a field of pits, which is why the last
 * quirk speaks of 12 subwells and not 96. The third version repeats the whole section list to
 * change one number, the upper width from 71 to 71.1. The fourth then gives the grid the same
 * 107.76 by 71.1 opening, so these two places have to be edited together.
 */
const RESERVOIR_290_ML: LabwareRecipe = {
  loadName: 'nest_1_reservoir_290ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'NEST 1 Well Reservoir 290 mL',
      brand: { brand: 'NEST', brandId: ['360206', '360266'], links: linksTo('NEST') },
      dimensions: [127.76, 85.47, 44.4],
      grid: {
        names: 'A1',
        x: 63.88,
        y: 42.74,
        z: 4.85,
        depth: 39.55,
        xDimension: 106.8,
        yDimension: 71.2,
        totalLiquidVolume: 290_000,
      },
    },
    {
      grid: { geometryDefinitionId: 'cuboidalWell' },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([107.76, 71], [106.75, 70.75], 39.55, 2),
          box([7.75, 70.75], [3.127, 66.85], 2, 0, { xCount: 12 }),
        ],
      },
    },
    {
      innerLabwareGeometry: {
        cuboidalWell: [
          box([107.76, 71.1], [106.75, 70.75], 39.55, 2),
          box([7.75, 70.75], [3.127, 66.85], 2, 0, { xCount: 12 }),
        ],
      },
    },
    { grid: { xDimension: 107.76, yDimension: 71.1, y: 42.73 } },
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled', 'offsetPipetteFor12GridSubwells'] },
  ],
};

/**
 * One row of 12 wells at a pitch of 9 runs from 14.38 to 14.38 + 11 × 9 = 113.38, leaving 14.38 on
 * the right as well. The last version takes the opening of 8.35 by 71.25 from the top section and
 * moves y to 42.74, half of 85.48.
 */
const RESERVOIR_12_X_15_ML: LabwareRecipe = {
  loadName: 'nest_12_reservoir_15ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'NEST 12 Well Reservoir 15 mL',
      brand: { brand: 'NEST', brandId: ['360102'], links: linksTo('NEST') },
      dimensions: [127.76, 85.48, 31.4],
      grid: {
        names: 'A1:A12',
        x: 14.38,
        y: 42.78,
        columnPitch: 9,
        z: 4.55,
        depth: 26.85,
        xDimension: 8.2,
        yDimension: 71.2,
        totalLiquidVolume: 15_000,
      },
    },
    {
      grid: { geometryDefinitionId: 'cuboidalWell' },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([8.35, 71.25], [7.95, 70.53], 26.85, 2.05),
          box([7.95, 70.53], [1.87, 64.45], 2.05, 0),
        ],
      },
    },
    { grid: { xDimension: 8.35, yDimension: 71.25, y: 42.74 } },
  ],
};

/**
 * Complete from its first version, inner shape included, so the geometry id sits in the grid from
 * the start and must match the key cuboidalWell below it. The lower box narrows by 6 in both
 * directions, from 8 to 2 and from 71.2 to 65.2, over a height of 2.02.
 */
const RESERVOIR_12_X_22_ML: LabwareRecipe = {
  loadName: 'nest_12_reservoir_22ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'NEST 12 Well Reservoir 22 mL',
      brand: { brand: 'NEST', brandId: ['360262'] },
      dimensions: [127.76, 85.48, 44.4],
      grid: {
        names: 'A1:A12',
        x: 14.38,
        y: 42.74,
        columnPitch: 9,
        z: 4.85,
        depth: 39.55,
        xDimension: 8.2,
        yDimension: 71.2,
        totalLiquidVolume: 22_000,
        geometryDefinitionId: 'cuboidalWell',
      },
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 10.22 },
      innerLabwareGeometry: {
        cuboidalWell: [box([8.2, 71.2], [8, 71.2], 39.55, 2.02), box([8, 71.2], [2, 65.2], 2.02, 0)],
      },
    },
  ],
};

/** Its wells lie one behind the other, each as long as the reservoir is wide. */
const RESERVOIR_8_X_22_ML: LabwareRecipe = {
  loadName: 'nest_8_reservoir_22ml',
  versions: [
    {
      ...RESERVOIR,
      displayName: 'NEST 8 Well Reservoir 22 mL',
      brand: { brand: 'NEST', brandId: ['360111'] },
      quirks: [],
      dimensions: [127.76, 85.48, 31.4],
      grid: {
        names: 'A1:H1',
        x: 63.88,
        y: 74.24,
        rowPitch: 9,
        z: 4.55,
        depth: 26.85,
        xDimension: 107.5,
        yDimension: 8.2,
        totalLiquidVolume: 22_000,
        geometryDefinitionId: 'cuboidalWell',
      },
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 10.22 },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([107.5, 8.2], [107.5, 6.88], 26.85, 1.68),
          box([107.5, 6.88], [102.52, 1.9], 1.68, 0),
        ],
      },
    },
    // With these, eight channels miss its wells: they are centred as on a single long well. Quick transfer
    // keeps to version 1.
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled'] },
  ],
};

/**
 * Uses no shared base, since it is a well plate with four rows of six wells at a pitch of 18. The
 * inner shape turns from square to round on the way down: a square shaft to height 19.85, a
 * transition from a 16.7 square to a circle of the same width at 14.4, then two cones, the last
 * ending in a point. The transition is written out in full, and its heights have to match the box
 * above and the cone below.
 */
const PLATE_OF_24: LabwareRecipe = {
  loadName: 'nest_24_wellplate_10.4ml',
  versions: [
    {
      displayName: 'NEST 24 Well Plate 10.4mL',
      displayCategory: 'wellPlate',
      brand: { brand: 'NEST', brandId: ['504361'] },
      format: 'irregular',
      quirks: [],
      dimensions: [127.2, 84.9, 44],
      grid: {
        names: 'A1:D6',
        x: 18.6,
        y: 71.03,
        columnPitch: 18,
        rowPitch: 18,
        z: 3.15,
        depth: 40.85,
        xDimension: 17,
        yDimension: 17,
        totalLiquidVolume: 10_400,
        geometryDefinitionId: 'cuboidalWell',
      },
      groups: [{ wellBottomShape: 'v' }],
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter: 9.219999999999999 },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([17, 17], [16.7, 16.7], 40.85, 19.85),
          {
            shape: 'squaredcone',
            bottomCrossSection: 'circular',
            circleDiameter: 16.7,
            rectangleXDimension: 16.7,
            rectangleYDimension: 16.7,
            topHeight: 19.85,
            bottomHeight: 14.4,
            xCount: 1,
            yCount: 1,
          },
          cone(16.7, 13.9, 14.4, 3.77),
          cone(13.9, 0, 3.77, 0),
        ],
      },
    },
  ],
};

/**
 * Holds the 24-well plate as well, although its display category is wellPlate and not reservoir.
 */
export const nestReservoirs: LabwareRecipe[] = [
  RESERVOIR_195_ML,
  RESERVOIR_290_ML,
  RESERVOIR_12_X_15_ML,
  RESERVOIR_12_X_22_ML,
  RESERVOIR_8_X_22_ML,
  PLATE_OF_24,
];
