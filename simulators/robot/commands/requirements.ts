/*
 * Refuses a command whose needs aren't met, before the robot carries it out. checkRequirements
 * first makes sure that the pipette and labware named are loaded, then runs the check that the
 * table holds for the command type, if there is one. A check passes by returning and refuses by
 * throwing a CommandError. To give a command a new requirement, add or extend its entry in the
 * table.
 */
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { CommandType, GeneralCommandParams, LabwareLocation } from '#definitions/protocol/types.ts';
import type { CommandContext, CommandParams } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { isByHand } from './durations.ts';
import { checkPipette } from './load-actions.ts';
import { checkArea, checkPlace } from './places.ts';
import { checkPickUp, checkTip } from './tips.ts';

/**
 * The context comes without wait, so a check can't let the robot's time pass.
 */
type Check = (params: CommandParams, context: Omit<CommandContext, 'wait'>) => void;

const needsTip: Check = (params, { session }) => checkTip(params, session);

const needsGripper: Check = (_, { instruments }) => {
  // A gripper that is attached but not ok is refused like a missing one.
  if (!instruments.find('extension')?.ok) {
    throw new CommandError('GripperNotAttachedError', 'No gripper is attached.');
  }
};

/**
 * moveLabware brings newLocation, load commands bring location. With neither, the place is
 * 'offDeck', which checkPlace accepts at once.
 */
const needsFreePlace: Check = ({ location, newLocation, labwareId }, context) =>
  checkPlace((newLocation ?? location ?? 'offDeck') as LabwareLocation, labwareId, context);

const needsPipette: Check = ({ mount }, { instruments }) => {
  // Any other value of mount, also a missing one, counts as a mount without a pipette.
  const pipette = mount === 'left' || mount === 'right' ? instruments.find(mount) : null;
  if (!pipette?.ok) {
    throw new CommandError('PipetteNotAttachedError', `No pipette is attached to the ${mount} mount.`);
  }
};

const needsArea: Check = ({ addressableAreaName }, context) =>
  checkArea(String(addressableAreaName), context);

/** What has to be there before the robot begins to move. */
const REQUIREMENTS: { [Type in CommandType]?: Check } = {
  // Here the pipette must also be of the right kind, whereas needsPipette accepts any that is ok.
  loadPipette: (params, { instruments }) => checkPipette(params, instruments),
  loadLabware: needsFreePlace,
  loadLid: needsFreePlace,
  loadLidStack: needsFreePlace,
  moveLabware(params, context) {
    // The gripper comes first: when it is missing and the place is taken too, the error is about
    // the gripper.
    if (!isByHand(params)) needsGripper(params, context);
    needsFreePlace(params, context);
  },
  moveToAddressableArea: needsArea,
  moveToAddressableAreaForDropTip: needsArea,

  pickUpTip: (params, { session }) => checkPickUp(params, session),
  dropTip: needsTip,
  dropTipInPlace(params, { session, robotType }) {
    // With this the older robot also drops tips of which it doesn't know.
    if (robotType === QM3_ROBOT_TYPE) checkTip(params, session);
  },
  aspirate: needsTip,
  aspirateInPlace: needsTip,
  aspirateWhileTracking: needsTip,
  airGapInPlace: needsTip,
  dispense: needsTip,
  dispenseInPlace: needsTip,
  dispenseWhileTracking: needsTip,
  touchTip: needsTip,
  liquidProbe: needsTip,
  tryLiquidProbe: needsTip,

  'absorbanceReader/openLid': needsGripper,
  'absorbanceReader/closeLid': needsGripper,
  'robot/openGripperJaw': needsGripper,
  'robot/closeGripperJaw': needsGripper,
  'unsafe/placeLabware': needsGripper,
  'unsafe/ungripLabware': needsGripper,
  'calibration/calibrateGripper': needsGripper,
  'calibration/calibrateModule': needsPipette,
  'calibration/calibratePipette': needsPipette,
};

/** Throws when something that the command needs isn't there. */
export function checkRequirements(
  commandType: CommandType,
  params: GeneralCommandParams,
  context: Omit<CommandContext, 'wait'>,
): void {
  // Has to come first, so that the checks in the table meet only pipette and labware ids that the
  // session knows.
  checkLoaded(commandType, params, context);
  REQUIREMENTS[commandType]?.(params, context);
}

/** Load commands may bring the id that they want to have. */
function checkLoaded(
  commandType: CommandType,
  { labwareId, pipetteId }: GeneralCommandParams,
  { session }: Omit<CommandContext, 'wait'>,
): void {
  // loadLiquid is the exception because the labware it names must already be there.
  if (commandType.startsWith('load') && commandType !== 'loadLiquid') return;
  // A command that names no pipette passes. Module ids aren't looked at here.
  if (pipetteId != null && !session.pipettes.some(({ id }) => id === pipetteId)) {
    throw new CommandError('PipetteNotLoadedError', `No pipette with the id "${pipetteId}" is loaded.`);
  }
  if (labwareId != null && !session.labware.some(({ id }) => id === labwareId)) {
    throw new CommandError('LabwareNotLoadedError', `No labware with the id "${labwareId}" is loaded.`);
  }
}
