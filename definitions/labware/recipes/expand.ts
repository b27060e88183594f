/*
 * Builds complete labware definitions of schema 2 and schema 3 from the shorter recipes. For
 * schema 2, describeVersion first folds the changes up to the wanted version into one description;
 * a schema 3 recipe already is its own description. Both then go through expandCommon, which fills
 * in defaults, turns offsets into points and has expandWells work out the wells, their ordering
 * and their groups. No state is kept between calls, but members such as brand, quirks and features
 * are passed on by reference, so changing them in a definition changes the recipe too.
 */
import type { Point } from '#definitions/geometry/point.ts';
import type {
  GripperOffsets,
  LabwareDefinition2,
  LabwareDefinition3,
  LabwareDimensions,
  LabwareWell,
  LabwareWellGroup,
} from '#definitions/labware/types.ts';
import { QUILLMARK_LABWARE_NAMESPACE } from '#definitions/labware/uri.ts';
import type {
  Changes,
  CommonDescription,
  LabwareDescription,
  LabwareRecipe,
  LabwareRecipe3,
  Offset,
  Triple,
  WellGrid,
  WellGroup,
} from './recipe.ts';
import { orderWells, placeWells, wellNamesOfBlock } from './well-grid.ts';

/** The definition of one version, counted from 1. */
export function expandLabware(recipe: LabwareRecipe, version: number): LabwareDefinition2 {
  const description = describeVersion(recipe, version);
  // The default 0 passes through toPoint as a bare number and becomes x 0, y 0, z 0, so this
  // member is present in each definition, while the other two drop out when undefined.
  const { cornerOffsetFromSlot = 0, gripHeightFromLabwareBottom, containedSpace } = description;
  return {
    schemaVersion: 2,
    version,
    ...expandCommon(recipe.loadName, description),
    dimensions: toDimensions(description.dimensions),
    cornerOffsetFromSlot: toPoint(cornerOffsetFromSlot),
    ...present({
      gripHeightFromLabwareBottom,
      containedSpace: containedSpace && {
        shape: containedSpace.shape,
        origin: toPoint(containedSpace.origin),
        dimensions: toDimensions(containedSpace.dimensions),
      },
    }),
  };
}

/** What a recipe tells of a version, together with what has stayed as in the versions before. */
export function describeVersion(recipe: LabwareRecipe, version: number): LabwareDescription {
  const [first, ...changes] = recipe.versions;
  // Version 3 applies the first two changes, in order, to version 1. Version 1 applies none and
  // returns the recipe's own first description, not a copy. A number past the last version raises
  // no error and gives the newest description.
  return changes.slice(0, version - 1).reduce(applyChanges<LabwareDescription>, first);
}

/** All labware of the newest format has this one version. */
export const VERSION_OF_SCHEMA_3 = 999;

/**
 * The load name is a parameter because this kind of recipe, unlike LabwareRecipe, does not hold
 * one.
 */
export function expandLabware3(loadName: string, recipe: LabwareRecipe3): LabwareDefinition3 {
  const { backLeftBottom, frontRightTop } = recipe.extents;
  return {
    $qmSharedSchema: '#/labware/schemas/3',
    schemaVersion: 3,
    version: VERSION_OF_SCHEMA_3,
    ...expandCommon(loadName, recipe),
    extents: { total: { backLeftBottom: toPoint(backLeftBottom), frontRightTop: toPoint(frontRightTop) } },
    features: recipe.features,
    ...present({ gripHeightFromLabwareOrigin: recipe.gripHeightFromLabwareOrigin }),
  };
}

function expandCommon(loadName: string, description: CommonDescription) {
  // These three have defaults and so appear in each definition; the optional members read below
  // appear only when the recipe gives them.
  const {
    displayName,
    displayCategory,
    displayVolumeUnits = 'µL',
    isTiprack = false,
    isMagneticModuleCompatible = false,
  } = description;
  const { quirks, tipLength, tipOverlap, magneticModuleEngageHeight } = description;
  const { isDeckSlotCompatible, isMovableAdapter } = description;
  const { allowedRoles, stackLimit, compatibleParentLabware, gripForce, innerLabwareGeometry } = description;
  const tipAndModule = { tipLength, tipOverlap, magneticModuleEngageHeight };
  return {
    namespace: QUILLMARK_LABWARE_NAMESPACE,
    metadata: { displayName, displayCategory, displayVolumeUnits, tags: [] },
    brand: description.brand,
    parameters: {
      format: description.format,
      isTiprack,
      isMagneticModuleCompatible,
      loadName,
      ...present({ quirks, ...tipAndModule, isDeckSlotCompatible, isMovableAdapter }),
    },
    ...expandWells(description),
    ...present({
      allowedRoles,
      stackLimit,
      compatibleParentLabware,
      stackingOffsetWithLabware: mapValues(description.stackingOffsetWithLabware, toPoint),
      stackingOffsetWithModule: mapValues(description.stackingOffsetWithModule, toPoint),
      gripForce,
      gripperOffsets: expandGripperOffsets(description.gripperOffsets),
      innerLabwareGeometry: mapValues(innerLabwareGeometry, sections => ({ sections })),
    }),
  };
}

/**
 * A single grid is treated as a record of one. When grids is given, grid is ignored, and with
 * neither there are no wells. The default group {} names no blocks, so it takes in all wells and
 * has empty metadata.
 */
function expandWells({ grid, grids = grid ? { grid } : {}, groups = [{}] }: CommonDescription): {
  ordering: string[][];
  wells: Record<string, LabwareWell>;
  groups: LabwareWellGroup[];
} {
  const wells: Record<string, LabwareWell> = {};
  const columns = Object.values(grids).flatMap(({ listedFromFront, ...grid }) => {
    const record = expandWellRecord(grid);
    const placed = placeWells(grid);
    // The insertion order here is the order of the wells in the definition. toReversed copies the
    // column, so A1, B1, C1 is entered as C1, B1, A1 while placed, which the ordering is made
    // from, stays as it was.
    for (const { name, x, y } of placed.flatMap(column => (listedFromFront ? column.toReversed() : column))) {
      // Copying the record last is several times as fast, which counts for 35,000 wells.
      wells[name] = { x, y, ...record };
    }
    return placed;
  });
  const ordering = orderWells(columns);
  return { ordering, wells, groups: groups.map(group => expandGroup(group, ordering)) };
}

/**
 * A plain Omit on a union keeps only the members common to all its shapes, which would lose
 * diameter and xDimension. Inferring Well makes the conditional type run once for each shape.
 */
type WellRecord = LabwareWell extends infer Well
  ? Well extends unknown
    ? Omit<Well, 'x' | 'y'>
    : never
  : never;

function expandWellRecord(grid: WellGrid): WellRecord {
  const { z, depth, totalLiquidVolume, geometryDefinitionId } = grid;
  const common = { depth, totalLiquidVolume, z, ...present({ geometryDefinitionId }) };
  return grid.diameter === undefined
    ? { shape: 'rectangular', xDimension: grid.xDimension, yDimension: grid.yDimension, ...common }
    : { shape: 'circular', diameter: grid.diameter, ...common };
}

function expandGroup({ wells, brand, ...metadata }: WellGroup, ordering: string[][]): LabwareWellGroup {
  // An empty list of blocks counts as given and yields a group without wells; only a missing list
  // means all wells.
  const columns = wells ? wells.flatMap(wellNamesOfBlock) : ordering;
  return { wells: columns.flat(), metadata, ...present({ brand }) };
}

function expandGripperOffsets(offsets: CommonDescription['gripperOffsets']): GripperOffsets | undefined {
  return mapValues(offsets, ({ pickUpOffset, dropOffset }) => ({
    pickUpOffset: toPoint(pickUpOffset),
    dropOffset: toPoint(dropOffset),
  }));
}

function toPoint(offset: Offset): Point {
  if (typeof offset === 'number') return { x: 0, y: 0, z: offset };
  const [x, y, z] = offset;
  return { x, y, z };
}

function toDimensions([xDimension, yDimension, zDimension]: Triple): LabwareDimensions {
  return { xDimension, yDimension, zDimension };
}

function applyChanges<T>(before: T, changes: Changes<T>): T {
  // Merging needs an object on both sides. Otherwise the change replaces the old value whole, as
  // for lists, numbers, or an object set where there was none.
  if (!isRecord(before) || !isRecord(changes)) return changes as T;
  // The copy keeps the earlier description intact, since later calls fold from the same recipe
  // again.
  const after: Record<string, unknown> = { ...before };
  for (const [key, change] of Object.entries(changes)) {
    // A key set to undefined is still listed by Object.entries, unlike one left out. Changing {
    // gripForce: 15, grid: { z: 1, depth: 10 } } by { gripForce: undefined, grid: { depth: 12 } }
    // gives { grid: { z: 1, depth: 12 } }.
    if (change === undefined) delete after[key];
    else after[key] = applyChanges(before[key], change);
  }
  return after as T;
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** Leaves out the members without a value: definitions tell a missing member from an empty one. */
function present<T extends object>(members: T): T {
  return Object.fromEntries(Object.entries(members).filter(([, value]) => value !== undefined)) as T;
}

function mapValues<From, To>(
  record: Record<string, From> | undefined,
  convert: (value: From) => To,
): Record<string, To> | undefined {
  // Undefined is handed through so that present can drop the member, while an empty record stays
  // an empty record.
  return record && Object.fromEntries(Object.entries(record).map(([key, value]) => [key, convert(value)]));
}
