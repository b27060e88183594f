/*
 * Holds two schema 1 tip rack recipes, each a full grid of 8 rows and 12 columns without a liquid
 * volume.
 */
import type { LabwareRecipe1 } from './recipe.ts';

/**
 * The 10ul rack states a height of 64.89 apart from its depth of 39.2, while the 300ul rack gets
 * its height of 60 from its depth.
 */
export const makerTipRacks: LabwareRecipe1[] = [
  {
    metadata: {
      name: 'quillmark-tiprack-10ul',
      format: '96-standard',
      tipVolume: 10,
      displayCategory: 'tiprack',
      isTiprack: true,
      isValidSource: false,
    },
    grids: [
      {
        names: 'A1:H12',
        x: 12.59,
        y: 72.49,
        columnPitch: 9,
        rowPitch: 9,
        z: 0,
        depth: 39.2,
        height: 64.89,
        diameter: 3.5,
      },
    ],
  },
  {
    metadata: {
      name: 'quillmark-tiprack-300ul',
      format: '96-standard',
      tipVolume: 300,
      displayCategory: 'tiprack',
      isTiprack: true,
      isValidSource: false,
    },
    grids: [
      { names: 'A1:H12', x: 12.59, y: 72.49, columnPitch: 9, rowPitch: 9, z: 5, depth: 60, diameter: 3.5 },
    ],
  },
];
