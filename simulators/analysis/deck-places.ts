import {
  ABSORBANCE_READER_TYPE,
  QM2_THERMOCYCLER_SLOT,
  QM3_ROBOT_TYPE,
  type RobotType,
  THERMOCYCLER_MODULE_TYPE,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import {
  getAddressableAreaFromSlotId,
  getCutoutIdForSlotId,
  getDeckDefFromRobotType,
  getModuleAddressableAreas,
} from '#definitions/deck/lookups.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getModuleType, isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import type { LabwareLocation, LoadedModule, RunLocationSequence } from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
import { getLabware, getModule, type RobotState } from './robot-state.ts';

const OLDER_SLOTS = ['10', '11', '12', '7', '8', '9', '4', '5', '6', '1', '2', '3'];
const NEWER_SLOTS = ['A1', 'A2', 'A3', 'B1', 'B2', 'B3', 'C1', 'C2', 'C3', 'D1', 'D2', 'D3'];

/** Protocols may use the slot names of either robot: "5" and "C2" are one place. */
export function toSlotName(name: string, robotType: RobotType): string {
  if (name === QM2_THERMOCYCLER_SLOT) return '7';
  const [own, other] = robotType === QM3_ROBOT_TYPE ? [NEWER_SLOTS, OLDER_SLOTS] : [OLDER_SLOTS, NEWER_SLOTS];
  const slotName = own[other.indexOf(name)] ?? name;
  return getAddressableAreaFromSlotId(slotName, getDeckDefFromRobotType(robotType)) == null
    ? fail('SlotUnknown', `The deck has no slot ${name}`)
    : slotName;
}

/** The fourth column of the newer deck has areas instead of slots. */
export function toPlace(location: LabwareLocation, { robotType }: RobotState): LabwareLocation {
  if (typeof location !== 'object' || !('slotName' in location)) return location;
  const slotName = toSlotName(location.slotName, robotType);
  return /^[A-D]4$/.test(slotName) ? { addressableAreaName: slotName } : { slotName };
}

/** Slots and areas hold one thing; so does the top of a module or of other labware. */
export function checkIsFree(
  place: LabwareLocation,
  { labware, modules, fixtures, robotType }: RobotState,
): void {
  if (typeof place === 'string' || isTrash(place)) return;
  const key = toKey(place);
  const occupant =
    [...labware.values()].find(({ location }) => toKey(location) === key)?.name ??
    [...modules.values()].find(module => getSlots(module, robotType).includes(key))?.model ??
    fixtures.get(key);
  if (occupant != null) fail('PlaceOccupied', `${describePlace(place)} already holds ${occupant}`);
}

/** Labware stands on adapters and on other labware that its definition names; some stands on any. */
export function checkFitsOnto(
  place: LabwareLocation,
  { metadata, stackingOffsetWithLabware = {}, compatibleParentLabware }: LabwareDefinition,
  state: RobotState,
): void {
  if (!isOnLabwareLocation(place)) return;
  const { name, definition } = getLabware(state, place.labwareId);
  const { loadName } = definition.parameters;
  const fits =
    definition.allowedRoles?.includes('adapter') ||
    loadName in stackingOffsetWithLabware ||
    (compatibleParentLabware?.includes(loadName) ?? 'default' in stackingOffsetWithLabware);
  if (!fits) fail('LabwareDoesNotFit', `${metadata.displayName} does not fit onto ${name}`);
}

/** Commands may name a slot or the area in it. */
export function toKey(place: LabwareLocation): string {
  if (typeof place === 'string') return place;
  if ('slotName' in place) return place.slotName;
  return 'addressableAreaName' in place ? place.addressableAreaName : JSON.stringify(place);
}

/** The slots that a module takes up. */
export function getSlots({ model, location: { slotName } }: LoadedModule, robotType: RobotType): string[] {
  switch (getModuleType(model)) {
    case ZEVO_STACKER_MODULE_TYPE:
      // It is loaded into the third column, but stands beside it and leaves the slot free.
      return [slotName.replace('3', '4')];
    case ABSORBANCE_READER_TYPE:
    case VACUUM_MODULE_TYPE:
      // The lid or the manifold is put down beside it.
      return [slotName, slotName.replace('3', '4')];
    case THERMOCYCLER_MODULE_TYPE:
      return robotType === QM3_ROBOT_TYPE ? ['A1', 'B1'] : ['7', '8', '10', '11'];
    default:
      return [slotName];
  }
}

/** What is beneath a labware at the place, nearest first. */
export function getLocationSequence(place: LabwareLocation, state: RobotState): RunLocationSequence {
  if (typeof place === 'string') return [{ kind: 'notOnDeck', logicalLocationName: place }];
  if ('labwareId' in place) {
    const { id, lidId, location } = getLabware(state, place.labwareId);
    return [
      { kind: 'onLabware', labwareId: id, lidId: lidId ?? null },
      ...getLocationSequence(location, state),
    ];
  }
  if ('moduleId' in place) {
    const { moduleId } = place;
    if (place.kind === 'inStackerHopper') return [{ kind: 'inStackerHopper', moduleId }];
    const { model, location } = getModule(state, moduleId);
    const deck = getDeckDefFromRobotType(state.robotType);
    const [area = location.slotName] = getModuleAddressableAreas(model, location.slotName, deck);
    return [{ kind: 'onModule', moduleId }, ...getAreaSequence(area, state)];
  }
  return getAreaSequence('slotName' in place ? place.slotName : place.addressableAreaName, state);
}

function getAreaSequence(addressableAreaName: string, { robotType }: RobotState): RunLocationSequence {
  const cutoutId = getCutoutIdForSlotId(addressableAreaName, getDeckDefFromRobotType(robotType));
  return [
    { kind: 'onAddressableArea', addressableAreaName },
    ...(cutoutId == null ? [] : [{ kind: 'onCutoutFixture' as const, cutoutId }]),
  ];
}

export function isTrash(place: LabwareLocation): boolean {
  return (
    typeof place === 'object' &&
    'addressableAreaName' in place &&
    /trash|chute/i.test(place.addressableAreaName)
  );
}

function describePlace(place: Exclude<LabwareLocation, string>): string {
  if ('slotName' in place) return `Slot ${place.slotName}`;
  if ('addressableAreaName' in place) return `Slot ${place.addressableAreaName}`;
  return 'moduleId' in place ? 'The module' : 'The labware';
}
