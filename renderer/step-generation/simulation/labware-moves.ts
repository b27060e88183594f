/*
 * Applies a labware move to the working state. The labware and what lies on it are cut from their
 * old stack and set on the stack at the destination, and each piece gets a new list of what is
 * under it. Stacks run from top to bottom, starting with the piece itself and ending with the
 * place. A stacker keeps its own record of what is on its shuttle, so that is updated at both ends
 * of the move before the labware is placed.
 */
import { isLidDefinition } from '#definitions/labware/properties.ts';
import {
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isOnLabwareLocation,
  isSlotLocation,
} from '#definitions/modules/helpers.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import { getStackerShuttleArea } from '../robot-state/areas.ts';
import type { StackerLabwareSet } from '../robot-state/module-state.ts';
import {
  getLabwareOfSet,
  getStackAtSlotOrShuttle,
  getStackInSlot,
  getStackSlot,
  isVacuumDockArea,
  VACUUM_DOCK_MARKER,
} from '../robot-state/stacks.ts';
import type { InvariantContext, RobotState, RobotStateAndWarnings } from '../robot-state/types.ts';
import { placeLabware } from './labware-placement.ts';
import { changeModuleState } from './module-access.ts';
import type { StateUpdater } from './state-updater.ts';

/** Moves the labware with all that rests on it. */
export const forMoveLabware: StateUpdater<{ labwareId: string; newLocation: LabwareLocation }> = (
  { labwareId, newLocation },
  invariantContext,
  working,
) => {
  const { labware } = working.robotState;
  const state = labware[labwareId];
  // Labware that isn't in the state is passed over silently.
  if (state === undefined) return;
  const slot = getStackSlot(state.stack);
  const stack = getStackInSlot(labware, slot, labwareId);
  // Takes the labware and everything above it. In the stack lid, plate, adapter, B2, moving the
  // plate takes lid and plate and leaves the adapter.
  const moving = stack.slice(0, stack.indexOf(labwareId) + 1);
  // Base and node are both read from the state before the move.
  const base = getStackAtLocation(newLocation, invariantContext, working.robotState);
  const stackedOnNode = getNode(newLocation, invariantContext, working.robotState);

  // Must come before the shuttle is loaded: for a move back to the same stacker it would otherwise
  // clear the set just put there.
  takeFromShuttle(slot, labwareId, working);
  // The set is built from the bottom up, hence the reversal.
  putOnShuttle(newLocation, moving.toReversed(), invariantContext, working);
  // On base C1 the lid gets lid, plate, C1 and the plate gets plate, C1.
  const placements = Object.fromEntries(
    moving.map((id, index) => [id, { ...labware[id], stack: [...moving.slice(index), ...base] }]),
  );
  // Only the labware that was named rests on something new; the pieces above it keep their node.
  placements[labwareId] = { ...(placements[labwareId] ?? state), stackedOnNode };
  placeLabware(placements, invariantContext, working);
};

/** The stack on which something stands that is put there. */
export function getStackAtLocation(
  location: LabwareLocation,
  { moduleEntities }: InvariantContext,
  { labware, modules }: RobotState,
): string[] {
  if (isNonDeckLocation(location)) return [location];
  if (isModuleLocation(location)) {
    const { moduleId } = location;
    const module = modules[moduleId];
    // A module missing from the state is treated as a place off the deck.
    if (module === undefined) return [OFF_DECK];
    const { slot, moduleState } = module;
    if (moduleState.type === 'zevoStackerModuleType') return [slot];
    // Only for a vacuum module does what already stands there become the base. On other modules
    // the stack starts afresh from the module and its slot.
    const present =
      moduleState.type === 'vacuumModuleType'
        ? getStackAtSlotOrShuttle({ slot, labwareState: labware, modulesState: modules })
        : [];
    return present.length > 0 ? present : [moduleId, slot];
  }
  if (isSlotLocation(location)) return labware[location.slotName]?.stack ?? [location.slotName];
  if (isOnLabwareLocation(location)) {
    // Labware without a state still appears under the new piece, but as standing off the deck.
    return labware[location.labwareId]?.stack ?? [location.labwareId, OFF_DECK];
  }
  const { addressableAreaName: area } = location;
  if (!isVacuumDockArea(area)) return [area];
  const vacuumModule = Object.values(moduleEntities).find(({ type }) => type === 'vacuumModuleType');
  // The marker and the module go above the area, so the dock can be recognised from the stack
  // alone.
  return [VACUUM_DOCK_MARKER, ...(vacuumModule ? [vacuumModule.id] : []), area];
}

/** The thing itself on which the labware then rests. */
function getNode(
  location: LabwareLocation,
  { labwareEntities }: InvariantContext,
  { labware, modules }: RobotState,
): LabwareLocation {
  const module = isModuleLocation(location) ? modules[location.moduleId] : undefined;
  // Labware given to a stacker rests on its shuttle, so the shuttle's area replaces the module
  // where there is one.
  if (module?.moduleState.type === 'zevoStackerModuleType') {
    const area = getStackerShuttleArea(module.slot);
    return area === null ? location : { addressableAreaName: area };
  }
  if (module?.moduleState.type === 'vacuumModuleType') {
    const [top] = getStackAtSlotOrShuttle({
      slot: module.slot,
      labwareState: labware,
      modulesState: modules,
    });
    // The top entry may be a module or a slot instead of labware; then the location stands as
    // given.
    return top !== undefined && labwareEntities[top] ? { labwareId: top } : location;
  }
  return location;
}

function takeFromShuttle(slot: string, labwareId: string, working: RobotStateAndWarnings): void {
  for (const [moduleId, { slot: moduleSlot, moduleState }] of Object.entries(working.robotState.modules)) {
    if (moduleSlot !== slot || moduleState.type !== 'zevoStackerModuleType') continue;
    const set = moduleState.labwareOnShuttle;
    if (set === null || !getLabwareOfSet(set).includes(labwareId)) continue;
    // Taking the lid leaves the rest of the set on the shuttle. Taking any other piece of it
    // empties the shuttle.
    changeModuleState(working, moduleId, 'zevoStackerModuleType', {
      labwareOnShuttle: set.lidLabwareId === labwareId ? { ...set, lidLabwareId: null } : null,
    });
  }
}

function putOnShuttle(
  location: LabwareLocation,
  labwareFromBelow: readonly string[],
  invariantContext: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  if (labwareFromBelow.length === 0 || isNonDeckLocation(location) || isAddressableAreaLocation(location)) {
    return;
  }
  for (const [moduleId, { slot, moduleState }] of Object.entries(working.robotState.modules)) {
    // The stacker can be addressed by its module or by its slot. A location on other labware
    // matches neither, so it leaves the shuttles alone.
    const isTarget = isModuleLocation(location)
      ? location.moduleId === moduleId
      : isSlotLocation(location) && location.slotName === slot;
    if (!isTarget || moduleState.type !== 'zevoStackerModuleType') continue;
    changeModuleState(working, moduleId, 'zevoStackerModuleType', {
      labwareOnShuttle: toLabwareSet(labwareFromBelow, invariantContext),
    });
  }
}

function toLabwareSet(
  labwareFromBelow: readonly string[],
  { labwareEntities }: InvariantContext,
): StackerLabwareSet {
  const [first = '', second, third] = labwareFromBelow;
  // A single piece is always the primary labware, even if it is an adapter.
  if (second === undefined) return { adapterLabwareId: null, primaryLabwareId: first, lidLabwareId: null };
  const definition = labwareEntities[second]?.def;
  // Two pieces are ambiguous: plate and lid make a primary with a lid, adapter and plate an
  // adapter with a primary. The definition of the upper piece decides. Three are adapter, primary
  // and lid.
  return third === undefined && definition && isLidDefinition(definition)
    ? { adapterLabwareId: null, primaryLabwareId: first, lidLabwareId: second }
    : { adapterLabwareId: first, primaryLabwareId: second, lidLabwareId: third ?? null };
}
