/*
 * Describes one single-well reservoir in five versions. After the full first entry, the later ones
 * bring in an inner shape, refine it, bring the outer grid into line with it and add a quirk.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { box } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * Well z and depth must add up to the height of 44.04, so the third version moves both: 4.82 +
 * 39.22 becomes 4.81 + 39.23. The fourth takes the well size from the top of the inner shape,
 * 107.5 by 71.25, and centres y on the new width: 85.47 / 2 ≈ 42.74. Below 2 the floor divides
 * into eight troughs along y.
 */
const RESERVOIR_290_ML: LabwareRecipe = {
  loadName: 'agilent_1_reservoir_290ml',
  versions: [
    {
      displayName: 'Agilent 1 Well Reservoir 290 mL',
      displayCategory: 'reservoir',
      displayVolumeUnits: 'mL',
      brand: { brand: 'Agilent', brandId: ['201252-100'], links: linksTo('Agilent') },
      format: 'trough',
      quirks: ['centerMultichannelOnWells', 'touchTipDisabled'],
      dimensions: [127.76, 85.57, 44.04],
      grid: {
        names: 'A1',
        x: 63.88,
        y: 42.785,
        z: 4.82,
        depth: 39.22,
        xDimension: 108,
        yDimension: 72,
        totalLiquidVolume: 290_000,
      },
      groups: [{ wellBottomShape: 'v' }],
    },
    {
      grid: { geometryDefinitionId: 'cuboidalWell' },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([107.5, 71.25], [106.79, 71], 39.23, 2),
          box([106.79, 8], [101.25, 1.66], 2, 0, { yCount: 8 }),
        ],
      },
    },
    {
      grid: { depth: 39.23, z: 4.81 },
      innerLabwareGeometry: {
        cuboidalWell: [
          box([107.5, 71.25], [106.785, 71], 39.23, 2),
          box([106.785, 8], [100.75, 1.66], 2, 0, { yCount: 8 }),
        ],
      },
    },
    { dimensions: [127.76, 85.47, 44.04], grid: { y: 42.74, xDimension: 107.5, yDimension: 71.25 } },
    { quirks: ['centerMultichannelOnWells', 'touchTipDisabled', 'offsetPipetteFor96GridSubwells'] },
  ],
};

export const agilent: LabwareRecipe[] = [RESERVOIR_290_ML];
