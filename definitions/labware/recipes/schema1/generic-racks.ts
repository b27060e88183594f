/*
 * Holds the schema 1 recipes of tube and vial racks that expandLabware1 turns into definitions.
 * Each well is round and has a depth and a volume. Evenly spaced racks give one corner and two
 * pitches, and uneven ones list the x of each column or the y of each row. A rack whose tubes
 * differ in size or z is split into several grids with separate well names.
 */
import { open } from '#definitions/labware/recipes/values.ts';
import type { LabwareRecipe1 } from './recipe.ts';

/**
 * Leaves out names, place and z because the 15_50ml rack uses it in three grids: a grid has a
 * single z, and C2 stands at 0 while the other small tubes stand at 5.
 */
const TUBES_OF_15_ML = { depth: 76.81, diameter: 17, totalLiquidVolume: 15_000 };

/**
 * Rows count from the back, so y falls from row to row: in the first rack row D has y 112 - 3 * 40
 * = -8, which puts the centre of D1, with radius 8, on 0, 0. Where lists are used they must match
 * the names: A1:E16 needs 16 values of x and 5 of y. Its columns are 13.1 to 13.3 apart, so no
 * single pitch would reproduce them.
 */
export const genericRacks: LabwareRecipe1[] = [
  {
    metadata: { name: 'small_vial_rack_16x45', format: 'irregular' },
    grids: [
      {
        names: 'A1:D6',
        x: -8,
        y: 112,
        columnPitch: 20,
        rowPitch: 40,
        z: 0,
        depth: 45,
        diameter: 16,
        totalLiquidVolume: 10_000,
      },
    ],
  },
  {
    metadata: { name: 'tube-rack-.75ml', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:D6',
        x: 12,
        y: 69,
        columnPitch: 19.5,
        rowPitch: 19.5,
        z: 0,
        depth: 20,
        diameter: 6,
        totalLiquidVolume: 750,
      },
    ],
  },
  {
    metadata: { name: 'tube-rack-15_50ml', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      { ...TUBES_OF_15_ML, names: 'A1:C1', x: 17.1, y: [74.25, 42.75, 11.25], z: 5 },
      { ...TUBES_OF_15_ML, names: 'A2:B2', x: 39.8, y: [74.25, 42.75], z: 5 },
      // The shipped definition has this one lower than the others.
      { ...TUBES_OF_15_ML, names: 'C2', x: 39.8, y: 11.25, z: 0 },
      {
        names: 'A3:B4',
        x: [68.36, 104.2],
        y: [68.35, 22.99],
        z: 5,
        depth: 76.81,
        diameter: 30,
        totalLiquidVolume: 50_000,
      },
    ],
  },
  {
    metadata: { name: 'tube-rack-2ml-9x9', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:I9',
        x: -5,
        y: 113,
        columnPitch: 14.75,
        rowPitch: 14.75,
        z: 0,
        depth: 45,
        diameter: 10,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: { name: 'tube-rack-2ml', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:D6',
        x: 13,
        y: 68.5,
        columnPitch: 19.5,
        rowPitch: 19.5,
        z: 0,
        depth: 40,
        diameter: 6,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: { name: 'tube-rack-5ml-96', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      open({
        names: 'A1:H12',
        x: 0,
        y: 126,
        columnPitch: 18,
        rowPitch: 18,
        z: 0,
        depth: 55,
        diameter: 14,
        totalLiquidVolume: 5000,
      }),
    ],
  },
  {
    metadata: { name: 'tube-rack-80well', format: 'irregular', displayCategory: 'tube-rack' },
    grids: [
      {
        names: 'A1:E16',
        x: [
          -3, 10.2, 23.5, 36.7, 49.9, 63.2, 76.4, 89.6, 102.8, 116.1, 129.2, 142.5, 155.8, 169, 182.2, 195.4,
        ],
        y: [49.9, 36.7, 23.5, 10.2, -3],
        z: 0,
        depth: 35,
        diameter: 6,
        totalLiquidVolume: 2000,
      },
    ],
  },
  {
    metadata: { name: 'wheaton_vial_rack', format: 'irregular' },
    grids: [
      {
        names: 'A1:J5',
        x: 0,
        y: 315,
        columnPitch: 35,
        rowPitch: 35,
        z: 0,
        depth: 95,
        diameter: 18,
        totalLiquidVolume: 2000,
      },
    ],
  },
];
