import { hasLabwareQuirk } from '#definitions/labware/properties.ts';
import { getLiquidClassPropertyByVolume } from '#definitions/liquid-classes/registry.ts';
import { LOW_VOLUME_PIPETTE_NAMES } from '#definitions/pipettes/names.ts';
import { delay } from '../atomic/delay.ts';
import { type MoveToWellArgs, moveToAddressableArea, moveToWell, touchTip } from '../atomic/movement.ts';
import {
  airGapInPlace,
  aspirateInPlace,
  blowOutInPlace,
  configureForVolume,
  dispenseInPlace,
  prepareToAspirate,
} from '../atomic/pipetting.ts';
import { type CurriedCommandCreator, curryWithoutPython } from '../core/creators.ts';
import { mix } from './mix.ts';
import {
  AIR_GAP_WELL_LOCATION,
  getWellLocation,
  retractClearsWell,
  type Side,
  WELL_TOP,
} from './positions.ts';
import type { Step } from './step.ts';
import type { StepDelay, StepMix } from './step-args.ts';

/* The parts of which steps are made. Steps say in one Python call what they do, so that none of these has Python. */

export type Creators = CurriedCommandCreator[];

export interface WellPlace {
  labwareId: string;
  wellName: string;
}

// --- Moves ---

export function moveTo(
  { args }: Step,
  place: WellPlace,
  wellLocation: MoveToWellArgs['wellLocation'],
  speed?: number | null,
): Creators {
  const { pipette: pipetteId } = args;
  return [
    curryWithoutPython(moveToWell, { pipetteId, ...place, wellLocation, ...(speed != null && { speed }) }),
  ];
}

export function moveAbove(step: Step, place: WellPlace): Creators {
  return moveTo(step, place, AIR_GAP_WELL_LOCATION);
}

/** Into the liquid. Air in the tip is let go above it. */
export function submerge(step: Step, side: Side, place: WellPlace, releaseAir: Creators = []): Creators {
  const { args } = step;
  return [
    ...moveTo(step, place, getWellLocation(args, side, 'Submerge')),
    ...releaseAir,
    ...moveTo(step, place, getWellLocation(args, side, ''), args[`${side}SubmergeSpeed`]),
    ...wait(args[`${side}SubmergeDelay`]),
  ];
}

export function retract(step: Step, side: Side, place: WellPlace): Creators {
  const { args } = step;
  return [
    ...moveTo(step, place, getWellLocation(args, side, 'Retract'), args[`${side}RetractSpeed`]),
    ...wait(args[`${side}RetractDelay`]),
  ];
}

export function moveToDisposal({ args }: Step, fixtureId: string): Creators {
  return [
    curryWithoutPython(moveToAddressableArea, {
      pipetteId: args.pipette,
      fixtureId,
      offset: { x: 0, y: 0, z: 0 },
    }),
  ];
}

export function wait(setting: StepDelay | null): Creators {
  return setting && setting.seconds > 0 ? [curryWithoutPython(delay, { seconds: setting.seconds })] : [];
}

// --- Air ---

/**
 * Draws in air after liquid was aspirated or dispensed, above the well if one is given. The plunger of an empty tip has
 * to get ready for that; with liquid in the tip, it would push it out.
 */
export function addAirGap(
  step: Step,
  side: Side,
  place: WellPlace | null,
  holdsLiquid = side === 'aspirate',
): Creators {
  const { args } = step;
  const volume = args[`${side}AirGapVolume`] ?? 0;
  if (volume <= 0) return [];
  const { pipette: pipetteId } = args;
  return [
    ...(place === null || isClear(step, side, place) ? [] : moveAbove(step, place)),
    ...(holdsLiquid ? [] : prepare(step)),
    curryWithoutPython(airGapInPlace, {
      pipetteId,
      volume,
      flowRate: getFlowRate(step, 'aspirate', volume),
      ...correct(step, 'aspirate', volume),
    }),
    ...wait(args.aspirateDelay),
  ];
}

export function releaseAirGap(step: Step, volume: number | null, sendsZeroCorrection = false): Creators {
  if (volume === null || volume <= 0) return [];
  const { args } = step;
  return [
    curryWithoutPython(dispenseInPlace, {
      pipetteId: args.pipette,
      volume,
      flowRate: getFlowRate(step, 'dispense', volume),
      pushOut: 0,
      ...correct(step, 'dispense', volume, sendsZeroCorrection),
      isAirGap: true,
    }),
    ...wait(args.dispenseDelay),
  ];
}

// --- Liquid, where the tip is ---

export function aspirate(step: Step, volume: number): Creators {
  const { args } = step;
  return [
    curryWithoutPython(aspirateInPlace, {
      pipetteId: args.pipette,
      volume,
      flowRate: args.aspirateFlowRateUlSec,
      ...correct(step, 'aspirate', volume, args.commandCreatorFnName !== 'transfer'),
    }),
    ...wait(args.aspirateDelay),
  ];
}

export function dispense(step: Step, volume: number, pushOut: number | null): Creators {
  const { args } = step;
  return [
    curryWithoutPython(dispenseInPlace, {
      pipetteId: args.pipette,
      volume,
      flowRate: args.dispenseFlowRateUlSec,
      ...(pushOut !== null && { pushOut }),
      ...correct(step, 'dispense', volume, args.commandCreatorFnName !== 'transfer'),
    }),
    ...wait(args.dispenseDelay),
  ];
}

// --- Drops at the tip ---

/** Before an air gap the tip goes back up. */
export function touchTipAfter(step: Step, side: Side, place: WellPlace, isAirGapNext: boolean): Creators {
  const { args } = step;
  const touch = touchTipIn(step, side, place);
  const returns = touch.length > 0 && isAirGapNext && isClear(step, side, place);
  return [...touch, ...(returns ? moveTo(step, place, getWellLocation(args, side, 'Retract')) : [])];
}

/** With the settings of the side, whichever well it is. */
export function touchTipIn({ args }: Step, side: Side, place: WellPlace): Creators {
  const name = side === 'aspirate' ? 'touchTipAfterAspirate' : 'touchTipAfterDispense';
  if (!args[name]) return [];
  const [mmFromEdge, speed] = [args[`${name}MmFromEdge`], args[`${name}Speed`]];
  return [
    curryWithoutPython(touchTip, {
      pipetteId: args.pipette,
      ...place,
      zOffsetFromTop: args[`${name}OffsetMmFromTop`],
      ...(mmFromEdge !== null && { mmFromEdge }),
      ...(speed !== null && { speed }),
    }),
  ];
}

export function blowOut({ args }: Step): Creators {
  const { pipette: pipetteId, blowoutFlowRateUlSec: flowRate } = args;
  return [curryWithoutPython(blowOutInPlace, { pipetteId, flowRate })];
}

export function blowOutInWell(step: Step, place: WellPlace): Creators {
  return [...moveTo(step, place, WELL_TOP), ...blowOut(step)];
}

export function blowOutAtDisposal(step: Step, fixtureId: string): Creators {
  return [...moveToDisposal(step, fixtureId), ...blowOut(step)];
}

/** Touches the source, too, unless its wells are not made for it. */
export function blowOutInSource(step: Step, source: WellPlace, isAirGapNext: boolean): Creators {
  const { def } = step.invariantContext.labwareEntities[source.labwareId]!;
  return [
    ...blowOutInWell(step, source),
    ...(hasLabwareQuirk(def, 'touchTipDisabled') ? [] : touchTipIn(step, 'dispense', source)),
    ...(isAirGapNext ? moveTo(step, source, WELL_TOP) : []),
  ];
}

// --- The end of a dispense: no drop stays at the tip, and air keeps the rest from dripping on the way ---

/** A tip that stays on the pipette after the step takes no air along. */
export function hasFinalAirGap({ args }: Step, isLast: boolean): boolean {
  return Boolean(args.dispenseAirGapVolume) && !(isLast && args.changeTip === 'never');
}

export function finishInPlace(
  step: Step,
  dest: WellPlace | null,
  hasAirGap: boolean,
  blowout: Creators = [],
  holdsLiquid = false,
): Creators {
  return [
    ...blowout,
    ...(dest ? touchTipAfter(step, 'dispense', dest, hasAirGap) : []),
    ...(hasAirGap ? addAirGap(step, 'dispense', dest, holdsLiquid) : []),
  ];
}

/** With a blowout at another place, for which the tip has to travel. */
export function finishElsewhere(
  step: Step,
  dest: WellPlace | null,
  hasAirGap: boolean,
  blowout: Creators,
  holdsLiquid = false,
): Creators {
  return [
    ...finishInPlace(step, dest, Boolean(step.args.dispenseAirGapVolume), [], holdsLiquid),
    ...blowout,
    ...(hasAirGap ? addAirGap(step, 'dispense', null) : []),
  ];
}

// --- Mixing ---

export function mixInPlace(
  { args, invariantContext, tiprackUri }: Step,
  { volume, times }: StepMix,
  finalPushOut: number | null,
  flowRates = { aspirate: args.aspirateFlowRateUlSec, dispense: args.dispenseFlowRateUlSec },
): Creators {
  return mix({
    pipette: args.pipette,
    volume,
    times,
    aspirateFlowRateUlSec: flowRates.aspirate,
    dispenseFlowRateUlSec: flowRates.dispense,
    aspirateDelaySeconds: args.aspirateDelay?.seconds,
    dispenseDelaySeconds: args.dispenseDelay?.seconds,
    finalPushOut: finalPushOut ?? undefined,
    invariantContext,
    liquidClass: args.liquidClass,
    tiprack: tiprackUri,
  });
}

// --- Settings ---

/** Pipettes with a mode of its own for little volumes choose it by what they are told to expect. */
export function prepareForVolume({ args, invariantContext }: Step, volume: number): Creators {
  const { pipette: pipetteId } = args;
  return LOW_VOLUME_PIPETTE_NAMES.includes(invariantContext.pipetteEntities[pipetteId]!.name)
    ? [curryWithoutPython(configureForVolume, { pipetteId, volume })]
    : [];
}

export function prepare({ args }: Step): Creators {
  return [curryWithoutPython(prepareToAspirate, { pipetteId: args.pipette })];
}

// --- What the liquid class says for a volume ---

function correct(step: Step, side: Side, volume: number, sendsZero = false): { correctionVolume?: number } {
  const correctionVolume = readLiquidClass(step, side, volume, 'correctionByVolume') ?? 0;
  return correctionVolume > 0 || sendsZero ? { correctionVolume } : {};
}

export function getFlowRate(step: Step, side: Side, volume: number): number {
  return readLiquidClass(step, side, volume, 'flowRateByVolume') ?? step.args[`${side}FlowRateUlSec`];
}

function readLiquidClass(
  { args, invariantContext, tiprackUri }: Step,
  side: Side,
  targetVolume: number,
  byVolumeProperty: 'correctionByVolume' | 'flowRateByVolume',
): number | null {
  const dispense = args.commandCreatorFnName === 'distribute' ? 'multiDispense' : 'singleDispense';
  return getLiquidClassPropertyByVolume({
    liquidClass: args.liquidClass,
    pipetteSpecs: invariantContext.pipetteEntities[args.pipette]!.spec,
    tiprackDefUri: tiprackUri,
    targetVolume,
    liquidHandlingAction: side === 'aspirate' ? 'aspirate' : dispense,
    byVolumeProperty,
  });
}

function isClear({ args, invariantContext }: Step, side: Side, { labwareId, wellName }: WellPlace): boolean {
  const depth = invariantContext.labwareEntities[labwareId]?.def.wells[wellName]?.depth;
  return retractClearsWell(args, side, depth);
}
