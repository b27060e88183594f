/*
 * Describes one C18 filter plate as data and exports it in a list. Its heights depend on one
 * another and are all written out by hand.
 */
import type { LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96 } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The well floor at 7.19 plus the depth 30.81 gives the height 38, and the grip is 4.5 below that,
 * at 33.5. The default stacking offset, 22.81, is not z here; the two collars add 2 to it.
 */
const FILTER_PLATE: LabwareRecipe = {
  loadName: 'empore_96_wellplate_1200ul_c18_filter',
  versions: [
    {
      displayName: 'Empore C18-SD 96 Well Plate 1200 µL',
      displayCategory: 'wellPlate',
      brand: { brand: 'Empore', brandId: ['6015SD', '70-2007-3982-2'], links: linksTo('Empore') },
      format: '96Standard',
      quirks: ['filterPlate', 'noLabwarePositionCheck'],
      isDeckSlotCompatible: false,
      dimensions: [127.2, 85.09, 38],
      grid: { ...GRID_OF_96, x: 14.1, y: 73.99, z: 7.19, depth: 30.81, diameter: 7, totalLiquidVolume: 1200 },
      groups: [{ wellBottomShape: 'flat' }],
      gripForce: 15,
      gripHeightFromLabwareBottom: 33.5,
      stackingOffsetWithLabware: {
        quillmark_vacuum_manifold_collar_short: 24.81,
        quillmark_vacuum_manifold_collar_tall: 24.81,
        default: 22.81,
      },
    },
  ],
};

export const empore: LabwareRecipe[] = [FILTER_PLATE];
