/*
 * Works out the position of every nozzle and the outline of a pipette from a few measured points.
 * A recipe gives the offset of the first nozzle, two corners and the lowest detectable liquid
 * levels; expandGeometryRecipe derives the grid of rows and columns from the folder name and
 * spaces the nozzles by a fixed pitch. The list below holds these recipes by folder, generation
 * and version. Later versions name just the fields that they set, so the recipe passed to the
 * function must already have been completed from earlier versions.
 */
import { NOZZLE_PITCH, NOZZLE_ROWS } from './nozzle-layouts.ts';
import type { PipetteGeometry, PipettePosition, TipKey } from './types.ts';
import { AS_BEFORE, type PipetteFolder, type PipetteVersions } from './versions.ts';

/**
 * Has no z, because expandGeometryRecipe appends that of the nozzle offset.
 */
type Corner = [x: number, y: number];

/**
 * Describes one complete version. Entries further down the list may leave fields out, but the
 * required ones must be there by the time the recipe is expanded.
 */
export interface GeometryRecipe {
  /** The corners of the outline lie at its height. */
  nozzleOffset: PipettePosition;
  /**
   * Absolute like the nozzle offset, not relative to it. With an offset of [-8, -16] and corners
   * [-38.5, 0] and [11.5, -95], the nozzle lies 30.5 mm from the left edge and 16 mm from the
   * back.
   */
  backLeftCorner: Corner;
  /**
   * Right means larger x and front means smaller y, so in a real outline this corner has the
   * larger x and the smaller y.
   */
  frontRightCorner: Corner;
  /** Lowest liquid level that can be detected, in millimetres by tip. */
  minimumLiquidHeights: Partial<Record<TipKey, number>>;
  /** Folder of the placeholder model where it isn't the pipette's own. */
  modelFolder?: PipetteFolder;
}

/**
 * The folder decides the shape of the grid, so its prefix matters: "single_channel" gives one
 * nozzle, "ninety_six" gives all rows by 12 columns, and any other prefix gives all rows in one
 * column. `modelFolder` changes the path of the 3D model and nothing else.
 */
export function expandGeometryRecipe(recipe: GeometryRecipe, folder: PipetteFolder): PipetteGeometry {
  // This is the position of the first nozzle, from which the others are counted. Its z is used for
  // all nozzles and for both corners.
  const [x, y, z] = recipe.nozzleOffset;
  // A nozzle name is row plus column, so a single channel ends up with just "A1".
  const rows = folder.startsWith('single_channel') ? ['A'] : NOZZLE_ROWS;
  // The index starts at 0 and the names at 1, so 12 columns run from "1" to "12". They are strings
  // because they serve as keys and as parts of nozzle names.
  const columns = Array.from(
    { length: folder.startsWith('ninety_six') ? 12 : 1 },
    (_, index) => `${index + 1}`,
  );
  // Rows and columns group the same nozzles in two ways, so both must come from the same two
  // lists. In the nozzle map x grows with the column and y falls with the row: the first nozzle
  // sits exactly at the offset, and on 96 channels the last column lies 11 pitches further in x. A
  // liquid height of `{ t50: 1 }` becomes `{ t50: { minHeight: 1, minVolume: 0 } }`.
  return {
    $qmSharedSchema: '#/pipette/schemas/2/pipetteGeometrySchema.json',
    pathTo3D: `pipette/definitions/2/geometry/${recipe.modelFolder ?? folder}/placeholder.gltf`,
    nozzleOffset: recipe.nozzleOffset,
    pipetteBoundingBoxOffsets: {
      backLeftCorner: [...recipe.backLeftCorner, z],
      frontRightCorner: [...recipe.frontRightCorner, z],
    },
    orderedRows: rows.map(row => ({ key: row, orderedNozzles: columns.map(column => row + column) })),
    orderedColumns: columns.map(column => ({ key: column, orderedNozzles: rows.map(row => row + column) })),
    nozzleMap: Object.fromEntries(
      rows.flatMap((row, rowIndex) =>
        columns.map((column, columnIndex) => [
          row + column,
          [x + NOZZLE_PITCH * columnIndex, y - NOZZLE_PITCH * rowIndex, z],
        ]),
      ),
    ),
    lldSettings: Object.fromEntries(
      Object.entries(recipe.minimumLiquidHeights).map(([tip, minHeight]) => [
        tip,
        { minHeight, minVolume: 0 },
      ]),
    ),
  };
}

/**
 * The field is required, so a first version without detection states it with this empty object,
 * which expands to empty `lldSettings`. Many entries share the object, so it must not be changed
 * in place.
 */
const NO_DETECTION = {};

/**
 * A folder can occur more than once, as "single_channel/p1000" does for generations 1, 2 and 3, so
 * folder and generation together identify an entry. AS_BEFORE holds the place of a version without
 * changes; dropping one would shift those after it. The 96-channel entries have seven and five
 * versions, as many as in ninetySixChannelPipettes. Liquid heights are written out whole whenever
 * they change: the fifth version of the newest single-channel p1000 leaves out t20, which the
 * fourth had. All-zero corners give an outline without any area.
 */
export const pipetteGeometries: PipetteVersions<GeometryRecipe>[] = [
  {
    folder: 'eight_channel/p10',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 31.5, 0.8],
        backLeftCorner: [-16, 44.49],
        frontRightCorner: [16, -44.49],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel/p20',
    generation: 2,
    versions: [
      {
        nozzleOffset: [0, 31.5, 19.4],
        backLeftCorner: [-16, 43.15],
        frontRightCorner: [16, -43.15],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel/p50',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 31.5, 0.8],
        backLeftCorner: [-30.5, 47.5],
        frontRightCorner: [19.5, -47.5],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel/p50',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-8, -16, -259.15],
        backLeftCorner: [-38.5, 0],
        frontRightCorner: [11.5, -95],
        minimumLiquidHeights: { t50: 1 },
        modelFolder: 'eight_channel/p1000',
      },
      AS_BEFORE,
      AS_BEFORE,
      { minimumLiquidHeights: { t20: 1.5, t50: 1 } },
    ],
  },
  {
    folder: 'eight_channel/p300',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 31.5, 0.8],
        backLeftCorner: [-16, 44.49],
        frontRightCorner: [16, -44.49],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel/p300',
    generation: 2,
    versions: [
      {
        nozzleOffset: [0, 31.5, 35.52],
        backLeftCorner: [-16, 43.15],
        frontRightCorner: [16, -43.15],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel/p1000',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-8, -16, -259.15],
        backLeftCorner: [-38.5, 0],
        frontRightCorner: [11.5, -95],
        minimumLiquidHeights: NO_DETECTION,
        modelFolder: 'eight_channel/p50',
      },
      { minimumLiquidHeights: { t50: 1, t200: 1, t1000: 1.5 } },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'eight_channel_em/p1000',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-8, -16, -259.15],
        backLeftCorner: [-38.5, 0],
        frontRightCorner: [11.5, -95],
        minimumLiquidHeights: { t50: 1, t200: 1, t1000: 1.5 },
      },
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'ninety_six_channel/p200',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-36, -25.5, -259.15],
        backLeftCorner: [-67, -3.5],
        frontRightCorner: [94, -113],
        minimumLiquidHeights: { t50: 1.5, t200: 1.5 },
      },
      { backLeftCorner: [-67, 0], minimumLiquidHeights: { t20: 1.5, t50: 1.5, t200: 1.5 } },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'ninety_six_channel/p1000',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-36, -25.5, -259.15],
        backLeftCorner: [-67, -3.5],
        frontRightCorner: [94, -113],
        minimumLiquidHeights: NO_DETECTION,
      },
      { backLeftCorner: [-67, 0], minimumLiquidHeights: { t50: 1.5, t200: 1.5, t1000: 2 } },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p10',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 0, 12],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p20',
    generation: 2,
    versions: [
      {
        nozzleOffset: [0, 0, 10.45],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      { backLeftCorner: [-16, 22.25], frontRightCorner: [16, -22.25] },
    ],
  },
  {
    folder: 'single_channel/p50',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 0, 25],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p50',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-8, -22, -259.15],
        backLeftCorner: [-38, 0],
        frontRightCorner: [11.5, -64],
        minimumLiquidHeights: { t50: 1 },
      },
      AS_BEFORE,
      AS_BEFORE,
      { minimumLiquidHeights: { t20: 1.5, t50: 1 } },
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p300',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 0, 25],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p300',
    generation: 2,
    versions: [
      {
        nozzleOffset: [0, 0, 29.45],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      { backLeftCorner: [-16, 22.25], frontRightCorner: [16, -22.25] },
    ],
  },
  {
    folder: 'single_channel/p1000',
    generation: 1,
    versions: [
      {
        nozzleOffset: [0, 0, 45],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      AS_BEFORE,
      AS_BEFORE,
    ],
  },
  {
    folder: 'single_channel/p1000',
    generation: 2,
    versions: [
      {
        nozzleOffset: [0, 0, 50.14],
        backLeftCorner: [0, 0],
        frontRightCorner: [0, 0],
        minimumLiquidHeights: NO_DETECTION,
      },
      AS_BEFORE,
      { backLeftCorner: [-16, 22.25], frontRightCorner: [16, -22.25] },
    ],
  },
  {
    folder: 'single_channel/p1000',
    generation: 3,
    versions: [
      {
        nozzleOffset: [-8, -22, -259.15],
        backLeftCorner: [-38, 0],
        frontRightCorner: [11.5, -64],
        minimumLiquidHeights: { t50: 1, t200: 1, t1000: 1.5 },
      },
      AS_BEFORE,
      AS_BEFORE,
      { minimumLiquidHeights: { t20: 1, t50: 1, t200: 1, t1000: 1.5 } },
      { minimumLiquidHeights: { t50: 1, t200: 1, t1000: 1.5 } },
      AS_BEFORE,
    ],
  },
];
