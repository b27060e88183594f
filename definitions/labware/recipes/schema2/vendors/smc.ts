/*
 * Describes one 384-well read plate in two versions, the second adding the inner shape of its
 * wells.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box, GRID_OF_384, open } from '#definitions/labware/recipes/values.ts';

/**
 * The geometry id has to match the key rectangularWell. Its one box spans the full depth of 12.71,
 * narrowing from 3.6 to 3.17, and 2 + 12.71 gives the height of 14.71.
 */
const READ_PLATE: LabwareRecipe = {
  loadName: 'smc_384_read_plate',
  versions: [
    {
      displayName: 'SMC 384 Well Commercial Read Plate',
      displayCategory: 'wellPlate',
      brand: { brand: 'smc', brandId: [] },
      format: '384Standard',
      quirks: [],
      dimensions: [127.76, 85.48, 14.71],
      grid: open({
        ...GRID_OF_384,
        x: 12.13,
        y: 76.49,
        z: 2,
        depth: 12.71,
        xDimension: 3.6,
        yDimension: 3.6,
        totalLiquidVolume: 140,
      }),
      groups: [{ wellBottomShape: 'flat' }],
    },
    {
      grid: { geometryDefinitionId: open('rectangularWell') },
      innerLabwareGeometry: { rectangularWell: [box([3.6, 3.6], [3.17, 3.17], 12.71, 0)] },
    },
  ],
};

export const smc: LabwareRecipe[] = [READ_PLATE];
