/*
 * Works out where a mount ends up and keeps that point in the session. Most actions are a function
 * from parameters to a point, wrapped by moveTo, which stores the point and returns it; relative
 * moves, savePosition and probing build on the point stored last. Places are resolved by following
 * labware and modules down to a slot of the deck, so moving labware also changes where later moves
 * to its wells lead.
 */
import { randomUUID } from 'node:crypto';
import { getDeckDefFromRobotType, getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import type { CommandAction, CommandActions, CommandContext } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { HOME_POSITION } from './session.ts';

/** How far above the place a mount stops when a command only names the place. */
const CLEARANCE = 100;
const MAINTENANCE_POSITION: Point = { x: 150, y: 20, z: 180 };

const moveTo =
  (getPosition: (...details: Parameters<CommandAction>) => Point): CommandAction =>
  (params, context) => {
    // When getPosition throws, nothing is assigned and the mount stays where it was.
    context.session.position = getPosition(params, context);
    return { position: context.session.position };
  };

const moveToWell = moveTo(({ labwareId, wellName, wellLocation }, context) => {
  const labware = context.session.labware.find(({ id }) => id === labwareId);
  // Labware that isn't in the session has no location, so the home position serves as its corner
  // and only the offset is added.
  const corner = getPosition(labware?.location, context);
  const definition = context.session.definitions.get(labware?.definitionUri ?? '');
  const well = definition?.wells[wellName ?? 'A1'];
  const { x = 0, y = 0, z = 0 } = wellLocation?.offset ?? {};
  // A well's z is that of its bottom, so its depth leads to the top. With z 3 and depth 10, origin
  // 'bottom' gives 3 above the corner, and any other origin or none gives 13.
  const height = wellLocation?.origin === 'bottom' ? 0 : (well?.depth ?? 0);
  return {
    x: corner.x + (well?.x ?? 0) + x,
    y: corner.y + (well?.y ?? 0) + y,
    z: corner.z + (well?.z ?? 0) + height + z,
  };
});

/** Commands that move a mount; the robot knows where it stands. */
export const MOTION_ACTIONS: CommandActions = {
  home: moveTo(() => HOME_POSITION),
  moveToWell,
  moveToSlot: moveTo(({ slotName = '' }, context) => above(getPosition({ slotName }, context))),
  moveToAddressableArea: moveTo(({ addressableAreaName }, context) =>
    above(getPosition({ addressableAreaName: String(addressableAreaName) }, context)),
  ),
  moveToCoordinates: moveTo(({ coordinates }, { session }) => coordinates ?? session.position),
  moveRelative: moveTo(({ axis, distance = 0 }, { session: { position } }) => {
    // The copy matters: after homing, the session holds HOME_POSITION itself, and adding to it in
    // place would shift home for everyone.
    const moved = { ...position };
    if (axis === 'x' || axis === 'y' || axis === 'z') moved[axis] += distance;
    return moved;
  }),
  'calibration/moveToMaintenancePosition': moveTo(() => MAINTENANCE_POSITION),
  savePosition: (_, { session }) => ({ positionId: randomUUID(), position: session.position }),
  liquidProbe(params, context) {
    // The move is the same as for moveToWell. The liquid is then reported a fixed 20 below the
    // point reached: at z 100 it is 80.
    moveToWell(params, context);
    return { position: context.session.position, z_position: context.session.position.z - 20 };
  },

  'unsafe/placeLabware': (_, { gripper }) => {
    gripper.heldLabware = null;
  },
  'unsafe/ungripLabware': (_, { gripper }) => {
    gripper.heldLabware = null;
  },

  moveLabware({ labwareId, newLocation }, { session }) {
    const labware = session.labware.find(({ id }) => id === labwareId);
    // What stands on the labware keeps its own location, which names this labware by id, and so
    // moves along.
    if (labware != null) labware.location = newLocation as LabwareLocation;
    return {};
  },
};

function above({ x, y, z }: Point): Point {
  return { x, y, z: z + CLEARANCE };
}

/** The corner of the place, whatever lies beneath the labware. */
function getPosition(location: LabwareLocation | undefined, context: CommandContext): Point {
  const { session, robotType } = context;
  // Places given as a word, such as 'offDeck', have no coordinates.
  if (location == null || typeof location === 'string') return HOME_POSITION;
  if ('labwareId' in location) {
    // Goes down one level at a time: a lid on a plate in C2 gets the corner of C2, with no height
    // added for the plate.
    return getPosition(session.labware.find(({ id }) => id === location.labwareId)?.location, context);
  }
  if ('moduleId' in location) {
    return getPosition(session.modules.find(({ id }) => id === location.moduleId)?.location, context);
  }
  const name = 'slotName' in location ? location.slotName : location.addressableAreaName;
  const position = getPositionFromSlotId(name, getDeckDefFromRobotType(robotType));
  if (position == null) {
    throw new CommandError('AddressableAreaDoesNotExistError', `The deck has no place ${name}.`);
  }
  const [x, y, z] = position;
  return { x, y, z };
}
