/*
 * Turns short recipes for pipettes into the full property objects. expandPressFitRecipe handles
 * the single and 8-channel kinds: it takes the shared part from expandCommonRecipe, then adds one
 * pick-up configuration per nozzle map and the plunger, sensor and overlap parts from the small
 * helpers. Those helpers are exported too, apart from the one for a single overlap table. The
 * functions keep no state, but parts of the recipe and of the nozzle tables go into the result by
 * reference.
 */
import type {
  PipetteCategory,
  PipetteChannels,
  PipetteGeneralProperties,
  PipetteModelFolder,
  PipetteQuirk,
  PipetteSensor,
  PlungerPositions,
  TipOverlapTable,
} from '../types.ts';
import { type PipetteFolder, type PipetteGeneration, valueFor } from '../versions.ts';

/**
 * All four are plain numbers, so the compiler won't notice two swapped positions.
 */
type PlungerRecipe = [top: number, bottom: number, blowout: number, drop: number];

/**
 * Overlaps in millimetres by tip rack URI. The newer robot's own racks go by their volume in µL: "50" is the
 * rack with and the one without filter, "plain50" and "filter50" are one of them.
 */
export type OverlapRecipe = { default: number } & Record<string, number>;

/** What pipettes of all channel counts have. Currents in A, speeds in mm/s, lengths in mm. */
export interface CommonRecipe {
  displayName: string;
  /**
   * In the 96-channel recipes the second value is the cross-section of the first: a diameter of 9
   * gives π × 4.5² = 63.617.
   */
  shaft: [diameter: number, microlitersPerMillimeter: number];
  plunger: PlungerRecipe;
  plungerCurrents: [idle: number, run: number];
  homing: [current: number, speed: number];
  backlashDistance: number;
}

/** Single and 8-channel pipettes: they press on to pick tips up and eject them with the plunger. */
export interface PressFitRecipe extends CommonRecipe {
  /**
   * When left out, the result has no `lowVolumeDefault` key at all.
   */
  lowVolumePlunger?: PlungerRecipe;
  presses: [count: number, increment: number];
  pickUpSpeed: number;
  /** One for each nozzle map. */
  pickUpDistances: number[];
  /**
   * Matched by position to the keys of NOZZLE_MAPS, like the distances.
   */
  pickUpCurrents: number[];
  /** By overlap version; `byNozzleMap` adds versions that differ from map to map. */
  tipOverlaps: Record<string, OverlapRecipe>;
  /**
   * A version given here replaces the whole table of that version in `tipOverlaps` for the map;
   * racks aren't merged one by one.
   */
  tipOverlapsByNozzleMap?: Record<string, Record<string, OverlapRecipe>>;
  ejectTip: [current: number, speed: number];
  /**
   * The number of sensors of each kind.
   */
  sensors: Partial<Record<PipetteSensor, number>>;
  quirks: PipetteQuirk[];
  backCompatNames: string[];
}

const CATEGORIES: Record<PipetteGeneration, PipetteCategory> = { 1: 'GEN1', 2: 'GEN2', 3: 'ZEVO' };

/**
 * Key order is data: the position of a map picks its pick-up distance and current. For 8 channels
 * "SingleA1" is index 0, "H1toG1" 2 and "Full" 8, so a map inserted in between shifts the values
 * of those after it.
 */
const NOZZLE_MAPS: Record<1 | 8, Record<string, string[]>> = {
  1: { SingleA1: ['A1'] },
  8: {
    SingleA1: ['A1'],
    SingleH1: ['H1'],
    H1toG1: ['G1', 'H1'],
    H1toF1: ['F1', 'G1', 'H1'],
    H1toE1: ['E1', 'F1', 'G1', 'H1'],
    H1toD1: ['D1', 'E1', 'F1', 'G1', 'H1'],
    H1toC1: ['C1', 'D1', 'E1', 'F1', 'G1', 'H1'],
    H1toB1: ['B1', 'C1', 'D1', 'E1', 'F1', 'G1', 'H1'],
    Full: ['A1', 'B1', 'C1', 'D1', 'E1', 'F1', 'G1', 'H1'],
  },
};

export function expandPressFitRecipe(
  recipe: PressFitRecipe,
  folder: PipetteFolder,
  generation: PipetteGeneration,
): PipetteGeneralProperties {
  // Anything that isn't a single channel counts as 8, which also covers `eight_channel_em`. A
  // 96-channel folder must not come through here.
  const channels = folder.startsWith('single_channel') ? 1 : 8;
  // This object goes into the result as it is, so changing one expanded pipette would change the
  // others with the same channel count.
  const maps = NOZZLE_MAPS[channels];
  const [presses, increment] = recipe.presses;
  const [current, speed] = recipe.ejectTip;
  return {
    ...expandCommonRecipe(recipe, folder, generation, channels),
    validNozzleMaps: { maps },
    pickUpTipConfigurations: {
      pressFit: {
        presses,
        increment,
        configurationsByNozzleMap: Object.fromEntries(
          Object.keys(maps).map((map, index) => [
            map,
            {
              default: {
                speed: recipe.pickUpSpeed,
                distance: valueFor(recipe.pickUpDistances, index),
                current: valueFor(recipe.pickUpCurrents, index),
                tipOverlaps: expandOverlaps({
                  ...recipe.tipOverlaps,
                  ...recipe.tipOverlapsByNozzleMap?.[map],
                }),
              },
            },
          ]),
        ),
      },
    },
    dropTipConfigurations: { plungerEject: { current, speed } },
    plungerPositionsConfigurations: {
      default: expandPlunger(recipe.plunger),
      ...(recipe.lowVolumePlunger && { lowVolumeDefault: expandPlunger(recipe.lowVolumePlunger) }),
    },
    availableSensors: expandSensors(recipe.sensors),
    partialTipConfigurations:
      channels === 1
        ? { partialTipSupported: false, availableConfigurations: null }
        : { partialTipSupported: true, availableConfigurations: [1, 2, 3, 4, 5, 6, 7, 8] },
    quirks: recipe.quirks,
    backCompatNames: recipe.backCompatNames,
  };
}

/**
 * Returns only part of the properties, so the caller has to add the rest. The model is what
 * follows the slash: "eight_channel/p50" gives "p50".
 */
export function expandCommonRecipe(
  { displayName, shaft, plungerCurrents, homing, backlashDistance }: CommonRecipe,
  folder: PipetteFolder,
  generation: PipetteGeneration,
  channels: PipetteChannels,
) {
  return {
    $qmSharedSchema: '#/pipette/schemas/2/pipettePropertiesSchema.json',
    displayName,
    model: folder.split('/')[1] as PipetteModelFolder,
    displayCategory: CATEGORIES[generation],
    channels,
    shaftDiameter: shaft[0],
    shaftULperMM: shaft[1],
    plungerMotorConfigurations: { idle: plungerCurrents[0], run: plungerCurrents[1] },
    plungerHomingConfigurations: { current: homing[0], speed: homing[1] },
    backlashDistance,
  };
}

export function expandPlunger([top, bottom, blowout, drop]: PlungerRecipe): PlungerPositions {
  return { top, bottom, blowout, drop };
}

/**
 * A sensor with a count of 2 is listed in `sensors` and also gets its own key holding `{ count: 2
 * }`.
 */
export function expandSensors(
  counts: Partial<Record<PipetteSensor, number>>,
): PipetteGeneralProperties['availableSensors'] {
  const sensors = Object.keys(counts) as PipetteSensor[];
  return { sensors, ...Object.fromEntries(sensors.map(sensor => [sensor, { count: counts[sensor]! }])) };
}

export function expandOverlaps(byVersion: Record<string, OverlapRecipe>): Record<string, TipOverlapTable> {
  return Object.fromEntries(
    Object.entries(byVersion).map(([version, overlaps]) => [version, expandOverlapTable(overlaps)]),
  );
}

function expandOverlapTable(overlaps: OverlapRecipe): TipOverlapTable {
  const table: TipOverlapTable = { default: overlaps.default };
  // Whole-number keys come first in JavaScript, so where a recipe has both "50" and "plain50", the
  // narrower key is written later and wins.
  for (const [rack, overlap] of Object.entries(overlaps)) {
    // Full rack URIs and "default" don't match the anchored pattern and are copied under their own
    // key.
    const zevoRack = /^(plain|filter)?(\d+)$/.exec(rack);
    if (!zevoRack) {
      table[rack] = overlap;
      continue;
    }
    const [, kind, volume] = zevoRack;
    // A bare "50" leaves `kind` undefined, so both tests pass and two entries are written;
    // "plain50" passes this one only.
    if (kind !== 'filter') table[`quillmark/quillmark_zevo_96_tiprack_${volume}ul/1`] = overlap;
    if (kind !== 'plain') table[`quillmark/quillmark_zevo_96_filtertiprack_${volume}ul/1`] = overlap;
  }
  return table;
}
