/*
 * Describes the fixed trashes as labware with the single well A1. Two of them share a container
 * without depth, and the third spells out a grid of its own. Grid volumes are in microliters
 * although the display unit is mL, so 1100 mL is written 1_100_000.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';

const SHARED = {
  displayCategory: 'trash',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark' },
  format: 'trash',
  quirks: ['fixedTrash', 'centerMultichannelOnWells', 'touchTipDisabled'],
} satisfies Partial<LabwareDescription>;

/** The containers to stand in the fixed trash's place; tips are dropped at their upper edge. */
const CONTAINER = { names: 'A1', x: 82.84, y: 80, depth: 0, xDimension: 107.11, yDimension: 165.67 };

/**
 * With a container depth of 0, z has to repeat the overall height, 82 or 58, and the two must
 * change together. The 3200 mL trash instead starts at z 0 with its full height of 40 as depth,
 * and its well is centred: 246.5 / 2 = 123.25 and 91.5 / 2 = 45.75.
 */
export const trashes: LabwareRecipe[] = [
  {
    loadName: 'quillmark_1_trash_1100ml_fixed',
    versions: [
      {
        ...SHARED,
        displayName: 'Quillmark Fixed Trash',
        dimensions: [172.86, 165.86, 82],
        grid: { ...CONTAINER, z: 82, totalLiquidVolume: 1_100_000 },
      },
    ],
  },
  {
    loadName: 'quillmark_1_trash_3200ml_fixed',
    versions: [
      {
        ...SHARED,
        displayName: 'Quillmark Fixed Trash',
        dimensions: [246.5, 91.5, 40],
        cornerOffsetFromSlot: [-17, -2.75, 0],
        grid: {
          names: 'A1',
          x: 123.25,
          y: 45.75,
          z: 0,
          depth: 40,
          xDimension: 225,
          yDimension: 78,
          totalLiquidVolume: 3_200_000,
        },
      },
    ],
  },
  {
    loadName: 'quillmark_1_trash_850ml_fixed',
    versions: [
      {
        ...SHARED,
        displayName: 'Quillmark Short Fixed Trash',
        dimensions: [172.86, 165.86, 58],
        grid: { ...CONTAINER, z: 58, totalLiquidVolume: 850_000 },
      },
    ],
  },
];
