/*
 * Tests a compound step against the entities and the robot state before any command is built. Each
 * check returns a list, empty when all is well, so that a step can spread several of them into one
 * list and report every problem together. The collision check differs in that it takes the wells
 * to test from its caller.
 */
import { NOZZLE_LAYOUT_ALL } from '#definitions/pipettes/nozzle-layouts.ts';
import {
  type CommandCreatorError,
  dropTipLocationDoesNotExist,
  equipmentDoesNotExist,
  labwareDiscardedInTrash,
  labwareDoesNotExist,
  noTipOnPipette,
  possiblePipetteCollision,
} from '../core/errors.ts';
import { getLabwareSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import { getPipetteMovementSafety } from '../safety/movement.ts';
import { findTiprackOfStep, isDisposal, returnsTips } from './equipment.ts';
import type { Side } from './positions.ts';
import type { CompoundStepArgs } from './step-args.ts';

/* What can be said of a step before its first command. Each check gives its errors, or none. */

type Check = (
  args: CompoundStepArgs,
  invariantContext: InvariantContext,
  robotState: RobotState,
) => CommandCreatorError[];

/**
 * Looks in the robot state, not among the entities: the labware must have a place at the moment
 * the step begins.
 */
export const checkSourceLabware: Check = ({ commandCreatorFnName, sourceLabware }, _, { labware }) =>
  labware[sourceLabware]
    ? []
    : [labwareDoesNotExist({ actionName: commandCreatorFnName, labware: sourceLabware })];

/**
 * The destination may be labware or a trash bin or waste chute, since liquid can also be given to
 * a disposal.
 */
export const checkDestination: Check = ({ destLabware }, invariantContext) =>
  destLabware in invariantContext.labwareEntities || isDisposal(destLabware, invariantContext)
    ? []
    : [equipmentDoesNotExist()];

/**
 * One error is given even if source and destination both lie in the chute. Without a waste chute
 * entity the slots aren't looked at.
 */
export const checkDiscardedLabware: Check = (
  { sourceLabware, destLabware },
  { wasteChuteEntities },
  { labware },
) =>
  Object.keys(wasteChuteEntities).length > 0 &&
  [sourceLabware, destLabware].some(id => getLabwareSlot(id, labware) === 'gripperWasteChute')
    ? [labwareDiscardedInTrash()]
    : [];

/**
 * The location is either the URI of a tip rack, which means that tips are returned, or the id of a
 * disposal.
 */
export const checkDropTipLocation: Check = (args, invariantContext) =>
  returnsTips(args, invariantContext) || isDisposal(args.dropTipLocation, invariantContext)
    ? []
    : [dropTipLocationDoesNotExist()];

/**
 * With 'never' the rack is found through the tip that the pipette already holds, so finding none
 * is reported as a missing tip. In the other cases it is the rack labware that is missing.
 */
export const checkTiprack: Check = (args, invariantContext, robotState) => {
  if (findTiprackOfStep(args, invariantContext, robotState)) return [];
  const { commandCreatorFnName: actionName, changeTip, pipette, tipRack } = args;
  return changeTip === 'never'
    ? [noTipOnPipette({ actionName, pipette })]
    : [labwareDoesNotExist({ actionName, labware: tipRack })];
};

/** Only for pipettes that use a part of their nozzles. */
export function findCollisionErrors(
  args: CompoundStepArgs,
  invariantContext: InvariantContext,
  robotState: RobotState,
  targets: readonly { side: Side; labwareId: string; wellName: string }[],
): CommandCreatorError[] {
  const { pipette: pipetteId, primaryNozzle, nozzles: nozzleConfiguration } = args;
  if (nozzleConfiguration === NOZZLE_LAYOUT_ALL) return [];
  return targets.flatMap(({ side, labwareId, wellName }) => {
    // The side picks the offsets: 'aspirate' reads aspirateXOffset and aspirateYOffset. Each
    // target is tested on its own, so two bad wells give two errors.
    const { reason } = getPipetteMovementSafety({
      robotState,
      invariantContext,
      pipetteId,
      labwareId,
      wellLocationOffset: { x: args[`${side}XOffset`], y: args[`${side}YOffset`] },
      wellTargetName: wellName,
      primaryNozzle,
      nozzleConfiguration,
    });
    return reason ? [possiblePipetteCollision(reason)] : [];
  });
}
