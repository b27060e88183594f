/*
 * Holds the schema 1 recipes of well plates and flasks as plain data for expandLabware1. Plates
 * with 6 to 48 wells describe their grid in full, and the flasks are single round wells. Most of
 * the rest spread one of the two nominal grids for names and places and add a depth and a volume,
 * so a change to a nominal grid moves the wells of all plates built on it.
 */
import { open } from '#definitions/labware/recipes/values.ts';
import { NOMINAL_WELLS_OF_96, NOMINAL_WELLS_OF_384 } from './nominal-wells.ts';
import type { LabwareRecipe1 } from './recipe.ts';

/**
 * The nominal grid must be spread first, because later members win. The crystallization plate
 * relies on this: it replaces names, y and row pitch but keeps x 10.54 and diameter 3.1, and its
 * first row, at 72.69 + 1.55 = 74.24, is centred like that of the 96-well plates, 71.04 + 3.2. The
 * flasks differ in size but share a centre: 54.875 + 9 and 51.375 + 12.5 are both 63.875. The
 * format does not affect placement, so an irregular plate can use the nominal wells. Metadata is
 * passed on as written, including the order of its members.
 */
export const wellPlates: LabwareRecipe1[] = [
  {
    metadata: { name: '12-well-plate', format: 'irregular', displayCategory: 'well-plate' },
    grids: [
      {
        names: 'A1:C4',
        x: 13.69,
        y: 57.56,
        columnPitch: 26.01,
        rowPitch: 26.01,
        z: 0,
        depth: 17.53,
        diameter: 22.5,
        totalLiquidVolume: 6900,
      },
    ],
  },
  {
    metadata: { name: '24-well-plate', format: 'irregular', displayCategory: 'well-plate' },
    grids: [
      {
        names: 'A1:D6',
        x: 7,
        y: 63.57,
        columnPitch: 19.3,
        rowPitch: 19.3,
        z: 0,
        depth: 17.4,
        diameter: 16,
        totalLiquidVolume: 1900,
      },
    ],
  },
  {
    metadata: { name: '384-plate', format: '384-standard', displayCategory: 'well-plate' },
    grids: [{ ...NOMINAL_WELLS_OF_384, ...open({ depth: 9.35, totalLiquidVolume: 50 }) }],
  },
  {
    metadata: { name: '48-well-plate', format: 'irregular', displayCategory: 'well-plate' },
    grids: [
      {
        names: 'A1:F8',
        x: 12.535,
        y: 69.855,
        columnPitch: 13.08,
        rowPitch: 13.08,
        z: 0,
        depth: 17.4,
        diameter: 11.25,
        totalLiquidVolume: 950,
      },
    ],
  },
  {
    metadata: { name: '6-well-plate', format: 'irregular', displayCategory: 'well-plate' },
    grids: [
      {
        names: 'A1:B3',
        x: 13.51,
        y: 51.03,
        columnPitch: 39.12,
        rowPitch: 39.12,
        z: 0,
        depth: 17.4,
        diameter: 22.5,
        totalLiquidVolume: 16_800,
      },
    ],
  },
  {
    metadata: { name: '96-PCR-flat', format: '96-standard', deprecated: true },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 15, totalLiquidVolume: 200 }) }],
  },
  {
    metadata: { name: '96-PCR-tall', format: '96-standard', displayCategory: 'well-plate' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 15, totalLiquidVolume: 200 }) }],
  },
  {
    metadata: { name: '96-deep-well', format: '96-standard', displayCategory: 'well-plate' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 38, totalLiquidVolume: 1000 }) }],
  },
  {
    metadata: { name: '96-flat', format: '96-standard', displayCategory: 'well-plate' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 10.5, totalLiquidVolume: 330 }) }],
  },
  {
    metadata: { name: '96-well-plate-20mm', format: '96-standard', displayCategory: 'well-plate' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 20, totalLiquidVolume: 600 }) }],
  },
  {
    metadata: { name: 'MALDI-plate', format: '384-standard' },
    grids: [{ ...NOMINAL_WELLS_OF_384, ...open({ depth: 0.5, totalLiquidVolume: 1 }) }],
  },
  {
    metadata: { name: 'PCR-strip-tall', format: '96-standard', displayCategory: 'well-plate' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 20, totalLiquidVolume: 200 }) }],
  },
  {
    metadata: { name: 'T25-flask', format: 'irregular' },
    grids: [{ names: 'A1', x: 54.875, y: 33.75, z: 0, depth: 99, diameter: 18, totalLiquidVolume: 25_000 }],
  },
  {
    metadata: { name: 'T75-flask', format: 'irregular' },
    grids: [{ names: 'A1', x: 51.375, y: 30.25, z: 0, depth: 163, diameter: 25, totalLiquidVolume: 75_000 }],
  },
  {
    metadata: { displayCategory: 'well-plate', format: '96-standard', name: 'biorad-hardshell-96-PCR' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 14.81, totalLiquidVolume: 200 }) }],
  },
  {
    metadata: { name: 'e-gelgol', format: 'irregular' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 2, totalLiquidVolume: 50 }) }],
  },
  {
    metadata: { name: 'hampton-1ml-deep-block', format: 'irregular' },
    grids: [{ ...NOMINAL_WELLS_OF_96, ...open({ depth: 38, totalLiquidVolume: 1000 }) }],
  },
  {
    metadata: { name: 'rigaku-compact-crystallization-plate', format: 'irregular' },
    grids: [
      {
        ...NOMINAL_WELLS_OF_384,
        ...open({ names: 'A1:H24', y: 72.69, rowPitch: 9, depth: 2, totalLiquidVolume: 10 }),
      },
    ],
  },
];
