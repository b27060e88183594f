/*
 * Draws labware as SVG and hands each picture out as an image address. A table maps names to
 * functions that return shapes as text; the getter runs such a function on the first request, has
 * the shapes joined into an address and keeps that in a module-wide map for later requests. The
 * functions at the end hold layouts that several pictures share, and the table can call them
 * because function declarations are hoisted. Coordinates lie in a view box 250 wide and 170 high,
 * with y growing downwards.
 */
import {
  circle,
  guide,
  LIGHT,
  LIQUID,
  MEDIUM,
  mark,
  measure,
  path,
  rectangle,
  repeat,
  toImageAddress,
  WHITE,
} from './drawing.ts';

/** The floor on which labware stands in pictures from the side. */
const FLOOR = 140;

/**
 * The order within a list is the order of painting, so a later shape covers an earlier one: tubes
 * drawn before their rack seem to stand in it. Entries are functions, so nothing is drawn until it
 * is asked for.
 */
const PICTURES = {
  // --- Outer dimensions ---
  footprint: () => [
    rectangle(24, 14, 176, 112, LIGHT, 8),
    rectangle(32, 22, 160, 96, WHITE, 4),
    measure([24, 142], [200, 142], 'x'),
    measure([216, 14], [216, 126], 'y'),
  ],
  'height-plate-and-reservoir': () => [
    path(`M34 ${FLOOR}V112h8V72h136v40h8v28z`, LIGHT),
    path('M42 112h136'),
    measure([208, 72], [208, FLOOR], 'z'),
  ],
  'height-tip-rack': () => [
    repeat(12, index => path(`M${45 + index * 11.5} 46h7v34h-7z`, MEDIUM)),
    path(`M30 ${FLOOR}V72h160v68z`, LIGHT),
    measure([212, 46], [212, FLOOR], 'z'),
  ],
  'height-tube-rack': () => [
    repeat(5, index => rectangle(45 + index * 28, 32, 18, 44, WHITE, 3)),
    path(`M30 ${FLOOR}V62h160v78h-14V84H44v56z`, LIGHT),
    measure([212, 32], [212, FLOOR], 'z'),
  ],
  'height-tube-rack-irregular': () => [
    repeat(3, index => rectangle(42 + index * 20, 44, 14, 40, WHITE, 3)),
    repeat(2, index => rectangle(108 + index * 38, 22, 32, 60, WHITE, 3)),
    path(`M30 ${FLOOR}V62h160v78h-14V84H44v56z`, LIGHT),
    measure([212, 22], [212, FLOOR], 'z'),
  ],
  'height-alum-block-tubes': () => [
    repeat(6, index => rectangle(41 + index * 24, 62, 16, 40, WHITE, 3)),
    rectangle(30, 88, 160, FLOOR - 88, MEDIUM, 2),
    measure([212, 62], [212, FLOOR], 'z'),
  ],
  'height-alum-block-plate': () => [
    path('M34 98V74h152v24z', WHITE),
    rectangle(30, 94, 160, FLOOR - 94, MEDIUM, 2),
    measure([212, 74], [212, FLOOR], 'z'),
  ],

  // --- From the back left corner of the labware to the middle of the first well ---
  'offset-reservoir': () => [
    drawBackLeftCorner(),
    repeat(5, index => rectangle(66 + index * 34, 44, 26, 130, LIQUID, 3)),
    guide([79, 109], [79, 14]),
    guide([79, 109], [20, 109]),
    measure([40, 14], [79, 14], 'x'),
    measure([16, 26], [16, 109], 'y'),
  ],
  'offset-well-circular': () => drawOffset((x, y) => circle(x, y, 16, LIQUID)),
  'offset-well-rectangular': () => drawOffset((x, y) => rectangle(x - 16, y - 16, 32, 32, LIQUID, 2)),

  // --- Between the middles of neighbouring wells ---
  'spacing-reservoir': () => [
    rectangle(20, 30, 210, 120, LIGHT, 8),
    repeat(5, index => rectangle(32 + index * 38, 42, 32, 96, LIQUID, 3)),
    guide([86, 90], [86, 16]),
    guide([124, 90], [124, 16]),
    measure([86, 12], [124, 12], 'x'),
  ],
  'spacing-reservoir-multi-row': () => [
    rectangle(40, 30, 190, 130, LIGHT, 8),
    repeat(8, index => rectangle(50 + (index % 4) * 43, 40 + Math.floor(index / 4) * 58, 38, 52, LIQUID, 3)),
    guide([69, 66], [69, 16]),
    guide([112, 66], [112, 16]),
    measure([69, 12], [112, 12], 'x'),
    guide([69, 66], [16, 66]),
    guide([69, 124], [16, 124]),
    measure([16, 66], [16, 124], 'y'),
  ],
  'spacing-well-circular': () => drawSpacing((x, y) => circle(x, y, 18, LIQUID)),
  'spacing-well-rectangular': () => drawSpacing((x, y) => rectangle(x - 18, y - 18, 36, 36, LIQUID, 2)),

  // --- Wells cut open ---
  'depth-plate-flat': () => drawPlateSection('v70h36v-70'),
  'depth-plate-round': () => drawPlateSection('v52a18 18 0 0 0 36 0v-52'),
  'depth-plate-v': () => drawPlateSection('v48l18 22l18-22v-48'),
  'depth-reservoir-and-tubes-flat': () => drawTubeSection('v110h50v-110'),
  'depth-reservoir-and-tubes-round': () => drawTubeSection('v85a25 25 0 0 0 50 0v-85'),
  'depth-reservoir-and-tubes-v': () => drawTubeSection('v72l25 38l25-38v-72'),
  'length-tip-rack': () => [
    path('M100 20h36l-4 40l-10 88h-8l-10-88z', LIGHT),
    path('M97 20h42v10H97z', MEDIUM),
    measure([170, 20], [170, 148]),
  ],

  // --- Wells from above ---
  'shape-circular': () => [circle(125, 72, 50, LIQUID), measure([75, 142], [175, 142])],
  'shape-rectangular': () => [
    rectangle(65, 24, 100, 100, LIQUID, 4),
    measure([65, 142], [165, 142], 'x'),
    measure([186, 24], [186, 124], 'y'),
  ],

  // --- All wells ---
  'grid-rows-and-columns': () => [
    rectangle(34, 26, 204, 140, LIGHT, 8),
    repeat(24, index => circle(58 + (index % 6) * 31, 49 + Math.floor(index / 6) * 31, 12, LIQUID)),
    repeat(6, column => mark(58 + column * 31, 12, column + 1)),
    repeat(4, row => mark(18, 49 + row * 31, 'ABCD'.charAt(row))),
  ],
  'first-tube': () => drawFirstOfGrid({ rows: 3, columns: 5, spacing: 37, radius: 15 }),
  'first-tip': () => drawFirstOfGrid({ rows: 8, columns: 12, spacing: 15.5, radius: 4 }),
  'first-well': () => drawFirstOfGrid({ rows: 8, columns: 12, spacing: 15.5, radius: 6 }),

  // --- Labware on top of something ---
  'stacked-labware': () => [
    path('M34 104V78h8V44h136v34h8v26z', LIGHT),
    path(`M34 ${FLOOR}V114h8V80h136v34h8v26z`, LIGHT),
    measure([212, 44], [212, FLOOR], 'z'),
  ],
  'labware-on-adapter': () => [
    path('M34 104V78h8V44h136v34h8v26z', LIGHT),
    path(`M28 ${FLOOR}v-30h22V92h120v18h22v30z`, MEDIUM),
    measure([212, 44], [212, FLOOR], 'z'),
  ],

  // --- Choices, which have no measurements ---
  'rack-6-tubes': () =>
    drawRack(6, index => circle(65 + (index % 3) * 60, 55 + Math.floor(index / 3) * 60, 24)),
  'rack-15-tubes': () =>
    drawRack(15, index => circle(45 + (index % 5) * 40, 45 + Math.floor(index / 5) * 40, 15)),
  'rack-24-tubes': () =>
    drawRack(24, index => circle(45 + (index % 6) * 32, 37 + Math.floor(index / 6) * 32, 11)),
  'rack-10-tubes': () =>
    drawRack(10, index =>
      index < 6
        ? circle(45 + (index % 2) * 40, 45 + Math.floor(index / 2) * 40, 15)
        : circle(140 + (index % 2) * 56, 55 + Math.floor((index - 6) / 2) * 60, 24),
    ),
  'rack-custom': () => drawRack(0, () => ''),
  'block-96-wells': () => drawBlock(12, 12),
  'block-24-wells': () => drawBlock(6, 24),
  'block-flat': () => drawBlock(0, 0),
  'well-circular': () => [circle(125, 85, 70, LIQUID)],
  'well-rectangular': () => [rectangle(55, 15, 140, 140, LIQUID, 6)],
  'well-flat': () => drawWellSection('v130h90v-130'),
  'well-round': () => drawWellSection('v85a45 45 0 0 0 90 0v-85'),
  'well-v': () => drawWellSection('v70l45 60l45-60v-70'),
} satisfies Record<string, () => string[]>;

/**
 * Follows the table's keys, because satisfies checks the entries without widening the keys to
 * string. Adding an entry extends this type.
 */
export type LabwarePictureName = keyof typeof PICTURES;

/**
 * Filled on demand and never emptied; it can hold at most one address for each name.
 */
const addresses = new Map<LabwarePictureName, string>();

/** The address of a picture, for an image element. */
export function getLabwarePicture(name: LabwarePictureName): string {
  let address = addresses.get(name);
  if (address === undefined) {
    address = toImageAddress(PICTURES[name]());
    addresses.set(name, address);
  }
  return address;
}

/**
 * Object.keys is typed as string[], hence the cast. The names keep the order of the table.
 */
export const LABWARE_PICTURE_NAMES = Object.keys(PICTURES) as LabwarePictureName[];

function drawBackLeftCorner(): string {
  // The right and bottom edges lie at 260 and 180, outside the view box, so the labware looks cut
  // off there. The visible edges, x = 40 and y = 26, are where the offset arrows begin; move them
  // together.
  return path('M260 26H48a8 8 0 0 0-8 8V180H260Z', LIGHT);
}

function drawOffset(drawWell: (x: number, y: number) => string): string[] {
  // Twelve wells in rows of four, 44 apart from middle to middle. Index 5 is column 1 of row 1, at
  // 88 + 44 = 132 and 72 + 44 = 116. The first well sits at 88, 72, and the guides and arrows
  // repeat those numbers, so a change to the grid must be made there too. The callback gets the
  // middle of a well, not its corner.
  return [
    drawBackLeftCorner(),
    repeat(12, index => drawWell(88 + (index % 4) * 44, 72 + Math.floor(index / 4) * 44)),
    guide([88, 72], [88, 14]),
    guide([88, 72], [20, 72]),
    measure([40, 14], [88, 14], 'x'),
    measure([16, 26], [16, 72], 'y'),
  ];
}

function drawSpacing(drawWell: (x: number, y: number) => string): string[] {
  // The wells are 48 apart, which puts the right neighbour of the first at 72 + 48 = 120 and the
  // one below it at 60 + 48 = 108. The guides start from these middles, and the arrows span
  // exactly one step in each direction.
  return [
    repeat(12, index => drawWell(72 + (index % 4) * 48, 60 + Math.floor(index / 4) * 48)),
    guide([72, 60], [72, 16]),
    guide([120, 60], [120, 16]),
    measure([72, 12], [120, 12], 'x'),
    guide([72, 60], [16, 60]),
    guide([72, 108], [16, 108]),
    measure([16, 60], [16, 108], 'y'),
  ];
}

/** Three wells of a plate; the path leads down one side of a well, along its bottom and up again. */
function drawPlateSection(well: string): string[] {
  // The well text uses relative commands and must move 36 to the right and end at the height where
  // it began, or the wells after it shift. Its depth must be 70 to meet the arrow from 30 to 100:
  // the round one goes down 52 and then 18 for the arc, the pointed one 48 and then 22. The second
  // well spans 90 to 126, so the lower guide starts at its middle, 108.
  return [
    path(`M20 30h22${well}h12${well}h12${well}h22v110H20z`, LIGHT),
    guide([96, 30], [216, 30]),
    guide([108, 100], [216, 100]),
    measure([214, 30], [214, 100]),
  ];
}

function drawTubeSection(tube: string): string[] {
  // The same tube text is used twice: between two short rims as the wall, then alone from x = 90
  // as the liquid, which lands on it because 78 + 12 = 90. Each tube passed in is 50 wide and 110
  // deep, matching the arrow from 24 to 134; the round one reaches that with 85 + 25.
  return [path(`M78 24h12${tube}h12`), path(`M90 24${tube}`, LIQUID), measure([186, 24], [186, 134])];
}

/** A whole labware from above, with the way from its back left corner to the first well. */
function drawFirstOfGrid({
  rows,
  columns,
  spacing,
  radius,
}: {
  rows: number;
  columns: number;
  /**
   * From middle to middle, alike in both directions. It has to exceed twice the radius, or
   * neighbouring circles overlap.
   */
  spacing: number;
  radius: number;
}): string[] {
  // Centres the grid on 129, 92, the middle of the outline below. With 12 columns and 8 rows at
  // 15.5, the first well lands at 129 - 85.25 = 43.75 and 92 - 54.25 = 37.75.
  const [firstX, firstY] = [129 - ((columns - 1) * spacing) / 2, 92 - ((rows - 1) * spacing) / 2];
  return [
    rectangle(24, 24, 210, 136, LIGHT, 8),
    repeat(rows * columns, index =>
      circle(
        firstX + (index % columns) * spacing,
        firstY + Math.floor(index / columns) * spacing,
        radius,
        index === 0 ? LIQUID : WHITE,
      ),
    ),
    guide([firstX, firstY], [firstX, 12]),
    guide([firstX, firstY], [12, firstY]),
    measure([24, 12], [firstX, 12]),
    measure([12, 24], [12, firstY]),
  ];
}

function drawRack(tubes: number, drawTube: (index: number) => string): string[] {
  // With a count of zero the callback is never called and the bare rack remains, as the custom
  // rack needs it.
  return [rectangle(15, 10, 220, 150, LIGHT, 10), repeat(tubes, drawTube)];
}

/** An aluminium block cut open. */
function drawBlock(wells: number, width: number): string[] {
  return [
    rectangle(15, 50, 220, 90, MEDIUM, 4),
    repeat(wells, index => {
      // Splits the block's width of 220 into equal shares and centres a well in each. For 6 wells
      // of width 24, the first starts at 15 + 18.33 - 12 = 21.33. With no wells this does not run,
      // so there is no division by zero.
      const x = 15 + ((index + 0.5) * 220) / wells - width / 2;
      return path(`M${x} 50v40l${width / 2} 12l${width / 2}-12v-40`, WHITE);
    }),
  ];
}

function drawWellSection(well: string): string[] {
  // The outline with its rims stays unfilled, and the liquid is painted over it from x = 80, where
  // the left rim ends. The three well texts are 90 wide and 130 deep, for example 85 plus a radius
  // of 45 for the round one.
  return [path(`M60 20h20${well}h20`, 'none'), path(`M80 20${well}`, LIQUID)];
}
