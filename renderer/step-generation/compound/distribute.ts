/*
 * Plans a step that draws once from a single well and gives equal parts to several. How many wells
 * a tip load serves is the smaller of what the liquid class tables allow and what the tip has room
 * for. Each load draws the parts together with the disposal and conditioning volumes, returns the
 * conditioning volume, then visits its wells. What stays in a kept tip after one load is taken
 * into account by the next, so makeLoad and finishLoad must agree on it.
 */
import { type CommandCreator, reduceCommandCreators } from '../core/creators.ts';
import {
  type CommandCreatorError,
  multiDispenseVolumeTooHigh,
  pipetteDoesNotExist,
  pipetteVolumeExceeded,
} from '../core/errors.ts';
import { getTransferReferenceVolumes } from '../liquid-classes/reference-volumes.ts';
import { getLiquidClassTipValues } from '../liquid-classes/tip-values.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import { getPipetteEffectiveMaxVol } from '../tips/tip-volume.ts';
import {
  checkDiscardedLabware,
  checkDropTipLocation,
  checkSourceLabware,
  checkTiprack,
  findCollisionErrors,
} from './checks.ts';
import { findTiprackOfStep, getFirstDisposal } from './equipment.ts';
import { findPositionErrors } from './positions.ts';
import { pythonStepCall } from './python-call.ts';
import {
  addAirGap,
  aspirate,
  blowOutAtDisposal,
  blowOutInSource,
  blowOutInWell,
  type Creators,
  dispense,
  finishElsewhere,
  finishInPlace,
  hasFinalAirGap,
  mixInPlace,
  moveAbove,
  prepare,
  prepareForVolume,
  releaseAirGap,
  retract,
  submerge,
  touchTipAfter,
} from './sequences.ts';
import { makeStep, type Step } from './step.ts';
import { DEST_WELL, type DistributeArgs, SOURCE_WELL } from './step-args.ts';
import { finishTipLoad, makeTipChanges } from './tip-changes.ts';
import { takeGroups } from './tip-loads.ts';

/** Gives the same volume from one well to several. */
export const distribute: CommandCreator<DistributeArgs> = (args, invariantContext, robotState) => {
  const { pipette, sourceLabware, sourceWell, destLabware, destWells } = args;
  // Returns at once instead of joining the other errors, because getPlannedWells reads the
  // pipette's spec without a test.
  if (!robotState.pipettes[pipette] || !invariantContext.pipetteEntities[pipette]) {
    return { errors: [pipetteDoesNotExist({ pipette })] };
  }
  // Either a count of at least 2 or the error that explains why there is none; the error goes into
  // the list with the others.
  const wellsInTip = getWellsInTip(args, invariantContext, robotState);
  const sourceDepth = invariantContext.labwareEntities[sourceLabware]?.def.wells[sourceWell]?.depth;
  const errors = [
    ...checkSourceLabware(args, invariantContext, robotState),
    ...checkDiscardedLabware(args, invariantContext, robotState),
    ...checkDropTipLocation(args, invariantContext, robotState),
    ...checkTiprack(args, invariantContext, robotState),
    ...(typeof wellsInTip === 'number' ? [] : [wellsInTip]),
    ...findCollisionErrors(args, invariantContext, robotState, [
      { side: 'aspirate', labwareId: sourceLabware, wellName: sourceWell },
      { side: 'dispense', labwareId: destLabware, wellName: destWells[0]! },
    ]),
    ...findPositionErrors(args, 'aspirate', sourceDepth),
  ];
  // The type test adds no new case, as an error in wellsInTip is already in the list. It lets
  // TypeScript treat the count as a number below.
  if (typeof wellsInTip !== 'number' || errors.length > 0) return { errors };

  const step = makeStep(args, invariantContext, robotState);
  const changeTip = makeTipChanges(step);
  const loads = takeGroups(destWells, wellsInTip).flatMap((wells, index, { length }) => {
    // Only the first load gets a tip with 'once', and every load does with 'always'. With 'never'
    // the first load isn't told of an old tip either, since no earlier load of this step has left
    // anything in it.
    const getsTip = args.changeTip === 'always' || (args.changeTip === 'once' && index === 0);
    const isLast = index === length - 1;
    return [
      ...(getsTip ? changeTip() : []),
      ...makeLoad(step, wells, isLast, index > 0 && !getsTip),
      ...finishTipLoad(step, isLast),
    ];
  });
  const python = pythonStepCall(step, [sourceWell], destWells);
  return reduceCommandCreators([...loads, python], invariantContext, robotState);
};

/** By the tables of the liquid class. 0 when the pipette can't give to several wells. */
function getPlannedWells(
  args: DistributeArgs,
  invariantContext: InvariantContext,
  robotState: RobotState,
): number {
  // The pipette must exist among the entities. distribute tests this first; other callers of
  // getWellsInTip have to do the same.
  const pipetteSpecs = invariantContext.pipetteEntities[args.pipette]!.spec;
  const tiprack = findTiprackOfStep(args, invariantContext, robotState);
  const tiprackUri = tiprack?.labwareDefURI ?? args.tipRack;
  const tipValues = getLiquidClassTipValues(args.liquidClass, pipetteSpecs, tiprackUri);
  const { multiWellHandling } = getTransferReferenceVolumes({
    path: 'multiDispense',
    volume: args.volume,
    pipetteSpecs,
    tiprackDefinition: tiprack?.def ?? null,
    conditioningByVolume: tipValues?.multiDispense?.conditioningByVolume ?? [],
    disposalByVolume: tipValues?.multiDispense?.disposalByVolume ?? [],
    numAspirateWells: 1,
    numDispenseWells: args.destWells.length,
    aspirateAirGapByVolume: tipValues?.aspirate.retract.airGapByVolume ?? [],
  });
  return multiWellHandling.isSupported ? multiWellHandling.numWellsToFitInTip : 0;
}

/** How many wells one tip load serves, or why it can't be several. */
export function getWellsInTip(
  args: DistributeArgs,
  invariantContext: InvariantContext,
  robotState: RobotState,
): number | CommandCreatorError {
  const plannedWells = getPlannedWells(args, invariantContext, robotState);
  // Covers both a pipette that can't do it, counted as 0, and a tip that would serve a single
  // well.
  if (plannedWells < 2) return multiDispenseVolumeTooHigh();

  const { pipette, volume, conditioningVolume, aspirateAirGapVolume } = args;
  const disposalVolume = args.disposalVolume ?? 0;
  const tiprackUri = findTiprackOfStep(args, invariantContext, robotState)?.labwareDefURI ?? args.tipRack;
  const tipVolume = getPipetteEffectiveMaxVol(pipette, invariantContext, tiprackUri);
  // The air gap follows when the conditioning volume is back in the source.
  const maxVolume = tipVolume - Math.max(aspirateAirGapVolume ?? 0, conditioningVolume ?? 0);
  // Rounding to nine places before the floor keeps a whole quotient from losing a well: 0.3 / 0.1
  // is 2.9999999999999996 in floating point and would count as 2. For a tip of 200 with an air gap
  // of 10, conditioning 20, disposal 20 and 40 per well, maxVolume is 180 and the room is (180 -
  // 20) / 40 = 4 wells.
  const room = Math.floor(Number(((maxVolume - disposalVolume) / volume).toFixed(9)));
  // If the tables plan 6 wells and the room is 4, the load takes 4. Room for fewer than two wells
  // is an error, even where the tables would allow more.
  return room >= 2
    ? Math.min(plannedWells, room)
    : pipetteVolumeExceeded({ actionName: 'distribute', volume, maxVolume, disposalVolume });
}

function makeLoad(
  step: Step<DistributeArgs>,
  wells: readonly string[],
  isLast: boolean,
  hasOldTip: boolean,
): Creators {
  const { args } = step;
  const conditioningVolume = args.conditioningVolume ?? 0;
  const disposalVolume = args.disposalVolume ?? 0;
  const dispenseVolume = args.volume * wells.length;
  // Four wells of 40 with disposal 20 and conditioning 20 make 160 + 20 + 20 = 200.
  const aspirateVolume = dispenseVolume + disposalVolume + conditioningVolume;
  const source = { labwareId: args.sourceLabware, wellName: args.sourceWell };
  // Without a blowout, the load before has left its air gap in the tip, and behind it what it had left over.
  const holdsAir = hasOldTip && args.blowoutLocation === null;
  // Liquid still in the tip counts towards the new load: with 20 left over, a load of 200 draws
  // only 180. In that case the preparing commands are skipped too, as they are meant for a tip
  // without liquid.
  const heldVolume = holdsAir ? disposalVolume : 0;
  // The conditioning volume is given back straight after the draw, while the tip is still in the
  // source. Only then come the retract and the air gap, so the gap lies behind the volume that is
  // really carried.
  return [
    ...moveAbove(step, source),
    ...(holdsAir ? releaseAirGap(step, args.dispenseAirGapVolume) : []),
    ...(heldVolume > 0 ? [] : [...prepareForVolume(step, aspirateVolume), ...prepare(step)]),
    ...submerge(step, 'aspirate', source),
    ...(args.mixBeforeAspirate ? mixInPlace(step, args.mixBeforeAspirate, 0) : []),
    ...(args.preWetTip ? mixInPlace(step, { volume: dispenseVolume, times: 1 }, 0) : []),
    ...aspirate(step, aspirateVolume - heldVolume),
    ...(conditioningVolume > 0 ? dispense(step, conditioningVolume, 0) : []),
    ...retract(step, 'aspirate', source),
    ...touchTipAfter(step, 'aspirate', source, Boolean(args.aspirateAirGapVolume)),
    ...addAirGap(step, 'aspirate', source),
    ...wells.flatMap((wellName, index) => {
      const dest = { labwareId: args.destLabware, wellName };
      const isLastWell = index === wells.length - 1;
      // With conditioning, no air gap is drawn between the wells of a load, so there is none to
      // release at the next well either.
      const airGapBetweenWells = conditioningVolume > 0 ? null : args.dispenseAirGapVolume;
      // The first well releases the gap drawn at the source, later wells the one drawn at the well
      // before.
      const heldAirGap = index === 0 ? args.aspirateAirGapVolume : airGapBetweenWells;
      // Push-out is used only at the last well and only without a disposal volume, that is, when
      // the dispense empties the tip. Elsewhere it would push out liquid that has to stay in.
      return [
        ...submerge(step, 'dispense', dest, releaseAirGap(step, heldAirGap, true)),
        ...dispense(step, args.volume, isLastWell && disposalVolume === 0 ? args.pushOut : 0),
        ...retract(step, 'dispense', dest),
        ...(isLastWell
          ? finishLoad(step, wellName, isLast)
          : finishInPlace(step, dest, Boolean(airGapBetweenWells), [], true)),
      ];
    }),
  ];
}

/**
 * Ends a load after its last well. Without a blowout the disposal volume stays in the tip, and if
 * the tip is kept the next makeLoad subtracts it from what it draws.
 */
function finishLoad(step: Step<DistributeArgs>, lastWell: string, isLast: boolean): Creators {
  const { sourceLabware, sourceWell, destLabware, blowoutLocation, disposalVolume } = step.args;
  const dest = { labwareId: destLabware, wellName: lastWell };
  const source = { labwareId: sourceLabware, wellName: sourceWell };
  const hasAirGap = hasFinalAirGap(step, isLast);
  // Tells the finishing sequences that the disposal volume is still in the tip after the last
  // dispense.
  const holdsLiquid = (disposalVolume ?? 0) > 0;
  switch (blowoutLocation) {
    case null:
      return finishInPlace(step, dest, hasAirGap, [], holdsLiquid);
    case DEST_WELL:
      return finishInPlace(step, dest, hasAirGap, blowOutInWell(step, dest));
    case SOURCE_WELL:
      return finishElsewhere(step, dest, hasAirGap, blowOutInSource(step, source, hasAirGap), holdsLiquid);
    default: {
      // Reached for each location that is neither source nor destination. The first disposal is
      // used, and without one the blowout is empty while the finish still runs.
      const disposal = getFirstDisposal(step.invariantContext);
      const blowout = disposal ? blowOutAtDisposal(step, disposal) : [];
      return finishElsewhere(step, dest, hasAirGap, blowout, holdsLiquid);
    }
  }
}
