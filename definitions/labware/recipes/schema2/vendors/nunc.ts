/*
 * Describes a 96-well and a 384-well plate, each with a single version that is complete from the
 * start. Both take their common fields from one base and model the well as a stack of straight
 * slices, listed from the rim to the floor.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { cone, GRID_OF_96, GRID_OF_384, open, squareShaft } from '#definitions/labware/recipes/values.ts';

/**
 * The empty lists and objects state outright that there are no quirks, roles or offsets; a recipe
 * adds its own by setting the field after the spread.
 */
const PLATE = {
  displayCategory: 'wellPlate',
  quirks: [],
  allowedRoles: [],
  stackingOffsetWithLabware: {},
  stackingOffsetWithModule: {},
  gripperOffsets: {},
} satisfies Partial<LabwareDescription>;

/**
 * Equal top and bottom diameters make each section a cylinder, so the width jumps at the joints
 * and may even grow on the way down, as from 7.92 to 8.72. Heights still have to join without
 * gaps. The seven cylinders hold about 466 µL together, a little over the stated 450.
 */
const PLATE_OF_96: LabwareRecipe = {
  loadName: 'nunc_96_wellplate_450ul',
  versions: [
    {
      ...PLATE,
      displayName: 'Nunc 96 Well Plate 450 µL',
      brand: { brand: 'nunc', brandId: ['249944'] },
      format: '96Standard',
      dimensions: [127.8, 85.7, 14.5],
      grid: open({
        ...GRID_OF_96,
        x: 14.4,
        y: 74.35,
        z: 3.3,
        depth: 11.2,
        diameter: 8.5,
        totalLiquidVolume: 450,
        geometryDefinitionId: 'conicalWell',
      }),
      groups: [{ wellBottomShape: 'v' }],
      innerLabwareGeometry: {
        conicalWell: [
          cone(8.5, 8.5, 11.2, 9.98),
          cone(7.52, 7.52, 9.98, 8.54),
          cone(7.92, 7.92, 8.54, 6.89),
          cone(8.72, 8.72, 6.89, 5.53),
          cone(7.58, 7.58, 5.53, 4.09),
          cone(7.88, 7.88, 4.09, 2.75),
          cone(4.3, 4.3, 2.75, 0),
        ],
      },
    },
  ],
};

/**
 * Here the slices are square, given as side, top and bottom height. The first top, 11.7, equals
 * the depth, and 2.7 + 11.7 gives the plate's height of 14.4.
 */
const PLATE_OF_384: LabwareRecipe = {
  loadName: 'nunc_384_wellplate_100ul',
  versions: [
    {
      ...PLATE,
      displayName: 'Nunc 384 Well Plate 100 µL',
      brand: { brand: 'nunc', brandId: ['142761'] },
      format: '384Standard',
      dimensions: [127.7, 85.2, 14.4],
      grid: open({
        ...GRID_OF_384,
        x: 12.1,
        y: 76.35,
        z: 2.7,
        depth: 11.7,
        xDimension: 3.7,
        yDimension: 3.7,
        totalLiquidVolume: 100,
        geometryDefinitionId: 'cuboidalWell',
      }),
      groups: [{ wellBottomShape: 'flat' }],
      innerLabwareGeometry: {
        cuboidalWell: [
          squareShaft(3.7, 11.7, 8.49),
          squareShaft(3.27, 8.49, 6.99),
          squareShaft(3.62, 6.99, 5.56),
          squareShaft(3.38, 5.56, 3.94),
          squareShaft(3.43, 3.94, 2.32),
          squareShaft(3.28, 2.32, 0),
        ],
      },
    },
  ],
};

export const nunc: LabwareRecipe[] = [PLATE_OF_96, PLATE_OF_384];
