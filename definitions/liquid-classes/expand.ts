import { getPipetteSpecsFromModel, zevoPipetteNameFromSpecs } from '#definitions/pipettes/specs.ts';
import type { ApiLevelFlowRate, PipetteName, PipetteV2Specs, TipKey } from '#definitions/pipettes/types.ts';
import { type LiquidClassRecipe, POSITION_ABOVE_WELL, TIP_POSITION } from './recipes.ts';
import type {
  ByVolume,
  LiquidClass,
  LiquidClassDelay,
  LiquidClassMix,
  LiquidClassTipSettings,
} from './types.ts';

/** One for each name that liquid classes tell apart: both 8-channel 1000 µL pipettes share theirs. */
const PIPETTES: PipetteName[] = [
  'p50_single_zevo',
  'p50_multi_zevo',
  'p200_96',
  'p1000_single_zevo',
  'p1000_multi_zevo',
  'p1000_96',
];

/** The slowest rate that can be entered for a transfer, in µL/s. */
const LOWEST_FLOW_RATE = 1;

const NO_CORRECTION: ByVolume = [[0, 0]];
const NO_MIX: LiquidClassMix = { enable: false, params: { repetitions: 0, volume: 0 } };

/** The newest version. */
export function expandLiquidClass(recipe: LiquidClassRecipe): LiquidClass {
  const { liquidClassName, displayName, description, versions } = recipe;
  return {
    liquidClassName,
    displayName,
    description,
    schemaVersion: 1,
    version: versions,
    namespace: 'quillmark',
    byPipette: PIPETTES.map(name => {
      const specs = getPipetteSpecsFromModel(name);
      return {
        pipetteModel: zevoPipetteNameFromSpecs(specs),
        byTipType: specs.liquids.default.defaultTipracks.map(tiprack => expandTip(recipe, specs, tiprack)),
      };
    }),
  };
}

function expandTip(
  recipe: LiquidClassRecipe,
  specs: PipetteV2Specs,
  tiprack: string,
): LiquidClassTipSettings {
  const tipVolume = Number(/_(\d+)ul\//.exec(tiprack)![1]);
  const tipKey = `t${tipVolume}` as TipKey;
  const { minVolume, supportedTips } = specs.liquids.default;
  const tip = supportedTips[tipKey]!;
  const lowVolumeTip = specs.liquids.lowVolumeDefault?.supportedTips[tipKey];

  /** From half the rate for next to nothing to the whole rate for a full tip. */
  const flowRateByVolume = (rate: 'defaultAspirateFlowRate' | 'defaultDispenseFlowRate'): ByVolume => [
    [0, share((lowVolumeTip ?? tip)[rate], recipe.flowRateShare / 2)],
    [tipVolume, share(tip[rate], recipe.flowRateShare)],
  ];
  const submerge = { speed: recipe.speed, startPosition: POSITION_ABOVE_WELL, delay: delay(0) };
  const retract = {
    speed: recipe.speed,
    endPosition: POSITION_ABOVE_WELL,
    delay: delay(0),
    touchTip: { enable: false, params: { zOffset: -1, speed: 30 } },
    // Air would no longer fit into a tip that is filled to its volume.
    airGapByVolume: [[0, 0]] as ByVolume,
  };
  const dispense = {
    dispensePosition: TIP_POSITION,
    flowRateByVolume: flowRateByVolume('defaultDispenseFlowRate'),
    correctionByVolume: NO_CORRECTION,
    submerge,
    delay: delay(recipe.delayAfterDispense),
  };
  const blowoutFlowRate = share(tip.defaultBlowOutFlowRate, recipe.flowRateShare);
  /** The same for every load, so that as many wells fit into a tip as the volumes say. */
  const extraByVolume: ByVolume = [[0, Math.max(minVolume, tipVolume / 50)]];
  return {
    tiprack,
    aspirate: {
      aspiratePosition: TIP_POSITION,
      flowRateByVolume: flowRateByVolume('defaultAspirateFlowRate'),
      correctionByVolume: NO_CORRECTION,
      preWet: recipe.preWet,
      submerge,
      mix: NO_MIX,
      delay: delay(recipe.delayAfterAspirate),
      retract,
    },
    singleDispense: {
      ...dispense,
      // Below the ordinary smallest volume the plunger stops higher up and can push out more.
      pushOutByVolume: lowVolumeTip
        ? [
            [minVolume - 0.1, lowVolumeTip.defaultPushOutVolume],
            [minVolume, tip.defaultPushOutVolume],
          ]
        : [[0, tip.defaultPushOutVolume]],
      mix: NO_MIX,
      retract: {
        ...retract,
        blowout: {
          enable: recipe.blowOutIntoDestination,
          params: { location: 'destination', flowRate: blowoutFlowRate },
        },
      },
    },
    multiDispense: {
      ...dispense,
      conditioningByVolume: extraByVolume,
      disposalByVolume: extraByVolume,
      retract: {
        ...retract,
        blowout: { enable: true, params: { location: 'trash', flowRate: blowoutFlowRate } },
      },
    },
  };
}

function share(rate: ApiLevelFlowRate, part: number): number {
  return Math.max(LOWEST_FLOW_RATE, Number((rate.default * part).toFixed(1)));
}

function delay(duration: number): LiquidClassDelay {
  return { enable: duration > 0, params: { duration } };
}
