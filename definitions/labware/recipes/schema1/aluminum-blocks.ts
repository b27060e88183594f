/*
 * Holds the schema 1 recipes of the aluminum blocks as plain data for expandLabware1. Three blocks
 * spell out their own grid, while the two of format 96-standard take their places from
 * NOMINAL_WELLS_OF_96 and add only depth and volume.
 */
import { open } from '#definitions/labware/recipes/values.ts';
import { NOMINAL_WELLS_OF_96 } from './nominal-wells.ts';
import type { LabwareRecipe1 } from './recipe.ts';

/**
 * x and y are corners, so the centre lies one radius further on. In the first block row H has y
 * 59.8 - 7 * 9 = -3.2, and with a radius of 3.2 the centre of H1 falls on 0, 0. A new diameter
 * therefore needs new x and y to keep the centres.
 */
export const aluminumBlocks: LabwareRecipe1[] = [
  {
    metadata: { name: 'alum-block-pcr-strips', format: 'irregular' },
    grids: [
      {
        names: 'A1:H2',
        x: -3.2,
        y: 59.8,
        columnPitch: 117,
        rowPitch: 9,
        z: 0,
        depth: 19.5,
        diameter: 6.4,
        totalLiquidVolume: 280,
      },
    ],
  },
  {
    metadata: {
      name: 'quillmark-aluminum-block-2ml-eppendorf',
      format: 'irregular',
      displayCategory: 'tube-rack',
    },
    grids: [
      {
        names: 'A1:D6',
        x: 16.25,
        y: 64.1,
        columnPitch: 17.25,
        rowPitch: 17.25,
        z: 5.5,
        depth: 38.5,
        diameter: 9,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: {
      name: 'quillmark-aluminum-block-2ml-screwcap',
      format: 'irregular',
      displayCategory: 'tube-rack',
    },
    grids: [
      {
        names: 'A1:D6',
        x: 16.25,
        y: 64.1,
        columnPitch: 17.25,
        rowPitch: 17.25,
        z: 6.5,
        depth: 42,
        diameter: 9,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: {
      name: 'quillmark-aluminum-block-96-PCR-plate',
      format: '96-standard',
      displayCategory: 'well-plate',
    },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 14.81, totalLiquidVolume: 200 }) }],
  },
  {
    metadata: {
      name: 'quillmark-aluminum-block-PCR-strips-200ul',
      format: '96-standard',
      displayCategory: 'well-plate',
    },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 20, totalLiquidVolume: 200 }) }],
  },
];
