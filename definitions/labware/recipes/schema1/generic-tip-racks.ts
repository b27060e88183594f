/*
 * Holds the schema 1 recipes of tip racks, built as round wells with a depth but no liquid volume,
 * so expandLabware1 leaves that member out. One rack has staggered columns and gets its grids from
 * staggeredTips; the others are single regular grids.
 */
import type { LabwareRecipe1, LegacyGrid } from './recipe.ts';

/**
 * The racks with 4 rows start at y 35.04, which is 71.04 - 4 * 9, so their row A stands where row
 * E of tiprack-1000ul does. The corners 11.14 with diameter 6.4 and 12.59 with 3.5 share the
 * centre 14.34.
 */
export const genericTipRacks: LabwareRecipe1[] = [
  {
    metadata: { name: 'tiprack-1000ul-H', format: '96-standard', deprecated: true },
    grids: [
      { names: 'A1:D12', x: 11.14, y: 35.04, columnPitch: 9, rowPitch: 9, z: 0, depth: 85, diameter: 6.4 },
    ],
  },
  {
    metadata: {
      name: 'tiprack-1000ul-chem',
      format: 'irregular',
      tipVolume: 1000,
      displayCategory: 'tiprack',
      isTiprack: true,
      isValidSource: false,
    },
    grids: staggeredTips(),
  },
  {
    metadata: {
      name: 'tiprack-1000ul',
      format: '96-standard',
      tipVolume: 1000,
      displayCategory: 'tiprack',
      isTiprack: true,
      isValidSource: false,
    },
    grids: [
      { names: 'A1:H12', x: 11.14, y: 71.04, columnPitch: 9, rowPitch: 9, z: 0, depth: 85, diameter: 6.4 },
    ],
  },
  {
    metadata: { name: 'tiprack-10ul-H', format: '96-standard', deprecated: true },
    grids: [
      { names: 'A1:D12', x: 11.14, y: 35.04, columnPitch: 9, rowPitch: 9, z: 0, depth: 60, diameter: 6.4 },
    ],
  },
  {
    metadata: {
      name: 'tiprack-10ul',
      format: '96-standard',
      tipVolume: 10,
      displayCategory: 'tiprack',
      isTiprack: true,
      isValidSource: false,
    },
    grids: [
      { names: 'A1:H12', x: 12.59, y: 72.49, columnPitch: 9, rowPitch: 9, z: 0, depth: 60, diameter: 3.5 },
    ],
  },
  {
    metadata: {
      name: 'tiprack-200ul',
      format: '96-standard',
      tipVolume: 200,
      displayCategory: 'tiprack',
      isTiprack: true,
      isValidSource: false,
    },
    grids: [
      { names: 'A1:H12', x: 12.59, y: 72.49, columnPitch: 9, rowPitch: 9, z: 0, depth: 60, diameter: 3.5 },
    ],
  },
];

/** Every second column stands half a row nearer to the front. */
function staggeredTips(): LegacyGrid[] {
  // A grid has one set of rows for all its columns, so each column becomes a grid of its own.
  // Index 0 gives A1:E1 at x -5 and y 79.6, index 1 gives A2:E2 at x 0.75 and y 70.2, which is
  // 18.8 / 2 lower.
  return Array.from({ length: 20 }, (_, index) => ({
    names: `A${index + 1}:E${index + 1}`,
    x: -5 + index * 5.75,
    y: index % 2 === 0 ? 79.6 : 70.2,
    rowPitch: 18.8,
    z: 0,
    depth: 85,
    diameter: 10,
  }));
}
