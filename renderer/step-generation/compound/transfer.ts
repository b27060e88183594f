/*
 * Turns a transfer between paired wells, or from wells into a disposal, into a flat list of
 * command creators. The wells are matched first, then the equipment is checked, and only without
 * errors is a step made and the volume cut into loads that fit the tip beside its air gap. Each
 * load runs from an optional tip change to its blowout, and the load before it decides about the
 * tip. The list is run in order, so each creator sees the deck as the ones before left it, with
 * the Python call for the whole step at the end.
 */
import { logError } from '#definitions/log.ts';
import { type CommandCreator, reduceCommandCreators } from '../core/creators.ts';
import { type CommandCreatorError, pipetteDoesNotExist, pipetteVolumeExceeded } from '../core/errors.ts';
import type { InvariantContext } from '../robot-state/types.ts';
import { getPipetteEffectiveMaxVol } from '../tips/tip-volume.ts';
import {
  checkDestination,
  checkDiscardedLabware,
  checkDropTipLocation,
  checkSourceLabware,
  checkTiprack,
} from './checks.ts';
import { isDisposal } from './equipment.ts';
import { findPositionErrors } from './positions.ts';
import { pythonStepCall } from './python-call.ts';
import {
  addAirGap,
  aspirate,
  blowOut,
  blowOutAtDisposal,
  blowOutInSource,
  type Creators,
  dispense,
  finishElsewhere,
  finishInPlace,
  hasFinalAirGap,
  mixInPlace,
  moveAbove,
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
import { DEST_WELL, SOURCE_WELL, type TransferArgs } from './step-args.ts';
import { finishTipLoad, makeTipChanges } from './tip-changes.ts';

/** One filling of the tip. */
interface Load {
  source: WellPlace;
  /** Null for a trash bin or a waste chute. */
  dest: WellPlace | null;
  /**
   * An equal share of the volume for one well: 120 with room for 50 makes three loads of 40, not
   * 50, 50 and 20.
   */
  volume: number;
  /** Liquid of the load before may still be in the tip, behind air. */
  hasOldTip: boolean;
  /**
   * Last of the whole step, not of its well.
   */
  isLast: boolean;
}

/** Moves a volume from each source well to its destination well. */
export const transfer: CommandCreator<TransferArgs> = (args, invariantContext, robotState) => {
  // Throws on a mismatch instead of returning errors, so a caller that only looks at the result
  // won't see it.
  assertWellsMatch(args, invariantContext);
  const { pipette, sourceWells, destWells, volume } = args;
  const errors: CommandCreatorError[] = [];
  // Errors are gathered rather than returned at once, so that one run can report several. The
  // pipette must be known both to the robot state and to the invariant context.
  if (!robotState.pipettes[pipette] || !invariantContext.pipetteEntities[pipette]) {
    errors.push(pipetteDoesNotExist({ pipette }));
  }
  errors.push(
    ...checkSourceLabware(args, invariantContext, robotState),
    ...checkDiscardedLabware(args, invariantContext, robotState),
  );
  // These errors are returned alone: the ones gathered so far are left out, and destination and
  // tip rack are not checked.
  const dropTipErrors = checkDropTipLocation(args, invariantContext, robotState);
  if (dropTipErrors.length > 0) return { errors: dropTipErrors };
  errors.push(
    ...checkDestination(args, invariantContext, robotState),
    ...checkTiprack(args, invariantContext, robotState),
  );
  if (errors.length > 0) return { errors };

  const step = makeStep(args, invariantContext, robotState);
  // The air gap shares the tip with the liquid. A tip for 50 with a gap of 5 has room for 45, so a
  // volume of 100 takes three loads (2.22 rounded up).
  const maxVolume =
    getPipetteEffectiveMaxVol(pipette, invariantContext, step.tiprackUri) - (args.aspirateAirGapVolume ?? 0);
  // 149.4 is three times 49.8, and slightly more when divided.
  const loadsForEach = Math.ceil(Number((volume / maxVolume).toFixed(9)));
  // An air gap as large as the tip leaves no room, and a volume of 0 would give no loads; both end
  // here as an error instead of an empty or endless list.
  if (!(maxVolume > 0 && loadsForEach > 0 && Number.isFinite(loadsForEach))) {
    return { errors: [pipetteVolumeExceeded({ actionName: 'transfer', volume, maxVolume })] };
  }
  const { wells } = invariantContext.labwareEntities[args.sourceLabware]!.def;
  // Each source well is checked with its own depth, so the same error can come up once per well.
  const positionErrors = sourceWells.flatMap(well =>
    findPositionErrors(args, 'aspirate', wells[well]?.depth),
  );
  if (positionErrors.length > 0) return { errors: positionErrors };

  return reduceCommandCreators(
    [...makeLoads(step, loadsForEach), pythonStepCall(step, sourceWells, destWells)],
    invariantContext,
    robotState,
  );
};

/**
 * Repeats each pair of wells once per load, then walks the flat list, so that a load is compared
 * with the one before it even across wells. With two wells and three loads each, loads 0 to 2
 * serve the first well, 3 to 5 the second, and only load 5 is the last.
 */
function makeLoads(step: Step<TransferArgs>, loadsForEach: number): Creators {
  const { sourceLabware, destLabware, sourceWells, destWells, volume } = step.args;
  // Made once for the whole step, because it hands out the chosen tips one by one; a new one per
  // load would start again at the first tip.
  const changeTip = makeTipChanges(step);
  const pairs = sourceWells.flatMap((well, index) => {
    const destWell = destWells?.[index];
    const pair = {
      source: { labwareId: sourceLabware, wellName: well },
      dest: destWell === undefined ? null : { labwareId: destLabware, wellName: destWell },
      volume: volume / loadsForEach,
    };
    return Array.from({ length: loadsForEach }, () => pair);
  });
  return pairs.flatMap((pair, index) => {
    const previous = pairs[index - 1];
    const getsTip = needsNewTip(step.args, pair, previous);
    const load: Load = {
      ...pair,
      hasOldTip: previous !== undefined && !getsTip,
      isLast: index === pairs.length - 1,
    };
    // Call changeTip only for loads that get a tip, since each call uses up one of the chosen
    // tips.
    return [...(getsTip ? changeTip() : []), ...makeLoad(step, load), ...finishTipLoad(step, load.isLast)];
  });
}

/**
 * Looks only at the load directly before: under 'perSource', sources A1, A1, B1, A1 change the tip
 * at the first, third and fourth load.
 */
function needsNewTip(
  { changeTip }: TransferArgs,
  { source, dest }: Pick<Load, 'source' | 'dest'>,
  previous: Pick<Load, 'source' | 'dest'> | undefined,
): boolean {
  switch (changeTip) {
    case 'always':
      return true;
    case 'once':
      return previous === undefined;
    case 'perSource':
      return source.wellName !== previous?.source.wellName;
    case 'perDest':
      // A disposal has no well name, so on the first load both names would be undefined and equal,
      // and no tip would be picked up. Later loads into the disposal keep the tip.
      return previous === undefined || dest?.wellName !== previous.dest?.wellName;
    case 'never':
      return false;
  }
}

function makeLoad(step: Step<TransferArgs>, load: Load): Creators {
  const { args } = step;
  const { source, dest, volume } = load;
  // Null for a disposal, so nothing is mixed there. If a mix follows the dispense, the push-out is
  // handed to the mix and the dispense gets 0.
  const mixInDestination = dest && args.mixInDestination;
  // The order matters: old air leaves above the source before new liquid is drawn, and the air gap
  // drawn after the liquid must leave on the way into the destination, before the dispense.
  return [
    ...moveAbove(step, source),
    ...(load.hasOldTip ? releaseAirGap(step, args.dispenseAirGapVolume) : []),
    ...prepareForVolume(step, volume),
    ...prepare(step),
    ...submerge(step, 'aspirate', source),
    ...(args.mixBeforeAspirate ? mixInPlace(step, args.mixBeforeAspirate, 0) : []),
    ...(args.preWetTip ? mixInPlace(step, { volume, times: 1 }, 0) : []),
    ...aspirate(step, volume),
    ...retract(step, 'aspirate', source),
    ...touchTipAfter(step, 'aspirate', source, Boolean(args.aspirateAirGapVolume)),
    ...addAirGap(step, 'aspirate', source),
    ...(dest
      ? submerge(step, 'dispense', dest, releaseAirGap(step, args.aspirateAirGapVolume))
      : moveToDisposal(step, args.destLabware)),
    ...dispense(step, volume, mixInDestination ? 0 : args.pushOut),
    ...(mixInDestination ? mixInPlace(step, mixInDestination, args.pushOut) : []),
    ...(dest ? retract(step, 'dispense', dest) : []),
    ...finishLoad(step, load),
  ];
}

/**
 * Chooses the ending by the place of the blowout. The two well constants are compared first; other
 * values are looked up as the id of a trash bin, then of a waste chute.
 */
function finishLoad(step: Step<TransferArgs>, { source, dest, isLast }: Load): Creators {
  const { trashBinEntities, wasteChuteEntities } = step.invariantContext;
  const { blowoutLocation } = step.args;
  const hasAirGap = hasFinalAirGap(step, isLast);
  if (blowoutLocation === null) return finishInPlace(step, dest, hasAirGap);
  if (blowoutLocation === DEST_WELL) return finishInPlace(step, dest, hasAirGap, blowOut(step));
  if (blowoutLocation === SOURCE_WELL) {
    return finishElsewhere(step, dest, hasAirGap, blowOutInSource(step, source, hasAirGap));
  }
  if (trashBinEntities[blowoutLocation]) {
    return finishElsewhere(step, dest, hasAirGap, blowOutAtDisposal(step, blowoutLocation));
  }
  return wasteChuteEntities[blowoutLocation]
    ? finishInPlace(step, null, hasAirGap, blowOutAtDisposal(step, blowoutLocation))
    : [];
}

/**
 * Labware needs as many destination wells as source wells. A disposal needs null instead of a
 * list, and at least one source well.
 */
function assertWellsMatch(
  { destLabware, sourceWells, destWells }: TransferArgs,
  invariantContext: InvariantContext,
): void {
  const isWell = destLabware in invariantContext.labwareEntities;
  if (!isWell && !isDisposal(destLabware, invariantContext)) {
    // Only logs; a destination that is neither kind fails the match below and throws there.
    logError(
      `expected to determine if dest labware is a labware or waste chute with destLabware ${destLabware} but could not`,
    );
  }
  const isMatch = isWell
    ? destWells?.length === sourceWells.length
    : isDisposal(destLabware, invariantContext) && destWells === null && sourceWells.length > 0;
  if (!isMatch) {
    throw new Error(
      `Transfer command creator expected N:N source-to-dest wells ratio. Got ${sourceWells.length}:${destWells?.length} in labware`,
    );
  }
}
