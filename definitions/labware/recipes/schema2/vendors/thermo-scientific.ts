/*
 * Describes six 96-well plates in two families, each with its own base of common fields. Three
 * plates have one complete version and model the well as a stack of measured slices. The Nunc
 * plates use a tapering cone over a half sphere instead, and two of them gain that shape in a
 * second version. One of those shares its well position and shape with the filter plate through
 * constants, so a change there reaches both.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, open, roundBottom, squareShaft } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Serves the first three plates. It leaves out the bottom shape, which differs among them: flat, v
 * and u.
 */
const PLATE = {
  displayCategory: 'wellPlate',
  format: '96Standard',
  quirks: [],
  allowedRoles: [],
  stackingOffsetWithLabware: {},
  stackingOffsetWithModule: {},
  gripperOffsets: {},
} satisfies Partial<LabwareDescription>;

/**
 * The top slice widens downwards, from 6.6 at the rim to 6.82 at height 10.03; the other seven are
 * straight cylinders. The rim diameter matches the grid's 6.6, and the first top height matches
 * its depth of 10.8. Floor and depth reach the plate's top: 3.4 + 10.8 = 14.2.
 */
const ELISA_PLATE: LabwareRecipe = {
  loadName: 'thermofisher_nunc_maxisorp_lockwell_elisa',
  versions: [
    {
      ...PLATE,
      displayName: 'ThermoFisher Nunc MaxiSorp Lockwell ELISA',
      brand: { brand: 'Thermofisher', brandId: ['446469'] },
      dimensions: [127.7, 85.6, 14.2],
      grid: open({
        ...GRID_OF_96,
        x: 14.35,
        y: 74.3,
        z: 3.4,
        depth: 10.8,
        diameter: 6.6,
        totalLiquidVolume: 360,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'flat' }],
      stackingOffsetWithLabware: { quillmark_universal_flat_adapter_type_b: 3.3 },
      innerLabwareGeometry: {
        conicalWell: [
          cone(6.6, 6.82, 10.8, 10.03),
          cone(6.82, 6.82, 10.03, 9.64),
          cone(7.22, 7.22, 9.64, 8.15),
          cone(6.64, 6.64, 8.15, 6.75),
          cone(6.4, 6.4, 6.75, 5.23),
          cone(6.48, 6.48, 5.23, 3.75),
          cone(6.3, 6.3, 3.75, 2.19),
          cone(6.82, 6.82, 2.19, 0),
        ],
      },
    },
  ],
};

/**
 * Twelve cylinders cover the depth of 27 without a gap, each starting at the height where the one
 * before ends. When changing a joint, edit both neighbours. Filled to the rim they hold about 907
 * µL, more than the stated 800, so the stated volume can't be derived from the shape.
 */
const PLATE_800_UL: LabwareRecipe = {
  loadName: 'thermoscientific_96_wellplate_800ul',
  versions: [
    {
      ...PLATE,
      displayName: 'Thermo Fisher Scientific 96 Well Plate 800 µL',
      brand: { brand: 'Thermo Fisher Scientific', brandId: ['AB-0859'] },
      dimensions: [127.76, 85.48, 31],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 4,
        depth: 27,
        diameter: 7,
        totalLiquidVolume: 800,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'v' }],
      innerLabwareGeometry: {
        conicalWell: [
          cone(7, 7, 27, 22.43),
          cone(7.56, 7.56, 22.43, 20.28),
          cone(6.42, 6.42, 20.28, 18.21),
          cone(6.48, 6.48, 18.21, 16.16),
          cone(7.06, 7.06, 16.16, 14.24),
          cone(6.56, 6.56, 14.24, 12.29),
          cone(6.76, 6.76, 12.29, 10.45),
          cone(6.66, 6.66, 10.45, 8.56),
          cone(6.82, 6.82, 8.56, 6.75),
          cone(6.34, 6.34, 6.75, 4.67),
          cone(6.58, 6.58, 4.67, 2.74),
          cone(3.74, 3.74, 2.74, 0),
        ],
      },
    },
  ],
};

/**
 * The volume stays in microlitres, 1200, while the display unit turns it into 1.2 mL. The wells
 * are square, so the grid has x and y dimensions in place of a diameter, and the slices are square
 * shafts whose first side, 8.4, equals both.
 */
const ABGENE_PLATE: LabwareRecipe = {
  loadName: 'thermoscientific_abgene_96_wellplate_1.2ml',
  versions: [
    {
      ...PLATE,
      displayName: 'Thermo Scientific ABgene 96 Well Plate 1.2mL',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Thermo Scientific', brandId: ['AB0564'] },
      dimensions: [127.76, 85.48, 24],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 3,
        depth: 21,
        xDimension: 8.4,
        yDimension: 8.4,
        totalLiquidVolume: 1200,
        geometryDefinitionId: 'cuboidalWell',
      }),
      groups: [{ wellBottomShape: 'u' }],
      innerLabwareGeometry: {
        cuboidalWell: [
          squareShaft(8.4, 21, 17.06),
          squareShaft(8.31, 17.06, 15.6),
          squareShaft(8.72, 15.6, 14.27),
          squareShaft(8.28, 14.27, 12.79),
          squareShaft(7.95, 12.79, 11.19),
          squareShaft(8.28, 11.19, 9.71),
          squareShaft(8.27, 9.71, 8.23),
          squareShaft(8.16, 8.23, 6.71),
          squareShaft(8.07, 6.71, 5.39),
          squareShaft(7.75, 5.39, 3.95),
          squareShaft(8.09, 3.95, 2.63),
          squareShaft(5.15, 2.63, 0),
        ],
      },
    },
  ],
};

/**
 * Base for the three Nunc plates. Unlike the one above it includes the round bottom shape, and it
 * leaves out the empty offsets and roles.
 */
const NUNC_PLATE = {
  displayCategory: 'wellPlate',
  format: '96Standard',
  quirks: [],
  groups: [{ wellBottomShape: 'u' }],
} satisfies Partial<LabwareDescription>;

/**
 * Leaves out the liquid volume, because the two plates that spread it differ there: 1000 for the
 * filter plate and 1300 for the other. With both, 2.5 + 29.1 gives the height of 31.6.
 */
const WELLS_1300_UL = { ...GRID_OF_96, x: 14.4, y: 74.27, z: 2.5, depth: 29.1, diameter: 8.4 };

/**
 * The sphere's radius of 3.6 is half the cone's lower diameter of 7.2, and its height is also 3.6,
 * so the bottom is an exact half sphere that meets the cone without a step. Together they hold
 * about 1221 + 98 = 1319 µL. Both recipes refer to this same array.
 */
const SHAPE_1300_UL = [cone(8.4, 7.2, 29.1, 3.6), roundBottom(3.6, 3.6)];

/**
 * Its quirks come after the spread and so replace the base's empty list. The gripper fields and
 * the inner shape are part of the first version here.
 */
const NUNC_FILTER_PLATE: LabwareRecipe = {
  loadName: 'thermoscientificnunc_96_wellplate_1000ul_filter',
  versions: [
    {
      ...NUNC_PLATE,
      displayName: 'Thermo Scientific Nunc 96 Well Plate 1000 µL Filter',
      brand: { brand: 'Thermo Scientific', brandId: ['278011'], links: linksTo('Thermo Scientific') },
      quirks: ['filterPlate', 'noLabwarePositionCheck'],
      isDeckSlotCompatible: false,
      dimensions: [127.76, 85.47, 31.6],
      grid: open({ ...WELLS_1300_UL, totalLiquidVolume: 1000, geometryDefinitionId: 'conicalWell' }),
      gripForce: 15,
      gripHeightFromLabwareBottom: 27.1,
      stackingOffsetWithLabware: { default: 0 },
      innerLabwareGeometry: { conicalWell: SHAPE_1300_UL },
    },
  ],
};

/**
 * The first version has no inner shape; the second adds the id and the sections together, since
 * the id is just a name that needs an entry to point to. The last version's offset is keyed by the
 * plate's own load name, for stacking on its own kind.
 */
const NUNC_PLATE_1300_UL: LabwareRecipe = {
  loadName: 'thermoscientificnunc_96_wellplate_1300ul',
  versions: [
    {
      ...NUNC_PLATE,
      displayName: 'Thermo Scientific Nunc 96 Well Plate 1300 µL',
      brand: {
        brand: 'Thermo Scientific',
        brandId: ['260251', '260252'],
        links: linksTo('Thermo Scientific'),
      },
      isMagneticModuleCompatible: true,
      magneticModuleEngageHeight: 5.5,
      dimensions: [127.76, 85.47, 31.6],
      grid: { ...WELLS_1300_UL, totalLiquidVolume: 1300 },
    },
    {
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: { conicalWell: SHAPE_1300_UL },
    },
    { stackingOffsetWithLabware: { thermoscientificnunc_96_wellplate_1300ul: 1.35 } },
  ],
};

/**
 * Has the same half-sphere bottom as the 1300 µL plate under a longer cone, from 41.5 down to 3.6.
 * The sections are written out here, so changing the shared shape doesn't affect this plate.
 */
const NUNC_PLATE_2000_UL: LabwareRecipe = {
  loadName: 'thermoscientificnunc_96_wellplate_2000ul',
  versions: [
    {
      ...NUNC_PLATE,
      displayName: 'Thermo Scientific Nunc 96 Well Plate 2000 µL',
      brand: {
        brand: 'Thermo Scientific',
        brandId: ['278743', '278752'],
        links: linksTo('Thermo Scientific'),
      },
      isMagneticModuleCompatible: true,
      magneticModuleEngageHeight: 6,
      dimensions: [127.8, 85.5, 43.6],
      grid: {
        ...GRID_OF_96,
        x: 14.3,
        y: 74.2,
        z: 2.1,
        depth: 41.5,
        diameter: 8.5,
        totalLiquidVolume: 2000,
      },
    },
    {
      grid: { geometryDefinitionId: open('conicalWell') },
      innerLabwareGeometry: { conicalWell: [cone(8.5, 7.2, 41.5, 3.6), roundBottom(3.6, 3.6)] },
    },
    { stackingOffsetWithLabware: { thermoscientificnunc_96_wellplate_2000ul: 1.55 } },
  ],
};

/**
 * The two base objects and the shared well constants stay private; the recipes built from them are
 * what leaves the module.
 */
export const thermoScientific: LabwareRecipe[] = [
  ELISA_PLATE,
  PLATE_800_UL,
  ABGENE_PLATE,
  NUNC_FILTER_PLATE,
  NUNC_PLATE_1300_UL,
  NUNC_PLATE_2000_UL,
];
