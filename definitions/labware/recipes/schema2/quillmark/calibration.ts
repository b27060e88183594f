/*
 * Describes calibration labware: adapters for three modules, each with a square pocket and a small
 * mark, and a block with a low and a high half that comes in two mirrored arrangements. The
 * adapters get their two wells from one helper, and the blocks build theirs from two face
 * constants plus a height. The wells are targets rather than vessels, so their liquid volume is 0.
 */
import type { LabwareDescription, LabwareRecipe, Triple } from '#definitions/labware/recipes/recipe.ts';

/**
 * One flat-bottomed group, without a list of wells, serves pocket and mark alike.
 */
const ADAPTER = {
  displayCategory: 'other',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark', brandId: [] },
  format: 'irregular',
  quirks: [],
  groups: [{ wellBottomShape: 'flat' }],
} satisfies Partial<LabwareDescription>;

/** A square pocket, and a mark on the surface behind it and to its right. */
function pocketAndMark(pocket: Triple, mark: Triple): LabwareDescription['grids'] {
  // The pocket is given by its center and its floor. In the heater-shaker adapter 55.5 and 37.5
  // are half of 111 and 75.
  const [x, y, z] = pocket;
  // In the three uses below the mark lies 13 to the right of the pocket's center and 13 behind it,
  // as 55.5 becomes 68.5. Nothing here checks this.
  const [xOfMark, yOfMark, zOfMark] = mark;
  // The mark has depth 0, so its z is the surface itself. It must equal the pocket's z plus 4.75
  // and the adapter's height: 9.1 + 4.75 = 13.85.
  return {
    pocket: { names: 'A1', x, y, z, depth: 4.75, xDimension: 20, yDimension: 20, totalLiquidVolume: 0 },
    mark: { names: 'B1', x: xOfMark, y: yOfMark, z: zOfMark, depth: 0, diameter: 1, totalLiquidVolume: 0 },
  };
}

/**
 * The height is that of the tall side, whichever side that is.
 */
const BLOCK = {
  displayCategory: 'aluminumBlock',
  displayVolumeUnits: 'mL',
  brand: { brand: 'Quillmark', brandId: [], links: [] },
  format: 'irregular',
  dimensions: [127.75, 85.5, 62.5],
} satisfies Partial<LabwareDescription>;

/** One half of the block's upper side. */
const FACE = { y: 42.75, depth: 0, xDimension: 63.88, yDimension: 85.5, totalLiquidVolume: 0 };
/**
 * Centered on the left half: 31.94 is half of 63.88.
 */
const LEFT_FACE = { ...FACE, names: 'A1', x: 31.94 };
/**
 * Centered on the right half, at 127.75 - 31.94 = 95.81.
 */
const RIGHT_FACE = { ...FACE, names: 'A2', x: 95.81 };
/**
 * Used as z of a face with depth 0, so it is the height of the surface.
 */
const HEIGHT_OF_SHORT_SIDE = 33;
/**
 * Must stay equal to the height in the block's dimensions.
 */
const HEIGHT_OF_TALL_SIDE = 62.5;

/**
 * In both blocks A1 is the left face and A2 the right. Turning the block therefore swaps the z
 * values and the group names together; swapping only one would label the low face as tall.
 */
export const calibration: LabwareRecipe[] = [
  {
    loadName: 'quillmark_calibration_adapter_heatershaker_module',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark Calibration Adapter - Heater-shaker Module',
        dimensions: [111, 75, 13.85],
        cornerOffsetFromSlot: [8.5, 5.5, 0],
        grids: pocketAndMark([55.5, 37.5, 9.1], [68.5, 50.5, 13.85]),
      },
    ],
  },
  {
    loadName: 'quillmark_calibration_adapter_temperature_module',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark Calibration Adapter - Temperature Module',
        dimensions: [127.75, 85.5, 15],
        cornerOffsetFromSlot: [0.13, 0.25, 0],
        grids: pocketAndMark([64, 43, 10.25], [77, 56, 15]),
      },
    ],
  },
  {
    loadName: 'quillmark_calibration_adapter_thermocycler_module',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark Calibration Adapter - Thermocycler Module',
        dimensions: [116.25, 80.5, 26.4],
        cornerOffsetFromSlot: [5.875, 2.75, 0],
        grids: pocketAndMark([92.88, 40.25, 21.65], [105.88, 53.25, 26.4]),
        stackingOffsetWithModule: { thermocyclerModuleV2: 11 },
      },
    ],
  },
  {
    loadName: 'quillmark_calibrationblock_short_side_left',
    versions: [
      {
        ...BLOCK,
        displayName: 'Quillmark Calibration Block - Short Side: Left',
        grids: {
          left: { ...LEFT_FACE, z: HEIGHT_OF_SHORT_SIDE },
          right: { ...RIGHT_FACE, z: HEIGHT_OF_TALL_SIDE },
        },
        groups: [
          { wells: ['A1'], displayName: 'Quillmark Calibration Block - Short Side', wellBottomShape: 'flat' },
          { wells: ['A2'], displayName: 'Quillmark Calibration Block - Tall Side', wellBottomShape: 'flat' },
        ],
      },
    ],
  },
  {
    loadName: 'quillmark_calibrationblock_short_side_right',
    versions: [
      {
        ...BLOCK,
        displayName: 'Quillmark Calibration Block - Short Side: Right',
        grids: {
          left: { ...LEFT_FACE, z: HEIGHT_OF_TALL_SIDE },
          right: { ...RIGHT_FACE, z: HEIGHT_OF_SHORT_SIDE },
        },
        groups: [
          { wells: ['A1'], displayName: 'Quillmark Calibration Block - Tall Side', wellBottomShape: 'flat' },
          { wells: ['A2'], displayName: 'Quillmark Calibration Block - Short Side', wellBottomShape: 'flat' },
        ],
      },
    ],
  },
];
