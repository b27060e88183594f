/*
 * Keeps a table of pipette specs by name and answers questions about names and models from it.
 * `getPipetteSpecsByModel` parses a reported model into a table name and looks that up with
 * `getPipetteNameSpecs`, which the robot check and the sort comparison use as well. Specs leave
 * that lookup as shallow copies with the name added, so their nested flow rates and tiprack lists
 * are still the shared objects and must not be changed. Unknown names give null instead of an
 * error.
 */
import { ZEVO_PIPETTE_NAMES } from '#definitions/constants.ts';
import {
  TIPRACKS_10UL,
  TIPRACKS_20UL,
  TIPRACKS_300UL,
  TIPRACKS_1000UL,
  ZEVO_TIPRACKS_50UL,
  ZEVO_TIPRACKS_200UL,
  ZEVO_TIPRACKS_1000UL,
} from './tipracks.ts';
import type { NamedFlowRate, PipetteModelSpecs, PipetteName, PipetteNameSpecs } from './types.ts';

const GEN1_MOTION = { stepsPerMM: 768, homePosition: 220, travelDistance: 30 };
const GEN2_SINGLE_MOTION = { stepsPerMM: 3200, homePosition: 172.15, travelDistance: 60 };
const GEN2_MULTI_MOTION = { stepsPerMM: 3200, homePosition: 155.75, travelDistance: 60 };
const ZEVO_MOTION = { stepsPerMM: 2133.33, homePosition: 230.15, travelDistance: 80 };

/**
 * Larger tips come first in both lists. The full list builds on this one, so a rack added here
 * reaches the 1000 µL pipettes as well.
 */
const ZEVO_SMALL_TIPRACKS = [...ZEVO_TIPRACKS_200UL, ...ZEVO_TIPRACKS_50UL];
const ZEVO_ALL_TIPRACKS = [...ZEVO_TIPRACKS_1000UL, ...ZEVO_SMALL_TIPRACKS];

const P10_FLOW_RATES = flowRates(
  [5, 0.001, 50, { '2.0': 5 }],
  [10, 0.001, 50, { '2.0': 10 }],
  [1000, 5, 1000, { '2.0': 1000 }],
);
const P50_FLOW_RATES = flowRates(
  [25, 0.001, 100, { '2.0': 25 }],
  [50, 0.001, 100, { '2.0': 50 }],
  [1000, 5, 1000, { '2.0': 1000 }],
);
const P300_FLOW_RATES = flowRates(
  [150, 0.001, 600, { '2.0': 150 }],
  [300, 0.001, 600, { '2.0': 300 }],
  [1000, 5, 1000, { '2.0': 1000 }],
);
/**
 * The plain value agrees with the 2.14 entry, not with 2.0: aspirating has 35 against 7.85.
 * Whoever changes one of the pair has to change the other to keep them equal.
 */
const ZEVO_P50_FLOW_RATES = flowRates(
  [35, 3, 812, { '2.0': 7.85, '2.14': 35 }],
  [57, 3, 812, { '2.0': 7.85, '2.14': 57 }],
  [57, 3, 812, { '2.0': 7.85, '2.14': 57 }],
);
/**
 * Three rows are written out though value, min and max agree, because the API levels differ: only
 * aspirating has a 2.6 entry, and blow-out has 78.52 at 2.0 instead of 159.04.
 */
const ZEVO_P1000_MULTI_FLOW_RATES = flowRates(
  [478, 3, 812, { '2.0': 159.04, '2.6': 159.04, '2.14': 478 }],
  [478, 3, 812, { '2.0': 159.04, '2.14': 478 }],
  [478, 3, 812, { '2.0': 78.52, '2.14': 478 }],
);

/** What is known of a pipette by its name alone. The lists of names shown to users follow this order. */
export const pipetteNameSpecs: Record<PipetteName, Omit<PipetteNameSpecs, 'name'>> = {
  p10_single: {
    displayName: 'P10 Single-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 1,
    minVolume: 1,
    maxVolume: 10,
    ...P10_FLOW_RATES,
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_10UL,
  },
  p10_multi: {
    displayName: 'P10 8-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 8,
    minVolume: 1,
    maxVolume: 10,
    ...P10_FLOW_RATES,
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_10UL,
  },
  p20_single_gen2: {
    displayName: 'P20 Single-Channel GEN2',
    displayCategory: 'GEN2',
    channels: 1,
    minVolume: 1,
    maxVolume: 20,
    ...flowRates([3.78, 0.08, 24, { '2.0': 3.78, '2.6': 7.56 }]),
    smoothieConfigs: GEN2_SINGLE_MOTION,
    defaultTipracks: TIPRACKS_20UL,
  },
  p20_multi_gen2: {
    displayName: 'P20 8-Channel GEN2',
    displayCategory: 'GEN2',
    channels: 8,
    minVolume: 1,
    maxVolume: 20,
    ...flowRates([7.6, 0.08, 24, { '2.0': 7.6 }]),
    smoothieConfigs: GEN2_MULTI_MOTION,
    defaultTipracks: TIPRACKS_20UL,
  },
  p50_single: {
    displayName: 'P50 Single-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 1,
    minVolume: 5,
    maxVolume: 50,
    ...P50_FLOW_RATES,
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_300UL,
  },
  p50_multi: {
    displayName: 'P50 8-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 8,
    minVolume: 5,
    maxVolume: 50,
    ...P50_FLOW_RATES,
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_300UL,
  },
  p300_single: {
    displayName: 'P300 Single-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 1,
    minVolume: 30,
    maxVolume: 300,
    ...P300_FLOW_RATES,
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_300UL,
  },
  p300_single_gen2: {
    displayName: 'P300 Single-Channel GEN2',
    displayCategory: 'GEN2',
    channels: 1,
    minVolume: 20,
    maxVolume: 300,
    ...flowRates(
      [46.43, 1, 275, { '2.0': 46.43, '2.6': 92.86 }],
      [46.43, 1, 275.31, { '2.0': 46.43, '2.6': 92.86 }],
      [46.43, 1, 275, { '2.0': 46.43, '2.6': 92.86 }],
    ),
    smoothieConfigs: GEN2_SINGLE_MOTION,
    defaultTipracks: TIPRACKS_300UL,
  },
  p300_multi_gen2: {
    displayName: 'P300 8-Channel GEN2',
    displayCategory: 'GEN2',
    channels: 8,
    minVolume: 20,
    maxVolume: 300,
    ...flowRates([94, 1, 275, { '2.0': 94 }]),
    smoothieConfigs: GEN2_MULTI_MOTION,
    defaultTipracks: TIPRACKS_300UL,
  },
  p300_multi: {
    displayName: 'P300 8-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 8,
    minVolume: 30,
    maxVolume: 300,
    ...P300_FLOW_RATES,
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_300UL,
  },
  p1000_single: {
    displayName: 'P1000 Single-Channel GEN1',
    displayCategory: 'GEN1',
    channels: 1,
    minVolume: 100,
    maxVolume: 1000,
    ...flowRates(
      [500, 50, 2000, { '2.0': 500 }],
      [1000, 50, 2000, { '2.0': 1000 }],
      [1000, 5, 1000, { '2.0': 1000 }],
    ),
    smoothieConfigs: GEN1_MOTION,
    defaultTipracks: TIPRACKS_1000UL,
  },
  p1000_single_gen2: {
    displayName: 'P1000 Single-Channel GEN2',
    displayCategory: 'GEN2',
    channels: 1,
    minVolume: 100,
    maxVolume: 1000,
    ...flowRates([137.35, 3, 812, { '2.0': 137.35, '2.6': 274.7 }]),
    smoothieConfigs: GEN2_SINGLE_MOTION,
    defaultTipracks: TIPRACKS_1000UL,
  },
  p50_single_zevo: {
    displayName: 'Zevo 1-Channel 50 µL',
    displayCategory: 'ZEVO',
    channels: 1,
    minVolume: 1,
    maxVolume: 50,
    ...ZEVO_P50_FLOW_RATES,
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_SMALL_TIPRACKS,
  },
  p1000_single_zevo: {
    displayName: 'Zevo 1-Channel 1000 µL',
    displayCategory: 'ZEVO',
    channels: 1,
    minVolume: 5,
    maxVolume: 1000,
    ...flowRates([478, 3, 812, { '2.0': 137.35, '2.6': 274.7, '2.14': 478 }]),
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_ALL_TIPRACKS,
  },
  p1000_multi_zevo: {
    displayName: 'Zevo 8-Channel 1000 µL',
    displayCategory: 'ZEVO',
    channels: 8,
    minVolume: 5,
    maxVolume: 1000,
    ...ZEVO_P1000_MULTI_FLOW_RATES,
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_ALL_TIPRACKS,
  },
  p1000_multi_em_zevo: {
    displayName: 'Zevo 8-Channel EM 1000 µL',
    displayCategory: 'ZEVO',
    channels: 8,
    minVolume: 5,
    maxVolume: 1000,
    ...ZEVO_P1000_MULTI_FLOW_RATES,
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_ALL_TIPRACKS,
  },
  p50_multi_zevo: {
    displayName: 'Zevo 8-Channel 50 µL',
    displayCategory: 'ZEVO',
    channels: 8,
    minVolume: 1,
    maxVolume: 50,
    ...ZEVO_P50_FLOW_RATES,
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_SMALL_TIPRACKS,
  },
  p1000_96: {
    displayName: 'Zevo 96-Channel 1000 µL',
    // Not "ZEVO" although it fits the newer robot: `isZevoPipette` tells.
    displayCategory: 'GEN1',
    channels: 96,
    minVolume: 5,
    maxVolume: 1000,
    ...flowRates(
      [6, 3, 812, { '2.0': 7.85, '2.14': 6 }],
      [6, 3, 812, { '2.0': 7.85, '2.14': 6 }],
      [80, 3, 812, { '2.0': 7.85, '2.14': 80 }],
    ),
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_ALL_TIPRACKS,
  },
  p200_96: {
    displayName: 'Zevo 96-Channel 200 µL',
    displayCategory: 'ZEVO',
    channels: 96,
    minVolume: 5,
    maxVolume: 200,
    ...flowRates([7.85, 3, 812, { '2.0': 7.85 }]),
    smoothieConfigs: ZEVO_MOTION,
    defaultTipracks: ZEVO_SMALL_TIPRACKS,
  },
};

type FlowRateRow = [value: number, min: number, max: number, valuesByApiLevel: Record<string, number>];

/**
 * With a single row, dispensing and blowing out take the aspirate rate too. Both defaults refer to
 * `aspirate`, so a call with two rows would leave the blow-out at the aspirate rate, not at the
 * dispense rate.
 */
function flowRates(aspirate: FlowRateRow, dispense = aspirate, blowOut = aspirate) {
  return {
    defaultAspirateFlowRate: flowRate(aspirate),
    defaultDispenseFlowRate: flowRate(dispense),
    defaultBlowOutFlowRate: flowRate(blowOut),
  };
}

function flowRate([value, min, max, valuesByApiLevel]: FlowRateRow): NamedFlowRate {
  return { value, min, max, valuesByApiLevel };
}

/**
 * Spares callers with a known `PipetteName` the null check; `comparePipettes` relies on that.
 */
export function getPipetteNameSpecs(name: PipetteName): PipetteNameSpecs;
export function getPipetteNameSpecs(name: string | null | undefined): PipetteNameSpecs | null;
export function getPipetteNameSpecs(name: string | null | undefined): PipetteNameSpecs | null {
  // `!= null` turns away null and undefined alike, while an empty string goes on to the key check
  // and finds nothing there.
  return name != null && isPipetteName(name) ? { ...pipetteNameSpecs[name], name } : null;
}

/**
 * Looks at own keys only: with `in`, an inherited name such as 'constructor' would pass for a
 * pipette.
 */
function isPipetteName(name: string): name is PipetteName {
  return Object.hasOwn(pipetteNameSpecs, name);
}

/** Whether a pipette of this name fits the newer robot. */
export function isZevoPipette(name: string): boolean {
  // The list catches what the category misses: p1000_96 is filed under GEN1, and p20_single_zevo
  // has no specs at all, so `?.` gives undefined for it instead of throwing.
  return ZEVO_PIPETTE_NAMES.includes(name) || getPipetteNameSpecs(name)?.displayCategory === 'ZEVO';
}

/** Whether the attached pipette is the one that a protocol names. Protocols don't name EM pipettes apart. */
export function isNeededPipette(attachedName: string | undefined, neededName: string): boolean {
  // The exception runs one way: a plain 8-channel pipette doesn't serve when the EM one is named.
  // With nothing attached the result is false, since `neededName` is a string.
  return (
    attachedName === neededName ||
    (attachedName === 'p1000_multi_em_zevo' && neededName === 'p1000_multi_zevo')
  );
}

const NAME_ENDING_BY_MAJOR_VERSION: Record<string, string> = { 1: '', 2: '_gen2', 3: '_zevo' };

/**
 * The name specs of an attached pipette by the model that its robot reports, such as "p300_single_v2.1".
 * Models are read by their form, so that pipettes newer than this application get their name as well.
 */
export function getPipetteSpecsByModel(model: string | null | undefined): PipetteModelSpecs | null {
  // The groups are size with channels, the '96' marker and the major version; the minor version is
  // optional and dropped. `multi` is tried before `multi_em`, but in 'p1000_multi_em_v3.0' no `_v`
  // follows it, so the match goes on to `multi_em`.
  const parts = /^(p\d+_(?:single|multi|multi_em|(96)))_v(\d+)(?:\.\d+)?$/.exec(model ?? '');
  if (!model || !parts) return null;
  const [, sizeAndChannels, is96Channel, major] = parts;
  // 96-channel names carry no generation: 'p1000_96_v3.17' gives p1000_96, whereas
  // 'p50_single_v3.4' gives p50_single_zevo.
  const nameEnding = is96Channel ? '' : NAME_ENDING_BY_MAJOR_VERSION[major!];
  // Must compare with undefined, which stands for an unlisted major version. A test for falsy
  // values would also turn away GEN1 and 96-channel models, whose ending is an empty string.
  if (nameEnding === undefined) return null;
  const specs = getPipetteNameSpecs(`${sizeAndChannels}${nameEnding}`);
  // A well-formed model can still lead to no entry, as 'p300_single_v3.0' does with
  // p300_single_zevo; the null is then passed on.
  return specs && { ...specs, model };
}

/** Compares pipette names by the given fields of their specs; the first field that differs decides. */
export function comparePipettes(
  fields: (keyof PipetteNameSpecs)[],
): (first: PipetteName, second: PipetteName) => number {
  return (first, second) => {
    const [one, other] = [getPipetteNameSpecs(first), getPipetteNameSpecs(second)];
    // Suits fields with numbers or strings. Objects such as flow rates differ unless both names
    // share the same one, and `<` gives them no useful order.
    const field = fields.find(candidate => one[candidate] !== other[candidate]);
    if (field === undefined) return 0;
    // With channels before maxVolume, p50_multi and p10_multi tie at 8 channels, so 50 against 10
    // decides and the result 1 puts p50_multi later.
    return one[field] < other[field] ? -1 : 1;
  };
}

/** Pipettes with a liquid class of their own for volumes below 5 µL. */
export const LOW_VOLUME_PIPETTE_NAMES: readonly string[] = ['p50_single_zevo', 'p50_multi_zevo'];
