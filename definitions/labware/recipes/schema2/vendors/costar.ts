/*
 * Describes a deep 96-well plate as plain data, with no logic of its own. The recipe ties a load
 * name to a list of versions, and the exported array hands it on to whatever gathers the vendors.
 * The grid and the well geometry are separate parts joined by a shared key.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open, squareShaft } from '#definitions/labware/recipes/values.ts';

/**
 * Heights must agree with one another: z 1.4 plus depth 42.42 gives the plate height 43.82, and
 * the top section of the geometry starts at that same 42.42. Sections run downwards, measured from
 * the well bottom, and each begins where the one above ends, so changing one boundary means
 * changing two numbers. The volume is in microlitres, though the display unit is mL.
 */
const DEEP_PLATE: LabwareRecipe = {
  loadName: 'costar_96_wellplate_2.2ml',
  versions: [
    {
      displayName: 'Costar 96 Well Plate 2.2 mL',
      displayCategory: 'wellPlate',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Costar', brandId: ['3960'] },
      format: '96Standard',
      quirks: [],
      dimensions: [127.76, 85.47, 43.82],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 1.4,
        depth: 42.42,
        xDimension: 8.15,
        yDimension: 8.15,
        totalLiquidVolume: 2200,
        geometryDefinitionId: 'cuboidalWell',
      }),
      groups: [{ wellBottomShape: 'v' }],
      allowedRoles: [],
      stackingOffsetWithLabware: {},
      stackingOffsetWithModule: {},
      gripperOffsets: {},
      innerLabwareGeometry: {
        cuboidalWell: [
          squareShaft(8.15, 42.42, 34.06),
          squareShaft(7.98, 34.06, 32.16),
          squareShaft(8.17, 32.16, 30.35),
          squareShaft(7.93, 30.35, 28.43),
          squareShaft(8.01, 28.43, 26.55),
          squareShaft(7.82, 26.55, 24.57),
          squareShaft(7.5, 24.57, 22.42),
          squareShaft(7.99, 22.42, 20.52),
          squareShaft(8.01, 20.52, 18.63),
          squareShaft(7.77, 18.63, 16.63),
          squareShaft(7.3, 16.63, 14.6),
          squareShaft(8.07, 14.6, 12.68),
          squareShaft(7.55, 12.68, 10.49),
          squareShaft(7.77, 10.49, 8.69),
          squareShaft(7.68, 8.69, 6.85),
          squareShaft(7.66, 6.85, 5),
          squareShaft(8.28, 5, 2.87),
          squareShaft(3.73, 2.87, 0),
        ],
      },
    },
  ],
};

export const costar: LabwareRecipe[] = [DEEP_PLATE];
