/*
 * Plans a step that draws from several wells and gives everything to one destination. It first
 * works out how many source wells fit in one tip, gathers all errors, and only then builds the
 * commands, one tip load after another. A load visits its source wells in turn, dispenses the sum
 * once, and finishes with blowout and air gap as the arguments ask. The Python for the step is a
 * single call placed after all loads.
 */
import { type CommandCreator, reduceCommandCreators } from '../core/creators.ts';
import { multiAspirateVolumeTooHigh, pipetteDoesNotExist } from '../core/errors.ts';
import { getTransferReferenceVolumes } from '../liquid-classes/reference-volumes.ts';
import { getLiquidClassTipValues } from '../liquid-classes/tip-values.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import {
  checkDestination,
  checkDiscardedLabware,
  checkDropTipLocation,
  checkTiprack,
  findCollisionErrors,
} from './checks.ts';
import { findTiprackOfStep, getFirstDisposal } from './equipment.ts';
import { AIR_GAP_WELL_LOCATION, findPositionErrors, getWellLocation } from './positions.ts';
import { pythonStepCall } from './python-call.ts';
import {
  addAirGap,
  aspirate,
  blowOutAtDisposal,
  blowOutInWell,
  type Creators,
  dispense,
  finishElsewhere,
  finishInPlace,
  getFlowRate,
  hasFinalAirGap,
  mixInPlace,
  moveAbove,
  moveTo,
  moveToDisposal,
  prepare,
  prepareForVolume,
  releaseAirGap,
  retract,
  submerge,
  touchTipAfter,
  type WellPlace,
} from './sequences.ts';
import { makeStep, type Step } from './step.ts';
import { type ConsolidateArgs, DEST_WELL, SOURCE_WELL } from './step-args.ts';
import { finishTipLoad, makeTipChanges } from './tip-changes.ts';
import { takeGroups } from './tip-loads.ts';

/** Collects the same volume from several wells in one. */
export const consolidate: CommandCreator<ConsolidateArgs> = (args, invariantContext, robotState) => {
  const { pipette, sourceLabware, sourceWells, destLabware, destWell } = args;
  const wellsInTip = getWellsInTip(args, invariantContext, robotState);
  // No destination well means that the liquid goes to a disposal, which has no depth to test
  // positions against.
  const destDepth = destWell === null ? undefined : getDepth(destLabware, destWell, invariantContext);
  const targets = [{ side: 'aspirate' as const, labwareId: sourceLabware, wellName: sourceWells[0]! }];
  // All checks run even when the pipette is missing, so getWellsInTip has to cope with that and
  // answers 0. A count below 2 is an error, because a load of one well would collect nothing
  // together. Past this point the count is at least 2.
  const errors = [
    ...(robotState.pipettes[pipette] ? [] : [pipetteDoesNotExist({ pipette })]),
    ...checkDestination(args, invariantContext, robotState),
    ...checkDiscardedLabware(args, invariantContext, robotState),
    ...checkDropTipLocation(args, invariantContext, robotState),
    ...checkTiprack(args, invariantContext, robotState),
    ...(wellsInTip < 2 ? [multiAspirateVolumeTooHigh()] : []),
    ...findCollisionErrors(
      args,
      invariantContext,
      robotState,
      destWell === null
        ? targets
        : [...targets, { side: 'dispense', labwareId: destLabware, wellName: destWell }],
    ),
    ...findPositionErrors(args, 'dispense', destDepth),
  ];
  if (errors.length > 0) return { errors };

  const step = makeStep(args, invariantContext, robotState);
  const changeTip = makeTipChanges(step);
  const loads = takeGroups(sourceWells, wellsInTip).flatMap((wells, index, { length }) => {
    // With 'once' only the first load gets a tip, with 'always' each load does. A later load that
    // gets none works with the tip of the load before, and makeLoad is told so because that tip
    // may still hold an air gap.
    const getsTip = args.changeTip === 'always' || (args.changeTip === 'once' && index === 0);
    const isLast = index === length - 1;
    return [
      ...(getsTip ? changeTip() : []),
      ...makeLoad(step, wells, isLast, index > 0 && !getsTip),
      ...finishTipLoad(step, isLast),
    ];
  });
  // Gets the full list of source wells, not the groups, as it stands for the whole step.
  const python = pythonStepCall(step, sourceWells, destWell === null ? null : [destWell]);
  return reduceCommandCreators([...loads, python], invariantContext, robotState);
};

/** 0 when the pipette can't collect from several wells. */
function getWellsInTip(
  args: ConsolidateArgs,
  invariantContext: InvariantContext,
  robotState: RobotState,
): number {
  const pipetteSpecs = invariantContext.pipetteEntities[args.pipette]?.spec;
  if (!pipetteSpecs) return 0;
  // If no rack is found, the URI in the arguments still serves to look up the liquid class values.
  const tiprack = findTiprackOfStep(args, invariantContext, robotState);
  const tipValues = getLiquidClassTipValues(
    args.liquidClass,
    pipetteSpecs,
    tiprack?.labwareDefURI ?? args.tipRack,
  );
  // Conditioning and disposal volumes are null because they play no part when several wells are
  // collected into one.
  const { multiWellHandling } = getTransferReferenceVolumes({
    path: 'multiAspirate',
    volume: args.volume,
    pipetteSpecs,
    tiprackDefinition: tiprack?.def ?? null,
    conditioningByVolume: null,
    disposalByVolume: null,
    numAspirateWells: args.sourceWells.length,
    numDispenseWells: 1,
    aspirateAirGapByVolume: tipValues?.aspirate.retract.airGapByVolume ?? [],
  });
  return multiWellHandling.isSupported ? multiWellHandling.numWellsToFitInTip : 0;
}

/**
 * The commands of one tip load. The order matters: each air gap is released above the next well
 * before the tip goes into the liquid, and the pipette is prepared before it submerges. When the
 * destination is mixed, the dispense gets a push-out of 0 and the mix takes over args.pushOut, so
 * it isn't done twice.
 */
function makeLoad(
  step: Step<ConsolidateArgs>,
  wells: readonly string[],
  isLast: boolean,
  hasOldTip: boolean,
): Creators {
  const { args } = step;
  const { destLabware, destWell, mixInDestination } = args;
  // Three wells of 20 give one dispense of 60.
  const volume = args.volume * wells.length;
  const dest = destWell === null ? null : { labwareId: destLabware, wellName: destWell };
  return [
    ...prepareForVolume(step, args.volume),
    ...wells.flatMap((wellName, index) => {
      const source = { labwareId: args.sourceLabware, wellName };
      // Above the first well, the air to release is what the previous load left after dispensing,
      // if the tip was kept. Above later wells it is the gap drawn at the well before. With three
      // wells, the gaps of the first two go this way and the third is released in approach.
      const heldAirGap = hasOldTip ? args.dispenseAirGapVolume : null;
      return [
        ...moveAbove(step, source),
        ...releaseAirGap(step, index === 0 ? heldAirGap : args.aspirateAirGapVolume),
        ...(index === 0 ? [...prepareForVolume(step, volume), ...prepare(step)] : []),
        ...submerge(step, 'aspirate', source),
        ...aspirate(step, args.volume),
        ...retract(step, 'aspirate', source),
        ...touchTipAfter(step, 'aspirate', source, Boolean(args.aspirateAirGapVolume)),
        ...addAirGap(step, 'aspirate', source),
      ];
    }),
    ...approach(step, dest),
    ...dispense(step, volume, mixInDestination ? 0 : args.pushOut),
    ...(mixInDestination
      ? mixInPlace(step, mixInDestination, args.pushOut, {
          aspirate: getFlowRate(step, 'aspirate', mixInDestination.volume),
          dispense: getFlowRate(step, 'dispense', mixInDestination.volume),
        })
      : []),
    ...(dest ? retract(step, 'dispense', dest) : []),
    ...finishLoad(step, dest, isLast),
  ];
}

/**
 * Brings the full tip to the destination and lets out the last aspirate air gap. At a disposal the
 * air goes after the move. At a well the tip first goes to the air gap position, then down to the
 * submerge start, and the air leaves there, before the tip enters the liquid.
 */
function approach(step: Step<ConsolidateArgs>, dest: WellPlace | null): Creators {
  const { args } = step;
  const releaseAir = releaseAirGap(step, args.aspirateAirGapVolume, true);
  if (dest === null) return [...moveToDisposal(step, args.destLabware), ...releaseAir];
  const start = getWellLocation(args, 'dispense', 'Submerge');
  return [
    ...moveTo(step, dest, AIR_GAP_WELL_LOCATION),
    ...moveTo(step, dest, start, args.dispenseSubmergeSpeed),
    ...releaseAir,
    ...submerge(step, 'dispense', dest),
  ];
}

/** A blowout into the source counts as none. */
function finishLoad(step: Step<ConsolidateArgs>, dest: WellPlace | null, isLast: boolean): Creators {
  const { blowoutLocation } = step.args;
  const hasAirGap = hasFinalAirGap(step, isLast);
  if (blowoutLocation === null || blowoutLocation === SOURCE_WELL) {
    return finishInPlace(step, dest, hasAirGap);
  }
  // A blowout into the destination well needs a well. Without one the code goes on to the disposal
  // below.
  if (blowoutLocation === DEST_WELL && dest) {
    return finishInPlace(step, dest, hasAirGap, blowOutInWell(step, dest));
  }
  // Any other blowout location leads to the first disposal, whichever one was named. If there is
  // none, the blowout is left out but the rest of the finish still runs.
  const disposal = getFirstDisposal(step.invariantContext);
  return finishElsewhere(step, dest, hasAirGap, disposal ? blowOutAtDisposal(step, disposal) : []);
}

/**
 * Undefined when the labware or the well isn't known, so an unknown destination doesn't throw
 * while errors are being gathered.
 */
function getDepth(
  labwareId: string,
  wellName: string,
  { labwareEntities }: InvariantContext,
): number | undefined {
  return labwareEntities[labwareId]?.def.wells[wellName]?.depth;
}
