/*
 * Decides whether the body of a multi-channel pipette fits where a well sends it, and names the
 * first obstacle found. The vacuum collar is asked about first. Only if that finds nothing is the
 * outline of the pipette worked out from the target point, the nozzle map and the tip length. The
 * outline is then held against the deck limits, the thermocycler lid and the stacks in the
 * neighbouring slots, in that order. Plan view and height are compared separately, and both must
 * clash for the lid or a neighbour to count. The robot state is only read.
 */
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { STAGING_AREA_SLOTS, THERMOCYCLER_AREA, ZEVO_SLOT_TO_CUTOUT } from '#definitions/deck/constants.ts';
import {
  getAddressableAreaFromSlotId,
  getDeckDefFromRobotType,
  getPositionFromSlotId,
} from '#definitions/deck/lookups.ts';
import { getQM2SlotNeighbors, getZevoSlotNeighbors } from '#definitions/deck/neighbors.ts';
import type { AddressableArea, DeckDefinition } from '#definitions/deck/types.ts';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import { addPoints, type Point, pointFromCoordinates } from '#definitions/geometry/point.ts';
import { NOZZLE_LAYOUT_ROW, type NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import { getRobotDefinition } from '#definitions/robots/lookups.ts';
import { getLabwareSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, LabwareEntity, RobotState } from '../robot-state/types.ts';
import { getAreaStackHeight } from './area-height.ts';
import { getReservoirCenteringOffset } from './centering.ts';
import { getTipOverlap } from './tip-overlap.ts';
import type { PipetteMovementSafety, UnsafePipetteMovementReason } from './unsafe-movement.ts';
import { getVacuumCollarCollision } from './vacuum-collar.ts';

export interface PipetteMovement {
  robotState: RobotState;
  invariantContext: InvariantContext;
  pipetteId: string;
  labwareId: string;
  /**
   * An axis left out counts as 0.
   */
  wellLocationOffset?: Partial<Point>;
  /**
   * With null there is no target point, so the movement passes unchecked.
   */
  wellTargetName: string | null;
  primaryNozzle: string;
  nozzleConfiguration: NozzleLayout;
  /** The pipette is to be taken as holding a tip from this rack. */
  tiprackId?: string;
}

/** As seen from above. */
interface Rectangle {
  left: number;
  right: number;
  /**
   * y grows towards the back, so `back` is the larger of the two.
   */
  back: number;
  front: number;
}

/** The pipette's outline, at the height of its nozzles. */
interface PipetteBox extends Rectangle {
  z: number;
}

/** Where the lid of an open thermocycler is. */
const THERMOCYCLER_LID_BOX: PipetteBox = { left: -43.25, right: 128.75, back: 454.9, front: 402, z: 211.91 };

/**
 * One object shared by all passing answers, so callers must not write to it.
 */
const SAFE: PipetteMovementSafety = { isSafe: true };

/** Whether the body of a multi-channel pipette has room where the pipette is to go. */
export function getPipetteMovementSafety(movement: PipetteMovement): PipetteMovementSafety {
  const { invariantContext, pipetteId, labwareId, wellTargetName } = movement;
  const pipetteSpecs = invariantContext.pipetteEntities[pipetteId]?.spec;
  const labware = invariantContext.labwareEntities[labwareId];
  // An unknown pipette or labware passes too: there is nothing to measure, and this check doesn't
  // report it.
  if (!pipetteSpecs || !labware || !wellTargetName || pipetteSpecs.channels === 1) return SAFE;
  // `??` keeps the geometry from being worked out once a collar is in the way. The spreads hand
  // over the labware entities and the nozzle choice that the collar check reads.
  const reason =
    getVacuumCollarCollision({
      ...movement,
      ...invariantContext,
      channels: pipetteSpecs.channels,
      labwareState: movement.robotState.labware,
      modules: movement.robotState.modules,
    }) ?? findCollision(movement, pipetteSpecs, labware, wellTargetName);
  return reason ? { isSafe: false, reason } : SAFE;
}

function findCollision(
  movement: PipetteMovement,
  pipetteSpecs: PipetteV2Specs,
  labware: LabwareEntity,
  wellName: string,
): UnsafePipetteMovementReason | null {
  const { robotState, invariantContext } = movement;
  // The deck follows from the pipette's category, not from the robot state. All positions and
  // limits below are taken from it.
  const isZevo = pipetteSpecs.displayCategory === 'ZEVO';
  const deck = getDeckDefFromRobotType(isZevo ? QM3_ROBOT_TYPE : QM2_ROBOT_TYPE);
  const box = getPipetteBoundingBox(movement, pipetteSpecs, labware, wellName, deck);

  if (!isWithinDeckExtents(box, pipetteSpecs.channels, deck)) return { type: 'outsidePipetteExtents' };
  // The lid has one fixed place in deck coordinates, so it is enough to know that some
  // thermocycler is in the protocol, whichever labware is the target.
  const hasThermocycler = Object.values(invariantContext.moduleEntities).some(
    ({ type }) => type === 'thermocyclerModuleType',
  );
  if (hasThermocycler && isThermocyclerLidCollision(box)) return { type: 'thermocyclerLidCollision' };

  // A neighbour is in the way only if its rectangle meets the outline and its stack reaches the
  // nozzle height. Equal heights count as a collision. The first such neighbour is the one
  // reported.
  const area = getNeighborAreas(getLabwareSlot(labware.id, robotState.labware), invariantContext, deck).find(
    neighbor =>
      rectanglesOverlap(box, getAreaRectangle(neighbor, deck)) &&
      getAreaStackHeight(neighbor, deck, invariantContext, robotState) >= box.z,
  );
  return area ? { type: 'adjacentAdressableAreaCollision', addressableAreaCausingCollision: area } : null;
}

/**
 * Works back from the tip to the body. The target less the nozzle's own offset gives the pipette's
 * origin, and the corner offsets are added to that. With a target x of 200, a nozzle at 10 and a
 * left corner at -5, the origin is at 190 and the left edge at 185.
 */
function getPipetteBoundingBox(
  movement: PipetteMovement,
  pipetteSpecs: PipetteV2Specs,
  labware: LabwareEntity,
  wellName: string,
  deck: DeckDefinition,
): PipetteBox {
  const { nozzleConfiguration, primaryNozzle } = movement;
  const target = getTarget(movement, pipetteSpecs, labware, wellName, deck);
  const { nozzleMap, pipetteBoundingBoxOffsets } = pipetteSpecs;
  const [nozzleX, nozzleY] = nozzleMap[primaryNozzle] ?? [0, 0];
  // A row of nozzles over labware with a single well per column is centred on the target instead
  // of having its primary nozzle there.
  const isRowInOneWell = nozzleConfiguration === NOZZLE_LAYOUT_ROW && labware.def.ordering[0]?.length === 1;
  // The far end is the nozzle of column 12 in the same row; in all other cases it is the primary
  // nozzle itself, so the mean below changes nothing. With ends at 0 and 99 the origin is shifted
  // by 49.5.
  const [otherEndX] = (isRowInOneWell && nozzleMap[`${primaryNozzle.charAt(0)}12`]) || [nozzleX];
  const [left, back] = pipetteBoundingBoxOffsets.backLeftCorner;
  const [right, front] = pipetteBoundingBoxOffsets.frontRightCorner;
  const x = target.x - (nozzleX + otherEndX) / 2;
  const y = target.y - nozzleY;
  // The corners are measured from the pipette's origin, not from the primary nozzle. Changing that
  // nozzle therefore moves the whole outline over the deck.
  return {
    left: x + left,
    right: x + right,
    back: y + back,
    front: y + front,
    z: target.z + getTipReach(movement, pipetteSpecs),
  };
}

/** Where the primary nozzle's tip goes. */
function getTarget(
  movement: PipetteMovement,
  { channels }: PipetteV2Specs,
  { def }: LabwareEntity,
  wellName: string,
  deck: DeckDefinition,
): Point {
  const { nozzleConfiguration, primaryNozzle, wellLocationOffset } = movement;
  const centering = getReservoirCenteringOffset(def, wellName, {
    channels,
    nozzleConfiguration,
    primaryNozzle,
  });
  // All parts are added in deck coordinates: the labware's corner, the well within it, the
  // caller's offset and the sideways centring, which leaves the height alone.
  const target = addPoints(
    getLabwarePosition(movement, deck),
    def.wells[wellName] ?? { x: 0, y: 0, z: 0 },
    { x: 0, y: 0, z: 0, ...wellLocationOffset },
    { ...centering, z: 0 },
  );
  // Without a tip, x and y stay as they are, but the height becomes that of the labware, so the
  // depth of the well and the z offset drop out.
  return hasTip(movement) ? target : { ...target, z: getLabwareDimensions(def).zDimension };
}

function getLabwarePosition({ robotState, labwareId }: PipetteMovement, deck: DeckDefinition): Point {
  const { labware, modules } = robotState;
  // The stack lists the modules under the labware as well, so a plate on an adapter on the
  // thermocycler is found too.
  const isOnThermocycler = labware[labwareId]?.stack.some(
    id => modules[id]?.moduleState.type === 'thermocyclerModuleType',
  );
  // Labware in a thermocycler does not sit at the corner of its slot. Its place is slot B1 plus
  // the offset of the thermocycler area, both from the QM3 deck.
  if (isOnThermocycler) {
    const zevoDeck = getDeckDefFromRobotType(QM3_ROBOT_TYPE);
    const [slot, area] = [
      getPositionFromSlotId('B1', zevoDeck),
      getAddressableAreaFromSlotId(THERMOCYCLER_AREA, zevoDeck)?.offsetFromCutoutFixture,
    ].map(position => pointFromCoordinates(position ?? [0, 0, 0]));
    return addPoints(slot!, area!);
  }
  // A slot the deck doesn't know puts the labware at the deck's origin.
  return pointFromCoordinates(getPositionFromSlotId(getLabwareSlot(labwareId, labware), deck) ?? [0, 0, 0]);
}

/**
 * A rack that is named outranks the tracked state, so a movement can be checked before the tip has
 * been picked up.
 */
function hasTip({ robotState, pipetteId, tiprackId }: PipetteMovement): boolean {
  return tiprackId !== undefined || (robotState.tipState.pipettes[pipetteId]?.hasTip ?? false);
}

/** From the end of the tip to the nozzle. */
function getTipReach(movement: PipetteMovement, pipetteSpecs: PipetteV2Specs): number {
  const { robotState, invariantContext, pipetteId, tiprackId, nozzleConfiguration } = movement;
  const rackId = tiprackId ?? robotState.tipState.pipettes[pipetteId]?.tiprackURI;
  const rack = rackId == null ? undefined : invariantContext.labwareEntities[rackId];
  // Without a known rack there is no length to add, and the nozzles are taken to be at the target
  // height.
  if (!rack) return 0;
  const tipLength = hasTip(movement) ? (rack.def.parameters.tipLength ?? 0) : 0;
  const tiprackUri = rack.labwareDefURI;
  // The nozzle sits inside the tip, so that part of the length doesn't count. A 60 mm tip with 10
  // mm of overlap puts the nozzles 50 mm above its end.
  return tipLength - getTipOverlap({ pipetteSpecs, tiprackUri, nozzles: nozzleConfiguration });
}

function isWithinDeckExtents(box: Rectangle, channels: number, deck: DeckDefinition): boolean {
  const { extents, paddingOffsets } = getRobotDefinition(deck.robot.model);
  const { leftSide, rightSide, front, rear } = paddingOffsets;
  // Sideways limits apply to 96 channels only. On each side the edge farthest from the limit is
  // compared, so an outline may stick out in part and fails once all of it is past the padded
  // limit.
  const fitsSideways = channels !== 96 || (box.right >= leftSide && box.left <= extents[0] + rightSide);
  return fitsSideways && box.back >= front && box.front <= extents[1] + rear;
}

function isThermocyclerLidCollision(box: PipetteBox): boolean {
  return rectanglesOverlap(box, THERMOCYCLER_LID_BOX) && box.z <= THERMOCYCLER_LID_BOX.z;
}

/**
 * Staging slots matter for the QM3 only, where they count as neighbours if a staging area is
 * fitted.
 */
function getNeighborAreas(
  slot: string,
  { stagingAreaEntities }: InvariantContext,
  deck: DeckDefinition,
): AddressableArea[] {
  const stagingCutouts = Object.values(stagingAreaEntities).map(({ location }) => location);
  // Keeps one entry per staging slot, in the order of the constant, with null where no staging
  // area occupies the cutout.
  const stagingSlots = STAGING_AREA_SLOTS.map(name =>
    stagingCutouts.includes(ZEVO_SLOT_TO_CUTOUT[name]!) ? name : null,
  );
  const neighbors =
    deck.robot.model === QM3_ROBOT_TYPE
      ? getZevoSlotNeighbors(slot, stagingSlots)
      : getQM2SlotNeighbors(slot);
  // Neighbours without an addressable area on this deck are dropped.
  return neighbors.flatMap(id => getAddressableAreaFromSlotId(id, deck) ?? []);
}

function getAreaRectangle({ id, boundingBox }: AddressableArea, deck: DeckDefinition): Rectangle {
  // The position is the front left corner. Comparisons with NaN are false, so an area without a
  // position overlaps nothing.
  const [left, front] = getPositionFromSlotId(id, deck) ?? [Number.NaN, Number.NaN];
  return { left, right: left + boundingBox.xDimension, front, back: front + boundingBox.yDimension };
}

/** Touching counts. */
function rectanglesOverlap(a: Rectangle, b: Rectangle): boolean {
  // Both axes must meet: slots in the same row but far apart overlap from front to back and still
  // don't collide.
  return a.right >= b.left && a.left <= b.right && a.back >= b.front && a.front <= b.back;
}
