/*
 * Describes one filter plate as data and exports it in a list, with heights that have to be kept
 * in step by hand.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The floor at 7 plus the depth 30 gives the height 37, and the grip at 32.5 is 4.5 below the top.
 * The default stacking offset is 0, and no manifold collar has an offset of its own.
 */
const FILTER_PLATE: LabwareRecipe = {
  loadName: 'lunanano_96_wellplate_1000ul_filter',
  versions: [
    {
      displayName: 'Luna Nanotech PuroSPIN 96 Well Plate 1000µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Luna Nanotech', brandId: ['USP-096F'], links: linksTo('Luna Nanotech') },
      format: '96Standard',
      quirks: ['filterPlate', 'noLabwarePositionCheck'],
      isDeckSlotCompatible: false,
      dimensions: [127.76, 85.48, 37],
      grid: open({
        ...GRID_OF_96,
        x: 14.38,
        y: 74.24,
        z: 7,
        depth: 30,
        diameter: 7.5,
        totalLiquidVolume: 1000,
      }),
      groups: [{ wellBottomShape: 'flat' }],
      gripForce: 15,
      gripHeightFromLabwareBottom: 32.5,
      stackingOffsetWithLabware: { default: 0 },
    },
  ],
};

export const lunaNanotech: LabwareRecipe[] = [FILTER_PLATE];
