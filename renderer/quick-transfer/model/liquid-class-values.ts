/*
 * Translates what a liquid class says for a pipette and its tips into the fields of the quick
 * transfer settings. The definition is looked up once, bundled with the reference volumes into a
 * query, and handed to one function for each side, whose results are spread over the old settings.
 * Tables by volume are read at the volume that is really moved where flow rates and corrections
 * need it, otherwise at the volume per well. Switched-off parts of the definition become undefined
 * or 0.
 */
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { linearInterpolate } from '#definitions/liquid-classes/linear-interpolate.ts';
import { NO_LIQUID_CLASS } from '#definitions/liquid-classes/registry.ts';
import type {
  ByVolume,
  LiquidClassAspirate,
  LiquidClassDelay,
  LiquidClassMix,
  LiquidClassPosition,
  LiquidClassSubmerge,
  LiquidClassTipSettings,
  Switchable,
} from '#definitions/liquid-classes/types.ts';
import { DEFAULT_SUBMERGE_RETRACT_OFFSET_MM } from '../../step-generation/compound/step-args.ts';
import {
  getTransferReferenceVolumes,
  type TransferReferenceVolumes,
} from '../../step-generation/liquid-classes/reference-volumes.ts';
import { getLiquidClassTipValues } from '../../step-generation/liquid-classes/tip-values.ts';
import type {
  DelaySettings,
  MixSettings,
  MovementSettings,
  QuickTransferSummaryState,
  SettingsSide,
} from '../types.ts';
import { getBlowoutLocationForLiquidClass, getDefaultBlowOut } from './blow-out.ts';
import { getFlowRateForVolume, getMaxFlowRate } from './flow-rates.ts';
import { getTipLiquidSpecs } from './tip-specs.ts';

/** In millimetres above the well's bottom, without a liquid class. */
export const DEFAULT_TIP_POSITION = 1;

/**
 * Stands in for the start and end positions of the definition when no liquid class is chosen.
 */
const ABOVE_WELL: LiquidClassPosition = {
  positionReference: 'well-top',
  offset: { x: 0, y: 0, z: DEFAULT_SUBMERGE_RETRACT_OFFSET_MM },
};

type SideValues = Partial<QuickTransferSummaryState>;

interface Query {
  settings: QuickTransferSummaryState;
  deckConfig: readonly CutoutConfig[];
  /** What the liquid class says for the pipette and its tips. */
  tipValues: LiquidClassTipSettings;
  referenceVolumes: TransferReferenceVolumes['referenceVolumes'];
  hasLiquidClass: boolean;
}

/**
 * The settings with those of one side, or of both, as the liquid class wants them. Without a liquid class they follow
 * that of water, and whatever a user has to ask for is off.
 */
export function getLiquidClassSettingValues(
  settings: QuickTransferSummaryState,
  side: SettingsSide | 'all',
  deckConfig: readonly CutoutConfig[],
): QuickTransferSummaryState {
  const { liquidClassName, pipette, tipRack } = settings;
  const tipValues = getLiquidClassTipValues(liquidClassName, pipette, getLabwareDefURI(tipRack));
  // With no entry for this pipette and rack, the settings stay as they are, including what an
  // earlier liquid class left in them.
  if (!tipValues) return settings;
  const query: Query = {
    settings,
    deckConfig,
    tipValues,
    referenceVolumes: getReferenceVolumes(settings, tipValues),
    hasLiquidClass: liquidClassName !== NO_LIQUID_CLASS,
  };
  // Spreading false adds nothing, so 'aspirate' leaves the dispense fields alone and the other way
  // round. Fields that are present but undefined do overwrite, which is how an option that was on
  // gets turned off.
  return {
    ...settings,
    ...(side !== 'dispense' && getAspirateValues(query)),
    ...(side !== 'aspirate' && getDispenseValues(query)),
  };
}

function getReferenceVolumes(
  { path, volume, pipette, tipRack, sourceWells, destinationWells }: QuickTransferSummaryState,
  { aspirate, multiDispense }: LiquidClassTipSettings,
): TransferReferenceVolumes['referenceVolumes'] {
  // One by one, a well on one side stands for each that it is paired with.
  const pairs = Math.max(sourceWells.length, destinationWells.length);
  // For one source and three destinations, the path 'single' counts three wells on both sides,
  // while the other paths count one and three.
  return getTransferReferenceVolumes({
    path,
    volume,
    pipetteSpecs: pipette,
    tiprackDefinition: tipRack,
    numAspirateWells: path === 'single' ? pairs : sourceWells.length,
    numDispenseWells: path === 'single' ? pairs : destinationWells.length,
    aspirateAirGapByVolume: aspirate.retract.airGapByVolume,
    conditioningByVolume: multiDispense?.conditioningByVolume ?? [],
    disposalByVolume: multiDispense?.disposalByVolume ?? [],
  }).referenceVolumes;
}

function getAspirateValues(query: Query): SideValues {
  const { settings, tipValues, hasLiquidClass } = query;
  const { aspirate, multiDispense } = tipValues;
  const { submerge, retract } = aspirate;
  // The first four fields are read from the definition in both cases; only those below them depend
  // on whether a liquid class was chosen.
  return {
    aspirateFlowRate: getFlowRate(query, 'aspirate', aspirate),
    preWetTip: aspirate.preWet,
    touchTipAspirate: getParams(retract.touchTip)?.zOffset,
    conditionAspirate: readTable(multiDispense?.conditioningByVolume, settings.volume),
    ...(hasLiquidClass
      ? {
          tipPositionAspirate: aspirate.aspiratePosition.offset.z,
          submergeAspirate: getMovement(submerge, submerge.startPosition),
          retractAspirate: getMovement(retract, retract.endPosition),
          mixOnAspirate: getMix(aspirate.mix),
          delayAspirate: getDelay(aspirate.delay),
          touchTipAspirateSpeed: getParams(retract.touchTip)?.speed,
          airGapAspirate: getAirGap(retract.airGapByVolume),
        }
      : {
          tipPositionAspirate: DEFAULT_TIP_POSITION,
          submergeAspirate: getMovement(submerge),
          retractAspirate: getMovement(retract),
          mixOnAspirate: undefined,
          delayAspirate: undefined,
          // Ready for when the user turns it on.
          touchTipAspirateSpeed: retract.touchTip.params.speed,
          airGapAspirate: undefined,
        }),
  };
}

function getDispenseValues(query: Query): SideValues {
  const { settings, deckConfig, tipValues, hasLiquidClass } = query;
  const { path, pipette, volume, dropTipLocation } = settings;
  const { singleDispense, multiDispense } = tipValues;
  // Falls back to the single dispense values if the definition has none for dispensing into
  // several wells.
  const dispense = (path === 'multiDispense' && multiDispense) || singleDispense;
  const { submerge, retract } = dispense;
  const { blowout } = retract;
  // Worked out even when the blowout is disabled, because the disposal volume below needs a place
  // to go as well.
  const blowoutLocation = getBlowoutLocationForLiquidClass(
    blowout.params.location,
    dropTipLocation,
    deckConfig,
  );
  // Used twice: for dispensing and for blowing out the disposal volume.
  const dispenseFlowRate = getFlowRate(query, 'dispense', dispense);
  // Push-out and mixing come from the single dispense values whatever the path, but mixing is
  // dropped for 'multiDispense'. Without a liquid class the disposal volume is the smallest that
  // the pipette can handle.
  return {
    dispenseFlowRate,
    pushOutDispense: { volume: readTable(singleDispense.pushOutByVolume, volume) },
    touchTipDispense: getParams(retract.touchTip)?.zOffset,
    disposalVolumeDispenseSettings: {
      volume: hasLiquidClass
        ? readTable(multiDispense?.disposalByVolume, volume)
        : pipette.liquids.default.minVolume,
      blowOutLocation: blowoutLocation,
      flowRate: dispenseFlowRate,
    },
    ...(hasLiquidClass
      ? {
          tipPositionDispense: dispense.dispensePosition.offset.z,
          submergeDispense: getMovement(submerge, submerge.startPosition),
          retractDispense: getMovement(retract, retract.endPosition),
          mixOnDispense: path === 'multiDispense' ? undefined : getMix(singleDispense.mix),
          delayDispense: getDelay(dispense.delay),
          touchTipDispenseSpeed: getParams(retract.touchTip)?.speed,
          airGapDispense: getAirGap(retract.airGapByVolume),
          blowOutDispense: blowout.enable
            ? { location: blowoutLocation, flowRate: blowout.params.flowRate }
            : undefined,
        }
      : {
          tipPositionDispense: DEFAULT_TIP_POSITION,
          submergeDispense: getMovement(submerge),
          retractDispense: getMovement(retract),
          mixOnDispense: undefined,
          delayDispense: undefined,
          touchTipDispenseSpeed: retract.touchTip.params.speed,
          airGapDispense: undefined,
          blowOutDispense: getDefaultBlowOut(settings, deckConfig),
        }),
  };
}

function getFlowRate(
  { settings, referenceVolumes, hasLiquidClass }: Query,
  side: SettingsSide,
  {
    flowRateByVolume,
    correctionByVolume,
  }: Pick<LiquidClassAspirate, 'flowRateByVolume' | 'correctionByVolume'>,
): number {
  const { pipette, tipRack, volume } = settings;
  // What is moved at once may differ from the volume per well, and a liquid class is read at the
  // former. Without one, the rate follows the volume that the user entered.
  const targetVolume = hasLiquidClass ? referenceVolumes.flowRate[side] : volume;
  // Chosen by the volume per well, not by the target volume.
  const tipLiquidSpecs = getTipLiquidSpecs(pipette, volume, getLabwareDefURI(tipRack));
  // No specs for these tips means no known limit, so the rate is 0 rather than an unchecked one.
  if (!tipLiquidSpecs) return 0;
  // The correction lowers the limit: 5 µL on a target of 50 µL divides it by 1 + 5 / 50 = 1.1, as
  // the plunger has further to go for the same liquid.
  const max = getMaxFlowRate({
    targetVolume,
    channels: pipette.channels,
    tipLiquidSpecs,
    flowRateType: side,
    correctionVolume: readTable(correctionByVolume, referenceVolumes.correction[side]),
  });
  return getFlowRateForVolume(targetVolume, flowRateByVolume, max);
}

/** From a place high enough above the well unless the liquid class has its own. */
function getMovement(
  { speed, delay }: Pick<LiquidClassSubmerge, 'speed' | 'delay'>,
  { offset, positionReference }: LiquidClassPosition = ABOVE_WELL,
): MovementSettings {
  // Only the height is taken over; x and y of the offset are dropped. A delay that is switched off
  // counts as 0, so the field is always a number.
  return {
    speed,
    position: offset.z,
    positionReference,
    delayDuration: getParams(delay)?.duration ?? 0,
  };
}

function getMix(mix: LiquidClassMix): MixSettings | undefined {
  const params = getParams(mix);
  // Undefined passes straight through, and the settings read it as "do not mix".
  return params && { mixVolume: params.volume, repetitions: params.repetitions };
}

function getDelay(delay: LiquidClassDelay): DelaySettings | undefined {
  const params = getParams(delay);
  return params && { delayDuration: params.duration };
}

function getAirGap(airGapByVolume: ByVolume): number {
  // Takes the value of the first entry whatever the volume, without interpolating; an empty table
  // gives 0.
  return airGapByVolume[0]?.[1] ?? 0;
}

function getParams<Params>({ enable, params }: Switchable<Params>): Params | undefined {
  // A definition keeps its params even when they are disabled, so they must be read through here
  // wherever the switch matters.
  return enable ? params : undefined;
}

function readTable(table: ByVolume | undefined, volume: number): number {
  // A missing table is treated as an empty one, and whatever yields no value becomes 0.
  return linearInterpolate(volume, table ?? []) ?? 0;
}
