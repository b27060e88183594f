// Makes labware out of its definition. Everything is skinned from one rounded rectangle to the next; a circle is a
// square whose corners are as round as can be. Millimetres: x to the right, y to the back, z up.
import { Euler, Matrix4, ShapeUtils, Vector2, Vector3 } from 'three';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';

/** Red, green, blue and the kind. */
type Material = [number, number, number, number];
type Point = [number, number, number];
type Place = [number, number];
/** Width, depth and the corners' radius. */
type Profile = [number, number, number];
/** A profile and its height. */
type Outline = [...Profile, number];

interface Hole {
  at: Place;
  /** From the mouth down. */
  inside: Outline[];
}

/** A round well has a diameter, others the two lengths. */
interface Well {
  x: number;
  y: number;
  z: number;
  depth: number;
  shape: string;
  diameter: number;
  xDimension: number;
  yDimension: number;
  totalLiquidVolume: number;
  geometryDefinitionId?: string;
}

/** What a section of a well's inside may tell. */
interface Section {
  shape: string;
  bottomHeight: number;
  bottomDiameter?: number;
  circleDiameter?: number;
  topXDimension?: number;
  topYDimension?: number;
  bottomXDimension?: number;
  bottomYDimension?: number;
  xCount?: number;
  yCount?: number;
}

export interface Definition extends Omit<LabwareDefinition2, 'wells' | 'innerLabwareGeometry'> {
  wells: Record<string, Well>;
  innerLabwareGeometry?: Record<string, { sections?: Section[] }>;
}

type Cap = 'screw' | 'snap' | 'snapOpen' | undefined;

/** Three corners each, one after another. */
export interface Part {
  /**
   * A triangle takes nine numbers here and nine in normal but twelve in material, since each
   * corner repeats all four. The three lists must grow together.
   */
  position: number[];
  normal: number[];
  material: number[];
}

/** A material is a colour and how it looks: below 1 see-through, so dense when seen from the front; or one of these. */
export const [PLASTIC, METAL, TABLE] = [1, 2, 3] as const;
const CLEAR: Material = [0.42, 0.53, 0.6, 0.09];
const NATURAL: Material = [0.8, 0.84, 0.87, 0.42];
/**
 * Keys are found by identity, so a copy of CLEAR with the same numbers would get no edge colour.
 * Opaque materials are not listed and keep their own.
 */
const EDGES = new Map<Material, Material>([
  [CLEAR, [0.34, 0.45, 0.52, 0.42]],
  [NATURAL, [0.55, 0.62, 0.67, 0.6]],
]); // see-through plastic is darker there
const WHITE: Material = [0.86, 0.865, 0.86, PLASTIC];
const BLACK: Material = [0.03, 0.032, 0.035, PLASTIC];
const GREY: Material = [0.25, 0.27, 0.3, PLASTIC];
const BLUE: Material = [0.06, 0.19, 0.4, PLASTIC];
const [DARK_PRINT, LIGHT_PRINT]: [Material, Material] = [
  [0.17, 0.22, 0.27, PLASTIC],
  [0.7, 0.72, 0.74, PLASTIC],
];
const ALUMINIUM: Material = [0.66, 0.68, 0.7, METAL];
/** The colour of a tip rack's tray tells the volume of its tips, in µL at most. */
const TRAYS: [number, Material][] = [
  [10, [0.4, 0.42, 0.46, PLASTIC]],
  [20, [0.5, 0.27, 0.1, PLASTIC]],
  [50, [0.1, 0.34, 0.26, PLASTIC]],
  [300, [0.6, 0.46, 0.14, PLASTIC]],
  [Infinity, BLUE],
];
/**
 * loop() cuts a radius down to half the shorter side, so one this large turns a square of up to
 * 198 mm into a circle.
 */
const ROUND = 99;
const UP: Point = [0, 0, 1];

/**
 * Collects triangles in two heaps, because the studio draws see-through ones with another
 * material, blended over the solid ones. Builders only add to them; put() alone changes what is
 * there.
 */
export class Mesh {
  solid: Part = { position: [], normal: [], material: [] };
  clear: Part = { position: [], normal: [], material: [] };

  triangle(material: Material, points: Point[], normals: Point[]): void {
    const part = material[3] < 1 ? this.clear : this.solid;
    part.position.push(...points.flat());
    part.normal.push(...normals.flat());
    part.material.push(...material, ...material, ...material);
  }

  /** Skins a stack of outlines [width, depth, corner radius, height]. */
  skin(material: Material, at: Place, outlines: Outline[], steps = 5): void {
    // Each neighbouring pair of outlines becomes a band of quads. Both loops have 4 * (steps + 1)
    // points, so point k of one belongs to point k of the other whatever their sizes.
    for (let i = 1; i < outlines.length; i++) {
      const [low, high] = [loop(outlines[i - 1], at, steps), loop(outlines[i], at, steps)];
      // Both ends of an edge get the same normal: shading runs smoothly around a corner but has a
      // crease where one band meets the next.
      const normals = low.map((point, k) => slope(point, high[k], angleOf(k, steps)));
      for (let k = 0; k < low.length; k++) {
        const next = (k + 1) % low.length;
        this.triangle(material, [low[k], low[next], high[next]], [normals[k], normals[next], normals[next]]);
        this.triangle(material, [low[k], high[next], high[k]], [normals[k], normals[next], normals[k]]);
      }
    }
  }

  /** A flat top with holes { at, inside }; inside holds their outlines from the mouth down. */
  top(material: Material, at: Place, outline: Outline, holes: Hole[] = [], steps = 5): void {
    const loops = [{ at, inside: [outline] }, ...holes].map(hole =>
      loop(hole.inside[0], hole.at, steps).map(([x, y]) => new Vector2(x, y)),
    );
    const triangles = ShapeUtils.triangulateShape(loops[0], loops.slice(1)); // takes points that are there twice out of the loops
    // Has to follow the triangulation: its indices count the points that are left in the loops,
    // and a list made before could be out of step.
    const points = loops.flat().map(({ x, y }): Point => [x, y, outline[3]]);
    for (const corners of triangles)
      this.triangle(
        material,
        corners.map(i => points[i]!),
        [UP, UP, UP],
      );
  }

  /** A slab with bevelled edges and holes. Nobody sees its bottom. */
  slab(
    material: Material,
    at: Place,
    [w, d, r]: Profile,
    low: number,
    high: number,
    holes: Hole[] = [],
    steps = 5,
  ): void {
    // Taking 1.4 off the width is 0.7 on either side, and the skin rises by the same 0.7, so the
    // bevel stands at 45 degrees.
    const inner: Outline = [w - 1.4, d - 1.4, r, high];
    this.skin(material, at, [[w, d, r, low], [w, d, r, high - 0.7], inner]);
    this.top(material, at, inner, holes, steps);
    for (const hole of holes) this.skin(material, hole.at, hole.inside, steps);
  }

  /** Moves what gets built: tilts it to the right, turns it to the left and shifts it. */
  put({ at, tilt = 0, turn = 0 }: { at: Point; tilt?: number; turn?: number }, build: () => void): void {
    // Remembers how long both heaps are, so that only the triangles added by build() are moved.
    const parts = [this.solid, this.clear].map(part => ({ part, start: part.position.length }));
    build();
    // The tilt about y comes first, then the turn about z, both around the origin, and the shift
    // last. build() must therefore draw its pivot at the origin.
    const matrix = new Matrix4().makeRotationFromEuler(new Euler(0, tilt, turn, 'ZYX')).setPosition(...at);
    const v = new Vector3();
    for (const { part, start } of parts)
      for (let i = start; i < part.position.length; i += 3) {
        v.fromArray(part.position, i).applyMatrix4(matrix).toArray(part.position, i);
        v.fromArray(part.normal, i).transformDirection(matrix).toArray(part.normal, i);
      }
  }

  /** Writes on a top, or on a front when upright, in the dots of a canvas. */
  write(material: Material, text: string, [x, y, z]: Point, size: number, upright = false): void {
    const pen = new OffscreenCanvas(200, 32).getContext('2d')!;
    Object.assign(pen, { font: '600 26px sans-serif', textAlign: 'center', textBaseline: 'middle' });
    pen.fillText(text, 100, 17);
    const { data } = pen.getImageData(0, 0, 200, 32);
    const corner = (column: number, row: number): Point => {
      // Twenty dots of the canvas measure size millimetres: at a size of 2.8 a dot is 0.14 mm
      // wide. Rows count downwards, hence 16 - row.
      const [right, up] = [((column - 100) * size) / 20, ((16 - row) * size) / 20];
      return upright ? [x + right, y, z + up] : [x + right, y + up, z];
    };
    for (let dot = 0; dot < 200 * 32; dot++) {
      // The fourth byte of a dot is its opacity. A dot at least half covered becomes a full square
      // of two triangles, others are left out.
      if (data[dot * 4 + 3] < 128) continue;
      const [column, row] = [dot % 200, Math.floor(dot / 200)];
      const [a, b, c, d] = [
        corner(column, row),
        corner(column + 1, row),
        corner(column + 1, row + 1),
        corner(column, row + 1),
      ];
      for (const points of [
        [a, b, c],
        [a, c, d],
      ])
        this.triangle(material, points, Array(3).fill(upright ? [0, -1, 0] : UP));
    }
  }
}

/**
 * A corner takes steps + 1 points from 0 to 90 degrees. With 5 steps k = 3 gives 54 degrees, k = 5
 * gives 90 and k = 6 gives 90 again as the start of the next corner; the straight side lies
 * between those two.
 */
const angleOf = (k: number, steps: number): number =>
  (Math.floor(k / (steps + 1)) + (k % (steps + 1)) / steps) * (Math.PI / 2);

function loop([width, depth, radius, z]: Outline, [x, y]: Place, steps: number): Point[] {
  // A width and depth of 0 leave a radius of 0 and put all points on one spot, which is how an
  // outline of zeros closes a floor.
  const r = Math.min(radius, width / 2, depth / 2);
  return Array.from({ length: 4 * (steps + 1) }, (_, k): Point => {
    const [right, back] = [
      [1, 1],
      [-1, 1],
      [-1, -1],
      [1, -1],
    ][Math.floor(k / (steps + 1))];
    const angle = angleOf(k, steps);
    return [
      x + right * (width / 2 - r) + r * Math.cos(angle),
      y + back * (depth / 2 - r) + r * Math.sin(angle),
      z,
    ];
  });
}

/** The normal of the skin between two points of neighbouring outlines. */
function slope(from: Point, to: Point, angle: number): Point {
  // Stands at right angles to the step between the outlines. For a wall listed from low to high dz
  // is positive and the normal points outwards; listed from the mouth down it points into the
  // hole.
  const [dx, dy, dz] = to.map((v, i) => v - from[i]!) as Point;
  const normal = new Vector3(
    Math.cos(angle) * dz,
    Math.sin(angle) * dz,
    -Math.sin(angle) * dy - Math.cos(angle) * dx,
  );
  // Two equal points have no slope to normalize, so they get UP.
  return normal.length() < 1e-6 ? UP : normal.normalize().toArray();
}

// What a definition says

const sizeOf = (well: Well, more = 0): Profile =>
  well.shape === 'circular'
    ? [well.diameter + more, well.diameter + more, ROUND]
    : [well.xDimension + more, well.yDimension + more, 1];
const topOf = (well: Well): number => well.z + well.depth;
const placeOf = (well: Well): Place => [well.x, well.y];
const bore = (at: Place, outline: Profile, high: number, low: number): Hole => ({
  at,
  inside: [
    [...outline, high],
    [...outline, low],
  ],
});
const boresOf = (wells: Well[], more: number, high: number, low: number): Hole[] =>
  wells.map(well => bore(placeOf(well), sizeOf(well, more), high, low));
const ring = (diameter: number, z: number): Outline => [diameter, diameter, ROUND, z];

function read({
  dimensions: { xDimension: w, yDimension: d, zDimension: h },
  wells,
  parameters,
  metadata,
}: Definition) {
  return {
    w,
    d,
    h,
    at: [w / 2, d / 2] as Place,
    wells: Object.values(wells),
    name: parameters.loadName,
    category: metadata.displayCategory,
  };
}

/** The inside of a well from its mouth down, and the many small pits in its floor, if it has any. */
function insideOf(definition: Definition, well: Well): { pits?: Section; inside: Outline[] } {
  // Starts with the mouth, and what add() appends has to lie lower, so the result can go straight
  // to skin(). The corner radius of the mouth is kept for the walls.
  const [width, depth, round] = sizeOf(well);
  const outlines: Outline[] = [[width, depth, round, topOf(well)]];
  const add = (w: number, d: number, height: number) => outlines.push([w, d, round, well.z + height]);
  const sections = definition.innerLabwareGeometry?.[well.geometryDefinitionId ?? '']?.sections;
  // A section that is there many times over is a grid of pits, not a stretch of the wall.
  const isPit = (section: Section) => (section.xCount ?? 1) * (section.yCount ?? 1) > 1;
  const shape = definition.groups[0]?.metadata.wellBottomShape;
  // Sections are taken in the order of the definition, which has to run from the mouth down.
  for (const s of sections?.filter(section => !isPit(section)) ?? []) {
    // never wider than above: measured walls have ripples
    const [w, d] = outlines.at(-1)!;
    // Without a bottom size of its own a spherical section ends at half the width above it,
    // another one at the same width: 6 mm become 3 or stay 6.
    const rest = s.shape === 'spherical' ? 0.5 : 1;
    add(
      Math.min(w, s.bottomDiameter ?? s.bottomXDimension ?? w * rest),
      Math.min(d, s.bottomDiameter ?? s.bottomYDimension ?? d * rest),
      s.bottomHeight,
    );
  }
  // Follows a quarter of a circle down towards the floor. A well 6 mm wide is still 6 wide at 3 mm
  // above the floor (a = 0) and 4.95 wide at 1.31 mm (a = 0.6).
  if (!sections && shape === 'u')
    for (let a = 0; a < 1.5; a += 0.3)
      add(width * Math.cos(a), depth * Math.cos(a), (width / 2) * (1 - Math.sin(a)));
  // The cone starts above the floor by 60% of the depth or by one width, whichever is less: 5.5 mm
  // up in a well 5.5 wide and 15 deep. The next step narrows it to 35% of the width.
  if (!sections && shape === 'v') add(width * 0.96, depth * 0.96, Math.min(well.depth * 0.6, width));
  if (!sections && shape !== 'u')
    add(width * (shape === 'v' ? 0.35 : 0.96), depth * (shape === 'v' ? 0.35 : 0.96), 0);
  const pits = sections?.find(isPit);
  // Pits close the floor themselves, so the wall stays open for them. Otherwise an outline of
  // zeros at the last height closes it.
  return { pits, inside: pits ? outlines : [...outlines, [0, 0, 0, outlines.at(-1)![3]]] };
}

// The kinds of labware

function materialOfPlate(
  { dimensions, metadata, parameters: { loadName, quirks = [] } }: Definition,
  well: Well,
): Material {
  // Comes first, as a black plate that is deep or has narrow wells would turn white below.
  if (/milliplex|black/.test(loadName)) return BLACK;
  const isForPcr = well.shape === 'circular' && well.diameter < 6;
  return isForPcr ||
    quirks.includes('filterPlate') ||
    metadata.displayCategory === 'reservoir' ||
    dimensions.zDimension > 22
    ? WHITE
    : CLEAR;
}

/** Plates and reservoirs: a foot, walls, a rim and a deck with wells. Below a plate may be an adapter. */
function buildPlate(mesh: Mesh, definition: Definition): void {
  const { w, d, h, at, wells, category } = read(definition);
  const material = materialOfPlate(definition, wells[0]);
  const isReservoir = category === 'reservoir';
  // Other categories get here from buildLabware() when their first group is a well plate. The
  // plate itself is then taken to begin 1 mm under the floor of its first well.
  const low = isReservoir || category === 'wellPlate' ? 0 : wells[0].z - 1;
  const shape = definition.groups[0]?.metadata.wellBottomShape;
  if (low)
    mesh.slab(ALUMINIUM, at, [113, 77, 3], -18, -8, shape === 'flat' ? [] : boresOf(wells, 0, -8, -18), 3); // drawn apart
  const showsWells = h - low > 22 && !isReservoir; // a deep plate has no walls of its own
  // A well has 4 * (steps + 1) points around it: 24 with 5 steps, 12 with 2. That halves the
  // triangles of the well walls in a plate of 384.
  const steps = wells.length > 100 ? 2 : 5;
  const foot = low + (showsWells ? h * 0.2 : Math.min((h - low) * 0.25, 5.5));
  // The deck lies 0.6 mm under the first well's mouth, so that wells end in a raised rim.
  const deck = topOf(wells[0]) - 0.6;
  const [x, y] = showsWells ? [w - 8, d - 4.6] : [w - 3, d - 3];
  const inset = (by: number, z: number): Outline => [x - by, y - by, 3, z];
  const walls: Outline[] = showsWells
    ? [[w - 20, d - 14, 3, h - 4.5], inset(0, h - 4.5)]
    : [inset(0, foot + 0.3)];
  if (isReservoir) walls.push(inset(1.4, h - 3.5), inset(-0.6, h - 3));
  // The foot runs into walls[0] and leaves no gap. Under a deep plate it closes inwards instead,
  // since the wells above it stand free.
  mesh.skin(material, at, [
    [w, d, 3, low],
    [w, d, 3, foot],
    [w - 0.6, d - 0.6, 3, foot + 0.3],
    showsWells ? [w - 22, d - 15, 3, foot + 1.5] : walls[0],
  ]);
  mesh.skin(material, at, [...walls, inset(0.4, h - 0.4)]);
  mesh.skin(EDGES.get(material) ?? material, at, [inset(0.4, h - 0.4), inset(1, h)]);
  mesh.skin(material, at, [inset(1, h), inset(2.8, h), inset(3.2, deck)]);
  // Added to a well's width for its raised rim. It is at most 60% of the gap between the first two
  // wells, which have to be neighbours in a column, so that rims stay apart: wells 3.6 mm wide and
  // 4.5 mm apart get 0.54.
  const lip =
    wells.length > 1 && !isReservoir
      ? Math.min(1, (Math.abs(wells[1].y - wells[0].y) - sizeOf(wells[0])[1]) * 0.6)
      : 0;
  mesh.top(material, at, inset(3.2, deck), boresOf(wells, lip, deck, deck), steps);
  for (const well of wells) {
    const { inside, pits } = insideOf(definition, well);
    // Goes up from the cut in the deck, over the rim and in to the mouth. Lip and steps have to
    // match those of the deck's holes, or cracks would show.
    mesh.skin(
      EDGES.get(material) ?? material,
      placeOf(well),
      [[...sizeOf(well, lip), deck], [...sizeOf(well, lip), topOf(well)], inside[0]],
      steps,
    );
    mesh.skin(material, placeOf(well), inside, steps);
    if (pits) buildPits(mesh, material, well, inside.at(-1)!, pits);
    if (showsWells)
      mesh.skin(
        material,
        placeOf(well),
        [
          [...sizeOf(well, 0.2), foot],
          [...sizeOf(well, 0.5), h - 4],
        ],
        3,
      );
  }
  // Lifted by 0.05 mm, as print in the very plane of the deck would compete with it for the same
  // depth.
  if (!isReservoir) label(mesh, definition, deck + 0.05, material === BLACK ? LIGHT_PRINT : DARK_PRINT);
}

function buildPits(
  mesh: Mesh,
  material: Material,
  well: Well,
  [width, depth, , floor]: Outline,
  { xCount = 1, yCount = 1, ...pit }: Section,
): void {
  const [px, py] = [width / xCount, depth / yCount];
  const mouth: Outline = [
    Math.min(px, pit.topXDimension ?? px),
    Math.min(py, pit.topYDimension ?? py),
    0.3,
    floor,
  ];
  const bottom: Outline = [
    pit.bottomXDimension ?? pit.circleDiameter ?? 0,
    pit.bottomYDimension ?? pit.circleDiameter ?? 0,
    0.3,
    well.z,
  ];
  for (let i = 0; i < xCount * yCount; i++) {
    // Columns run first, then rows, centred on the well: 4 columns lie at -1.5, -0.5, 0.5 and 1.5
    // times px from its middle.
    const at: Place = [
      well.x + ((i % xCount) - (xCount - 1) / 2) * px,
      well.y + (Math.floor(i / xCount) - (yCount - 1) / 2) * py,
    ];
    // Starts as the whole cell at floor height, so the cells together fill the floor between the
    // mouths, and closes at the well's bottom.
    mesh.skin(material, at, [[px, py, 0, floor], mouth, bottom, [0, 0, 0, well.z]], 1);
  }
}

/** Letters of the rows and numbers of the columns. */
function label(mesh: Mesh, { ordering, wells }: Definition, z: number, material: Material): void {
  // ordering lists columns, each from the back to the front, so ordering[0] holds one well of each
  // row.
  const first = wells[ordering[0][0]];
  const [width, depth] = sizeOf(first);
  // At most half the distance between rows, so that letters do not touch: rows 4.5 mm apart give
  // 2.25. It needs two wells in the first column.
  const size = Math.min(2.8, (first.y - wells[ordering[0][1]].y) * 0.5);
  for (const name of ordering[0])
    mesh.write(material, name.replace(/\d+/, ''), [first.x - width / 2 - 2.6, wells[name].y, z], size);
  for (const [name] of ordering)
    mesh.write(
      material,
      name.replace(/\D+/, ''),
      [wells[name].x, first.y + depth / 2 + 2, z],
      Math.min(size, 2.2),
    );
}

/** A tube around its inside. It's open, or has a screw cap or a snap cap, which may be open. */
function buildTube(mesh: Mesh, definition: Definition, well: Well, cap?: Cap): void {
  const { inside } = insideOf(definition, well);
  const [width, , , top] = inside[0];
  const collar = top - Math.min(3, well.depth * 0.06);
  // The inside without its mouth, turned round to run from the bottom up, 0.9 mm wider on each
  // side and 0.8 lower. The check of size keeps a closing 0 at 0, or the bottom would stay open.
  const outside = inside
    .slice(1)
    .reverse()
    .map(([size, , , z]) => ring(size && size + 1.8, z - 0.8));
  mesh.skin(NATURAL, placeOf(well), [
    ...outside,
    ring(width + 1.8, collar),
    ring(width + 3.4, collar),
    ring(width + 3.4, top),
    ...inside,
  ]);
  const r = width + 4.6;
  if (cap === 'screw')
    mesh.skin(
      BLUE,
      placeOf(well),
      [
        ring(width, top - r * 0.4),
        ring(r, top - r * 0.4),
        ring(r, top + 1.4),
        ring(r - 1.2, top + 2),
        ring(0, top + 2),
      ],
      8,
    );
  // The hinge left of the tube is the origin here, so that tilting swings the cap about it: 0
  // leaves it shut, -1.9 radians lift it by about 109 degrees, past upright.
  if (cap?.startsWith('snap'))
    mesh.put(
      { at: [well.x - width / 2 - 2.4, well.y, top + 0.2], tilt: cap === 'snapOpen' ? -1.9 : 0 },
      () => {
        mesh.skin(
          NATURAL,
          [width / 2 + 2.4, 0],
          [
            ring(0, -3),
            ring(width - 0.4, -3),
            ring(width, 0),
            ring(width + 3.4, 0),
            ring(width + 3.4, 1.4),
            ring(0, 1.4),
          ],
        );
        mesh.slab(NATURAL, [0, 0], [4, 4, 0.5], 0, 1);
      },
    );
}

/** Shelves between two end walls, full of open tubes. */
function buildTubeRack(mesh: Mesh, definition: Definition): void {
  const { w, d, h, at, wells } = read(definition);
  const top = Math.min(77, h - 3);
  mesh.slab(BLUE, at, [w, d, 3], 0, 5);
  for (const x of [3, w - 3]) mesh.slab(BLUE, [x, d / 2], [4, d - 4, 1], 5, top - 4);
  // A shelf higher than 60 mm gets a second one at half its height. The holes are 2.4 mm wider
  // than the wells: tubes, 1.8 wider, pass through, but not their collars with 3.4.
  for (const z of top > 60 ? [top, top / 2] : [top])
    mesh.slab(BLUE, at, [w - 2, d - 2, 3], z - 5, z, boresOf(wells, 2.4, z, z - 4));
  for (const well of wells) buildTube(mesh, definition, well);
}

function buildTip(mesh: Mesh, { parameters: { loadName, tipLength } }: Definition, well: Well): void {
  const [top, inner, outer] = [topOf(well), well.diameter, well.diameter + 1.3];
  const length = tipLength ?? well.depth;
  mesh.skin(
    NATURAL,
    placeOf(well),
    [
      ring(0.9, top - length),
      ring(outer * 0.55, top - length * 0.5),
      ring(outer * 0.86, top - 8),
      ring(outer * 0.86, top - 5),
      ring(outer, top - 4.6),
      ring(outer, top),
      ring(inner, top),
      ring(inner * 0.8, top - 9),
    ],
    3,
  );
  const hasFilter = /filter/.test(loadName);
  mesh.top(
    hasFilter ? WHITE : GREY,
    placeOf(well),
    ring(inner * 0.95, hasFilter ? top - 2.5 : top - 8),
    [],
    3,
  );
}

function buildTipRack(mesh: Mesh, definition: Definition): void {
  const { w, d, h, at, wells } = read(definition);
  const volume = wells[0].totalLiquidVolume;
  const top = h - 5;
  mesh.skin(GREY, at, [
    [w, d, 3, 0],
    [w, d, 3, 6],
    [w - 3, d - 3, 3, 6.6],
    [w - 5, d - 5, 4, top - 12],
    [w - 3, d - 3, 4, top - 11.6],
  ]);
  // The list runs from small to large and ends with Infinity, so large volumes have an answer too.
  // Tips of 200 µL pass 50 and get the colour for 300.
  mesh.slab(
    TRAYS.find(([most]) => volume <= most)![1],
    at,
    [w - 3, d - 3, 4],
    top - 11.6,
    top,
    boresOf(wells, 0.8, top, top - 2),
    3,
  );
  for (const well of wells) buildTip(mesh, definition, well);
  // The front wall lies 1.5 mm behind the edge and leans back, so 1.4 puts the print just before
  // it.
  mesh.write(LIGHT_PRINT, `${volume} µL`, [w / 2, 1.4, top / 2], 7, true);
}

/** Metal with wells drilled into it. Wells without depth are the tops of steps. */
function buildBlock(mesh: Mesh, definition: Definition): void {
  const { w, d, h, at, wells, name } = read(definition);
  // With steps the block is nothing but them, each a slab from the ground up to its height, and no
  // holes are drilled.
  const steps = wells.filter(well => well.depth === 0 && well.shape === 'rectangular');
  for (const step of steps) mesh.slab(ALUMINIUM, placeOf(step), sizeOf(step), 0, step.z);
  if (steps.length) return;
  const [top, more] = /24_aluminumblock/.test(name) ? [h - 3, 2] : [h, 0]; // tubes stick out and have walls
  const holes = wells
    .filter(well => well.depth > 0)
    .map(well => {
      // The well is moved until its mouth lies in the top of the block, where slab() cuts it out.
      const { inside } = insideOf(definition, { ...well, z: top - well.depth });
      return {
        at: placeOf(well),
        inside: inside.map(([a, b, r, z]): Outline => [a && a + more, b && b + more, r, z]),
      };
    });
  mesh.slab(ALUMINIUM, at, [w, d, 3], 0, top, holes);
}

function buildLid(mesh: Mesh, definition: Definition): void {
  const { w, d, h, at, name } = read(definition);
  const material = /black/.test(name) ? BLACK : /quillmark/.test(name) ? NATURAL : CLEAR;
  const [foot, wall, edge, rim, step, top] = (
    [
      [2.4, 0],
      [0, 0],
      [0.6, h - 1],
      [2, h],
      [7, h],
      [8, h - 0.9],
    ] as Place[]
  ).map(([inset, z]): Outline => [w - inset, d - inset, 3, z]) as [
    Outline,
    Outline,
    Outline,
    Outline,
    Outline,
    Outline,
  ];
  for (const part of [
    [foot, wall, edge],
    [rim, step],
  ])
    mesh.skin(material, at, part);
  // The two bevels between the faces above take the darker colour of edges, if the material has
  // one.
  for (const part of [
    [edge, rim],
    [step, top],
  ])
    mesh.skin(EDGES.get(material) ?? material, at, part);
  mesh.top(material, at, top);
}

/** Definitions of adapters tell little more than the size: the name and the height must do. */
function buildAdapter(mesh: Mesh, definition: Definition): void {
  const { h, wells, name } = read(definition);
  // The order counts: a spacer is told by its name whatever its height, and what is higher than 40
  // mm becomes a stand even if it lists wells.
  if (/spacer/.test(name)) buildFrame(mesh, definition, 0, 7, 0, h);
  else if (h > 40) buildStand(mesh, definition);
  else if (wells.length) buildBlock(mesh, definition);
  else buildFlatAdapter(mesh, definition);
}

/** As wide as the labware but for the inset. */
function buildFrame(
  mesh: Mesh,
  definition: Definition,
  inset: number,
  wall: number,
  low: number,
  high: number,
): void {
  const { w, d, at } = read(definition);
  // The inset counts for both sides together but the wall for each: 128 mm with an inset of 7 and
  // walls of 9 leave 121 outside and a hole of 103.
  const hole = bore(at, [w - inset - 2 * wall, d - inset - 2 * wall, 4], high, low);
  mesh.slab(GREY, at, [w - inset, d - inset, 5], low, high, [hole]);
}

/** A collar has walls, the others stand on posts. */
function buildStand(mesh: Mesh, definition: Definition): void {
  const { w, d, h, name } = read(definition);
  buildFrame(mesh, definition, 0, 14, 0, 8);
  if (/collar/.test(name)) {
    buildFrame(mesh, definition, 14, 9, 8, h);
    return;
  }
  for (const x of [12, w - 12]) for (const y of [10, d - 10]) mesh.slab(GREY, [x, y], [9, 9, 2], 8, h - 8);
  buildFrame(mesh, definition, 7, 9, h - 10, h);
}

/** One for deep plates has a pocket for every well, the others have screws. */
function buildFlatAdapter(mesh: Mesh, definition: Definition): void {
  const { w, d, h, at, name } = read(definition);
  if (/deep_well/.test(name)) {
    // Twelve columns and eight rows, centred: the first pocket lies 49.5 mm left of the middle and
    // 31.5 mm in front of it.
    const pockets = Array.from({ length: 96 }, (_, i) =>
      bore([w / 2 + ((i % 12) - 5.5) * 9, d / 2 + (Math.floor(i / 12) - 3.5) * 9], [8, 8, 2.5], h, h - 14),
    );
    mesh.slab(ALUMINIUM, at, [w, d, 3], 0, 5);
    mesh.slab(ALUMINIUM, at, [113, 77, 3], 5, h, pockets);
    return;
  }
  const screws = [10, w - 10].flatMap(x => [10, d - 10].map(y => bore([x, y], [4.5, 4.5, ROUND], h, h - 4)));
  mesh.slab(ALUMINIUM, at, [w, d, 3], 0, h - 2);
  mesh.slab(ALUMINIUM, at, [w - 9, d - 9, 3], h - 2, h, screws);
}

/** A bin with a lip all around, empty. */
function buildTrash(mesh: Mesh, definition: Definition): void {
  const { w, d, at, h } = read(definition);
  const [outer, inner]: [Place, Place] = [
    [w - 8, d - 8],
    [w - 12, d - 12],
  ];
  mesh.skin(GREY, at, [
    [w - 16, d - 16, 8, 0],
    [...outer, 8, h - 3],
    [w, d, 8, h - 3],
    [w, d, 8, h - 0.6],
  ]);
  mesh.top(
    GREY,
    at,
    [w, d, 8, h - 0.6],
    [
      {
        at,
        inside: [
          [...inner, 6, h - 0.6],
          [w - 20, d - 20, 6, 2],
          [0, 0, 0, 2],
        ],
      },
    ],
  );
  // Repeats the hole's outlines, because top() only cuts the mouth out and draws no walls.
  mesh.skin(GREY, at, [
    [...inner, 6, h - 0.6],
    [w - 20, d - 20, 6, 2],
    [0, 0, 0, 2],
  ]);
}

const KINDS: Partial<Record<string, (mesh: Mesh, definition: Definition) => void>> = {
  wellPlate: buildPlate,
  reservoir: buildPlate,
  tubeRack: buildTubeRack,
  tipRack: buildTipRack,
  aluminumBlock: buildBlock,
  lid: buildLid,
  adapter: buildAdapter,
  other: buildAdapter,
  trash: buildTrash,
};

/**
 * A first group of well plates wins over the category of the whole, so an adapter that comes with
 * a plate is drawn by buildPlate. A category that KINDS does not list draws nothing.
 */
const buildLabware = (mesh: Mesh, definition: Definition): void =>
  KINDS[
    definition.groups[0]?.metadata.displayCategory === 'wellPlate'
      ? 'wellPlate'
      : definition.metadata.displayCategory
  ]?.(mesh, definition);

/** One tube with each of two caps, for every size of tube in a rack. */
function buildTubes(mesh: Mesh, definition: Definition, caps: Cap[]): void {
  let x = 0;
  // The map keeps one well for each diameter, the last that has it, so tubes that differ only in
  // depth are drawn once.
  for (const well of new Map(Object.values(definition.wells).map(each => [each.diameter, each])).values())
    for (const cap of caps) {
      buildTube(mesh, definition, { ...well, x: x + well.diameter, y: 0, z: 0 }, cap);
      // The next tube moves right by what this one needs, 9 mm at least: a diameter of 10 takes
      // 19, with a cap 22.
      x += Math.max(9, well.diameter * 1.9 + (cap ? 3 : 0));
    }
}

function buildTips(mesh: Mesh, definition: Definition): void {
  const well = { ...definition.wells.A1!, x: 0, y: 0, z: 0 };
  // The tips lie on their sides, lifted by about half their width, each 2.6 diameters further
  // forward than the last.
  for (let i = 0; i < 3; i++)
    mesh.put(
      { at: [i * 5, i * -well.diameter * 2.6, well.diameter / 2 + 0.6], tilt: Math.PI / 2, turn: 0.5 },
      () => buildTip(mesh, definition, well),
    );
}

/** What a picture can show, and from where: degrees to the right of the front and above the table. */
export interface Show {
  turn: number;
  height: number;
  build: (mesh: Mesh, definition: Definition) => void;
}

export const SHOWS: Record<string, Show> = {
  whole: { turn: 24, height: 36, build: buildLabware },
  left: { turn: -24, height: 36, build: buildLabware },
  side: { turn: 16, height: 14, build: buildLabware },
  screw: {
    turn: 0,
    height: 16,
    build: (mesh, definition) => buildTubes(mesh, definition, ['screw', undefined]),
  },
  snap: {
    turn: 0,
    height: 16,
    build: (mesh, definition) => buildTubes(mesh, definition, ['snap', 'snapOpen']),
  },
  strip: {
    turn: 24,
    height: 24,
    build: (mesh, definition) => buildTubes(mesh, definition, Array(8).fill(undefined)),
  },
  tip: { turn: 0, height: 40, build: buildTips },
};
