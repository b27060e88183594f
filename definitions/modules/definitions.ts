/*
 * Builds the definition of each module model from a compact recipe. RECIPES holds bare triples and
 * leaves out fields that have a common default; makeModule turns the triples into points and fills
 * in the defaults. MODULE_DEFINITIONS hands lazyRecord one factory per model, and helpers.ts looks
 * definitions up there. The small builders at the end describe how offsets change by deck and
 * slot; they are function declarations, so the constants above them can already call them while
 * the module loads. Definitions share arrays and objects with their recipes, and partly with one
 * another, so they must not be changed in place.
 */
import { type ModuleModel, QM2_DECK_ID, QM3_DECK_ID } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { lazyRecord } from '#definitions/lazy-record.ts';
import type { Matrix4, ModuleDefinition, SlotTransform } from './types.ts';

/**
 * The position in the tuple is all that tells the axes apart until point() names them.
 */
type Triple = [x: number, y: number, z: number];
type Side = 'left' | 'center' | 'right';

/** What the recipes leave out is the same for every module, or follows from the rest. */
interface ModuleRecipe
  extends Pick<ModuleDefinition, 'moduleType' | 'displayName' | 'dimensions' | 'config'> {
  /**
   * The matrices in slotTransforms are written against these numbers, so a change here also shifts
   * the transformed results.
   */
  labwareOffset: Triple;
  /**
   * Its y has the opposite sign to the y of the first extents corner: the GEN1 magnetic module has
   * -1.8 here and 1.8 there.
   */
  cornerOffsetFromSlot: Triple;
  calibrationPoint: Triple;
  /** Back left bottom and front right top. */
  extents: [Triple, Triple];
  /**
   * Becomes an empty object when left out, so readers can ask for screwAnchoredAsParent without
   * checking features first.
   */
  features?: ModuleDefinition['features'];
  /** Heights at which the gripper picks up and drops labware. */
  gripperHeights?: [pickUp: number, drop: number];
  /**
   * One record can serve several decks because their slot names differ: the GEN2 thermocycler
   * lists both 7 and B1.
   */
  orientation: Record<string, Side>;
  /**
   * Becomes an empty record when left out. A deck listed with an empty record has the same effect:
   * no slot of it is transformed.
   */
  slotTransforms?: ModuleDefinition['slotTransforms'];
  /**
   * Works one way, from the required model to its substitutes. The two temperature modules
   * therefore name each other, while the GEN1 magnetic module names nothing and accepts only its
   * own model.
   */
  compatibleWith?: ModuleModel[];
  /**
   * Lists the decks that are ruled out; left out, it rules out none.
   */
  incompatibleWithDecks?: string[];
  /**
   * Even an empty object counts as present, so the stacker's definition has this key and the
   * others lack it.
   */
  uniqueModuleData?: Record<string, unknown>;
}

/**
 * The spreads merge into one flat record with the keys 1 to 11. Slot 12 has no entry, so looking
 * it up gives undefined.
 */
const QM2_SLOTS: Record<string, Side> = {
  ...{ 1: 'left', 2: 'center', 3: 'right' },
  ...{ 4: 'left', 5: 'center', 6: 'right' },
  ...{ 7: 'left', 8: 'center', 9: 'right' },
  ...{ 10: 'left', 11: 'center' },
};
const ZEVO_LEFT_SLOTS: Record<string, Side> = { A1: 'left', B1: 'left', C1: 'left', D1: 'left' };
const ZEVO_RIGHT_SLOTS: Record<string, Side> = { A3: 'right', B3: 'right', C3: 'right', D3: 'right' };

/**
 * The slots that QM2_SLOTS marks as right. Keep the two in step, or a slot would count as
 * right-hand and miss its labware transform.
 */
const QM2_RIGHT_SLOTS = ['3', '6', '9'];
/**
 * The slots of ZEVO_LEFT_SLOTS and ZEVO_RIGHT_SLOTS together. The middle column is absent, so
 * inSlots gives it no transform.
 */
const ZEVO_OUTER_SLOTS = ['D1', 'C1', 'B1', 'A1', 'D3', 'C3', 'B3', 'A3'];

/** The older robot's deck with a lower trash; only modules still know it. */
const SHORT_TRASH_DECK_ID = 'qm2_short_trash';

/**
 * Goes into incompatibleWithDecks, so it holds the deck that is ruled out, not the one in its
 * name. Several definitions share this one array.
 */
const ONLY_QM2 = [QM3_DECK_ID];
/**
 * Needs both ids: the deck with the short trash has an id of its own, which QM2_DECK_ID alone
 * wouldn't rule out.
 */
const ONLY_ZEVO = [QM2_DECK_ID, SHORT_TRASH_DECK_ID];

/**
 * Separate from the footprint because some modules take only this part: the GEN1 thermocycler has
 * no footprint, and the vacuum module has a different one.
 */
const STANDARD_SEAT = { labwareInterfaceXDimension: 128, labwareInterfaceYDimension: 86 };
const STANDARD_FOOTPRINT = { footprintXDimension: 128, footprintYDimension: 86 };

/**
 * Negates x and y and keeps z: the heater-shaker's labware offset (-0.125, 1.125, 68.275) becomes
 * (0.125, -1.125, 68.275).
 */
const HALF_TURN = matrix([-1, 0, 0, 0], [0, -1, 0, 0], [0, 0, 1, 0]);
/**
 * Applied to both the labware and the corner offset in B1, so drawing and labware shift together.
 * The labware offset (0, 68.8, 108.96) becomes (-20.005, 67.96, 10.96).
 */
const THERMOCYCLER_MOVE = move(-20.005, -0.84, -98);

/**
 * The Record type makes a model without a recipe a compile error. Dimensions and extents state the
 * same size twice and have to be edited together: for the GEN1 magnetic module, 130 - (-7) gives
 * the xDimension 137 and 1.8 - (-89.2) the yDimension 91, with y falling from back to front.
 */
const RECIPES: Record<ModuleModel, ModuleRecipe> = {
  magneticModuleV1: {
    moduleType: 'magneticModuleType',
    displayName: 'Magnetic Module GEN1',
    labwareOffset: [0.125, -0.125, 82.25],
    dimensions: {
      bareOverallHeight: 110.152,
      overLabwareHeight: 4.052,
      xDimension: 137,
      yDimension: 91,
      ...STANDARD_FOOTPRINT,
      ...STANDARD_SEAT,
    },
    extents: [
      [-7, 1.8, 0],
      [130, -89.2, 110.152],
    ],
    cornerOffsetFromSlot: [-7, -1.8, 0],
    calibrationPoint: [124.875, 2.75, 82.25],
    config: { maxEngageHeight: 45 },
    orientation: QM2_SLOTS,
    incompatibleWithDecks: ONLY_QM2,
  },
  magneticModuleV2: {
    moduleType: 'magneticModuleType',
    displayName: 'Magnetic Module GEN2',
    labwareOffset: [-1.175, -0.125, 82.25],
    dimensions: {
      bareOverallHeight: 110.152,
      overLabwareHeight: 4.052,
      xDimension: 137,
      yDimension: 91,
      ...STANDARD_FOOTPRINT,
      ...STANDARD_SEAT,
    },
    extents: [
      [-7, 1.8, 0],
      [130, -89.2, 110.152],
    ],
    cornerOffsetFromSlot: [-7, -1.8, 0],
    calibrationPoint: [124.875, 2.75, 82.25],
    config: { maxEngageHeight: 25 },
    orientation: QM2_SLOTS,
    slotTransforms: {
      [QM2_DECK_ID]: inSlots(QM2_RIGHT_SLOTS, { labwareOffset: mirror(0.25) }),
      [SHORT_TRASH_DECK_ID]: inSlots(QM2_RIGHT_SLOTS, { labwareOffset: mirror(0.3) }),
    },
    incompatibleWithDecks: ONLY_QM2,
  },
  temperatureModuleV1: {
    moduleType: 'temperatureModuleType',
    displayName: 'Temperature Module GEN1',
    labwareOffset: [-0.15, -0.15, 80.09],
    dimensions: {
      bareOverallHeight: 84,
      overLabwareHeight: 0,
      xDimension: 196,
      yDimension: 91,
      ...STANDARD_FOOTPRINT,
      ...STANDARD_SEAT,
    },
    extents: [
      [-68.5, 1.8, 0],
      [127.5, -89.2, 84],
    ],
    cornerOffsetFromSlot: [-68.5, -1.8, 0],
    calibrationPoint: [12, 8.75, 80.09],
    config: { minTemperature: 9, maxTemperature: 99 },
    orientation: QM2_SLOTS,
    compatibleWith: ['temperatureModuleV2'],
    incompatibleWithDecks: ONLY_QM2,
  },
  temperatureModuleV2: {
    moduleType: 'temperatureModuleType',
    displayName: 'Temperature Module GEN2',
    labwareOffset: [-1.45, -0.15, 80.09],
    dimensions: {
      bareOverallHeight: 84,
      overLabwareHeight: 0,
      xDimension: 196,
      yDimension: 91,
      ...STANDARD_FOOTPRINT,
      ...STANDARD_SEAT,
    },
    extents: [
      [-68.5, 1.8, 0],
      [127.5, -89.2, 84],
    ],
    cornerOffsetFromSlot: [-68.5, -1.8, 0],
    calibrationPoint: [11.7, 8.75, 80.09],
    config: { minTemperature: 9, maxTemperature: 99 },
    gripperHeights: [0, 1],
    orientation: { ...QM2_SLOTS, ...ZEVO_LEFT_SLOTS, ...ZEVO_RIGHT_SLOTS },
    slotTransforms: {
      [QM2_DECK_ID]: inSlots(QM2_RIGHT_SLOTS, { labwareOffset: mirror(-0.3) }),
      [SHORT_TRASH_DECK_ID]: inSlots(QM2_RIGHT_SLOTS, { labwareOffset: mirror(-0.15) }),
      [QM3_DECK_ID]: inSlots(ZEVO_OUTER_SLOTS, { labwareOffset: move(1.45, 0.15, -71.09) }),
    },
    compatibleWith: ['temperatureModuleV1'],
  },
  thermocyclerModuleV1: {
    moduleType: 'thermocyclerModuleType',
    displayName: 'Thermocycler Module GEN1',
    labwareOffset: [0, 82.56, 97.8],
    dimensions: {
      bareOverallHeight: 98,
      overLabwareHeight: 0,
      lidHeight: 37.7,
      xDimension: 172,
      yDimension: 259.7,
      ...STANDARD_SEAT,
    },
    extents: [
      [-22.125, 0, 0],
      [149.875, -259.7, 98],
    ],
    cornerOffsetFromSlot: [-22.125, 0, 0],
    calibrationPoint: [14.4, 64.93, 97.8],
    config: {
      minBlockTemperature: 0,
      maxBlockTemperature: 99,
      minLidTemperature: 37,
      maxLidTemperature: 110,
      minBlockVolume: 0,
      maxBlockVolume: 100,
    },
    orientation: { 7: 'left' },
    compatibleWith: ['thermocyclerModuleV1'],
    incompatibleWithDecks: ONLY_QM2,
  },
  thermocyclerModuleV2: {
    moduleType: 'thermocyclerModuleType',
    displayName: 'Thermocycler Module GEN2',
    labwareOffset: [0, 68.8, 108.96],
    dimensions: {
      bareOverallHeight: 108.96,
      overLabwareHeight: 0,
      lidHeight: 61.7,
      xDimension: 172,
      yDimension: 245.2,
      labwareInterfaceXDimension: 127.76,
      labwareInterfaceYDimension: 85.48,
    },
    extents: [
      [-22.125, 0, 0],
      [149.875, -245.2, 108.96],
    ],
    cornerOffsetFromSlot: [-22.125, 0, 0],
    calibrationPoint: [14.4, 64.93, 97.8],
    config: {
      minBlockTemperature: 0,
      maxBlockTemperature: 99,
      minLidTemperature: 37,
      maxLidTemperature: 110,
      minBlockVolume: 0,
      maxBlockVolume: 100,
    },
    gripperHeights: [4.6, 5.6],
    orientation: { 7: 'left', B1: 'left' },
    slotTransforms: {
      [QM3_DECK_ID]: {
        B1: { labwareOffset: THERMOCYCLER_MOVE, cornerOffsetFromSlot: THERMOCYCLER_MOVE },
      },
    },
  },
  heaterShakerModuleV1: {
    moduleType: 'heaterShakerModuleType',
    displayName: 'Heater-Shaker Module GEN1',
    labwareOffset: [-0.125, 1.125, 68.275],
    features: { screwAnchoredAsParent: { screwCenter: { x: 64, y: 43, z: 0 } } },
    dimensions: {
      bareOverallHeight: 82,
      overLabwareHeight: 0,
      xDimension: 156.25,
      yDimension: 91.75,
      ...STANDARD_FOOTPRINT,
      ...STANDARD_SEAT,
    },
    extents: [
      [-18, 1.8, 0],
      [138.25, -89.95, 82],
    ],
    cornerOffsetFromSlot: [-18, -1.8, 0],
    calibrationPoint: [12, 8.75, 68.275],
    config: {
      minPlateTemperature: 37,
      maxPlateTemperature: 95,
      minShakeSpeed: 200,
      maxShakeSpeed: 3000,
    },
    gripperHeights: [0, 1],
    orientation: { ...QM2_SLOTS, ...ZEVO_LEFT_SLOTS, ...ZEVO_RIGHT_SLOTS },
    slotTransforms: {
      [QM2_DECK_ID]: inSlots(QM2_RIGHT_SLOTS, { labwareOffset: HALF_TURN }),
      [SHORT_TRASH_DECK_ID]: inSlots(QM2_RIGHT_SLOTS, { labwareOffset: HALF_TURN }),
      [QM3_DECK_ID]: inSlots(ZEVO_OUTER_SLOTS, { labwareOffset: move(0.125, -1.125, -49.325) }),
    },
  },
  magneticBlockV1: {
    moduleType: 'magneticBlockType',
    displayName: 'Magnetic Block GEN1',
    labwareOffset: [0, 0, 38],
    dimensions: {
      bareOverallHeight: 45,
      overLabwareHeight: 0,
      xDimension: 136,
      yDimension: 94,
      footprintXDimension: 127.75,
      footprintYDimension: 85.75,
      labwareInterfaceXDimension: 127.75,
      labwareInterfaceYDimension: 85.75,
    },
    extents: [
      [-4.125, 4.125, 0],
      [131.875, -89.875, 45],
    ],
    cornerOffsetFromSlot: [-4.125, -4.125, 0],
    calibrationPoint: [0, 0, 0],
    config: {},
    gripperHeights: [0, 1],
    orientation: {
      ...{ A1: 'center', A2: 'center', A3: 'center' },
      ...{ B1: 'center', B2: 'center', B3: 'center' },
      ...{ C1: 'center', C2: 'center', C3: 'center' },
      ...{ D1: 'center', D2: 'center', D3: 'center' },
    },
    slotTransforms: { [QM2_DECK_ID]: {}, [SHORT_TRASH_DECK_ID]: {}, [QM3_DECK_ID]: {} },
  },
  absorbanceReaderV1: {
    moduleType: 'absorbanceReaderType',
    displayName: 'Absorbance Plate Reader Module GEN1',
    labwareOffset: [2, 0, 0.65],
    dimensions: {
      bareOverallHeight: 18.5,
      overLabwareHeight: 0,
      lidHeight: 60,
      xDimension: 155.3,
      yDimension: 95.5,
      labwareInterfaceXDimension: 127.76,
      labwareInterfaceYDimension: 85.48,
    },
    extents: [
      [-4.875, 4.875, 0],
      [150.425, -90.625, 18.5],
    ],
    cornerOffsetFromSlot: [-4.875, -4.875, 0],
    calibrationPoint: [14.4, 64.93, 97.8],
    orientation: ZEVO_RIGHT_SLOTS,
    slotTransforms: { [QM2_DECK_ID]: {}, [SHORT_TRASH_DECK_ID]: {}, [QM3_DECK_ID]: {} },
    incompatibleWithDecks: ONLY_ZEVO,
  },
  zevoStackerModuleV1: {
    moduleType: 'zevoStackerModuleType',
    displayName: 'Zevo Stacker Module GEN1',
    labwareOffset: [161, 0, 31],
    dimensions: {
      bareOverallHeight: 35,
      overLabwareHeight: 0,
      xDimension: 156.25,
      yDimension: 91.75,
      ...STANDARD_FOOTPRINT,
      ...STANDARD_SEAT,
      maxStackerFillHeight: 612.75,
      maxStackerRetrievableHeight: 106.5,
    },
    extents: [
      [-18, 1.8, 0],
      [138.25, -89.95, 82],
    ],
    cornerOffsetFromSlot: [-18, -1.8, 0],
    calibrationPoint: [12, 8.75, 68.275],
    gripperHeights: [0, 1],
    orientation: { ...ZEVO_RIGHT_SLOTS, A4: 'right', B4: 'right', C4: 'right', D4: 'right' },
    incompatibleWithDecks: ONLY_ZEVO,
    uniqueModuleData: {},
  },
  vacuumModuleV1: {
    moduleType: 'vacuumModuleType',
    displayName: 'Vacuum Module GEN1',
    labwareOffset: [0.4, 0, 18.75],
    dimensions: {
      bareOverallHeight: 36.5,
      overLabwareHeight: 0,
      xDimension: 143,
      yDimension: 101.5,
      footprintXDimension: 143,
      footprintYDimension: 101.5,
      ...STANDARD_SEAT,
    },
    extents: [
      [0, 0, 0],
      [143, 101.5, 36.5],
    ],
    cornerOffsetFromSlot: [0, 0, 0],
    calibrationPoint: [0, 0, 0],
    gripperHeights: [1, 1],
    orientation: { A3: 'right' },
    incompatibleWithDecks: ONLY_ZEVO,
  },
};

/**
 * Object.entries widens the keys to string, hence the cast; it holds because RECIPES is keyed by
 * ModuleModel. Each entry carries a function, so listing the models here calls makeModule for none
 * of them.
 */
export const MODULE_DEFINITIONS = lazyRecord(
  Object.entries(RECIPES).map(([model, recipe]) => [model, () => makeModule(model as ModuleModel, recipe)]),
);

/**
 * Optional parts are spread in behind a condition, so a missing config, gripperHeights or
 * uniqueModuleData leaves the key out altogether instead of setting it to undefined. Gripper
 * heights only fill z: [4.6, 5.6] gives a pick-up offset of (0, 0, 4.6) and a drop offset of (0,
 * 0, 5.6). Dimensions, config, orientation and the lists are passed on by reference, not copied.
 */
function makeModule(model: ModuleModel, recipe: ModuleRecipe): ModuleDefinition {
  const [backLeftBottom, frontRightTop] = recipe.extents;
  return {
    $qmSharedSchema: 'module/schemas/3',
    moduleType: recipe.moduleType,
    model,
    labwareOffset: point(recipe.labwareOffset),
    features: recipe.features ?? {},
    dimensions: recipe.dimensions,
    extents: {
      total: { backLeftBottom: point(backLeftBottom), frontRightTop: point(frontRightTop) },
    },
    cornerOffsetFromSlot: point(recipe.cornerOffsetFromSlot),
    calibrationPoint: point(recipe.calibrationPoint),
    ...(recipe.config && { config: recipe.config }),
    ...(recipe.gripperHeights && {
      gripperOffsets: {
        default: {
          pickUpOffset: { x: 0, y: 0, z: recipe.gripperHeights[0] },
          dropOffset: { x: 0, y: 0, z: recipe.gripperHeights[1] },
        },
      },
    }),
    displayName: recipe.displayName,
    quirks: [],
    slotTransforms: recipe.slotTransforms ?? {},
    orientation: recipe.orientation,
    compatibleWith: recipe.compatibleWith ?? [],
    incompatibleWithDecks: recipe.incompatibleWithDecks ?? [],
    ...(recipe.uniqueModuleData && { uniqueModuleData: recipe.uniqueModuleData }),
  };
}

/**
 * Makes a new object on each call, so definitions never share a point, unlike the records that
 * they take over from a recipe.
 */
function point([x, y, z]: Triple): Point {
  return { x, y, z };
}

/**
 * Puts the same transform object under each slot: slots 3, 6 and 9 give a record with three keys
 * and one shared value. Slots that aren't listed stay untransformed.
 */
function inSlots(slots: string[], transform: SlotTransform): Record<string, SlotTransform> {
  return Object.fromEntries(slots.map(slot => [slot, transform]));
}

/**
 * Adds the fixed last row, which keeps the fourth coordinate at 1, so the last column of the other
 * rows is added in full.
 */
function matrix(x: Matrix4[0], y: Matrix4[1], z: Matrix4[2]): Matrix4 {
  return [x, y, z, [0, 0, 0, 1]];
}

/**
 * Adds to each axis without turning anything. For the GEN2 temperature module on the QM3 deck,
 * (-1.45, -0.15, 80.09) moved by (1.45, 0.15, -71.09) gives (0, 0, 9).
 */
function move(x: number, y: number, z: number): Matrix4 {
  return matrix([1, 0, 0, x], [0, 1, 0, y], [0, 0, 1, z]);
}

/** Turns left and right round, then moves by x. */
function mirror(x: number): Matrix4 {
  // The new x is the argument minus the old x; y and z stay. With 0.25, the GEN2 magnetic module's
  // labware x of -1.175 becomes 1.425.
  return matrix([-1, 0, 0, x], [0, 1, 0, 0], [0, 0, 1, 0]);
}
