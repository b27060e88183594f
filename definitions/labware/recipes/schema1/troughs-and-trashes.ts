/*
 * Holds the schema 1 recipes of trash containers, troughs and a single point, mostly rectangular
 * wells given by length and width.
 */
import type { LabwareRecipe1 } from './recipe.ts';

/**
 * Has no volume, so the definitions carry none; each trash adds its own depth.
 */
const FIXED_TRASH = { names: 'A1', x: 0, y: 0, z: 5, length: 160, width: 160 };

/**
 * A single row needs no row pitch. The last channel, A12, starts at x 10.84 + 11 * 9 = 109.84.
 */
const CHANNELS = {
  names: 'A1:A12',
  x: 10.84,
  y: 7.75,
  columnPitch: 9,
  z: 0,
  length: 70,
  width: 7,
  totalLiquidVolume: 22_000,
};

/**
 * The last entry has no depth, so its height becomes 0. Its length and width of 0 are kept, since
 * only a missing value falls back to the diameter.
 */
export const troughsAndTrashes: LabwareRecipe1[] = [
  {
    metadata: { name: 'fixed-trash', format: 'trough', isValidSource: false },
    grids: [{ ...FIXED_TRASH, depth: 58 }],
  },
  {
    metadata: { name: 'tall-fixed-trash', format: 'trough', isValidSource: false },
    grids: [{ ...FIXED_TRASH, depth: 80 }],
  },
  {
    metadata: { name: 'trash-box', format: 'trough', displayCategory: 'trash', isValidSource: false },
    grids: [{ names: 'A1', x: 18.875, y: -17.25, z: 0, depth: 40, length: 120, width: 90 }],
  },
  {
    metadata: { name: 'trough-12row-short', format: 'trough', displayCategory: 'trough' },
    grids: [{ ...CHANNELS, depth: 20 }],
  },
  {
    metadata: { name: 'trough-12row', format: 'trough', displayCategory: 'trough' },
    grids: [{ ...CHANNELS, depth: 40 }],
  },
  {
    metadata: { name: 'trough-1row-25ml', format: 'trough', displayCategory: 'trough' },
    grids: [{ names: 'A1', x: 37.75, y: 58.875, z: 0, depth: 26, diameter: 10, totalLiquidVolume: 25_000 }],
  },
  {
    metadata: { name: 'point', format: 'irregular' },
    grids: [{ names: 'A1', x: 0, y: 0, z: 0, length: 0, width: 0, totalLiquidVolume: 1 }],
  },
];
