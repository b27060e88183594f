/*
 * Refuses moves that the deck or the state of a module rules out. Each check follows a stack of
 * labware down to the place that carries it and judges that place, so a plate on an adapter counts
 * as being where the adapter is. The checks read which modules are open or shaking but change
 * nothing; they return silently or fail with an error type and a message. Pipettes and the gripper
 * have separate checks because they need opposite things from a heater-shaker's latch.
 */
import {
  ABSORBANCE_READER_TYPE,
  HEATERSHAKER_MODULE_TYPE,
  type ModuleType,
  QM3_ROBOT_TYPE,
  THERMOCYCLER_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import {
  areQM2SlotsAdjacent,
  areQM2SlotsHorizontallyAdjacent,
  areZevoSlotsAdjacent,
} from '#definitions/deck/neighbors.ts';
import {
  getModuleType,
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isOnLabwareLocation,
} from '#definitions/modules/helpers.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
import { isTrash, toKey } from './deck-places.ts';
import {
  getLabware,
  getModule,
  type LabwareState,
  type PipetteState,
  type RobotState,
} from './robot-state.ts';

/**
 * The heater-shaker is not among them: its entry in `openModules` stands for a latch, which must
 * be closed for a pipette.
 */
const MODULES_WITH_LID: readonly ModuleType[] = [THERMOCYCLER_MODULE_TYPE, ABSORBANCE_READER_TYPE];

/** Fails where a pipette can't get into the labware's wells. */
export function checkPipetteCanReach(labwareId: string, pipette: PipetteState, state: RobotState): void {
  const labware = getLabware(state, labwareId);
  const { name, location } = labware;
  // Labware knows what it stands on but not what stands on it, so all labware is searched.
  const cover = [...state.labware.values()].find(
    other => isOnLabwareLocation(other.location) && other.location.labwareId === labwareId,
  );
  if (cover !== undefined) fail('LabwareCovered', `${cover.name} stands on ${name}`);
  const base = getBase(location, state);
  if (isNonDeckLocation(base) || isTrash(base)) fail('OutOfReach', `${name} is not on the deck`);
  // Matches the fourth column, A4 to D4: labware in C4 is refused, in C3 it passes.
  if (isAddressableAreaLocation(base) && /^[A-D]4$/.test(base.addressableAreaName)) {
    fail('OutOfReach', `No pipette reaches ${name} in ${base.addressableAreaName}`);
  }
  if (isModuleLocation(base)) {
    const { model } = getModule(state, base.moduleId);
    if (getModuleType(model) === ZEVO_STACKER_MODULE_TYPE) {
      fail('OutOfReach', `No pipette reaches ${name} in the stacker`);
    }
  }
  checkIsOpen(base, state);
  checkHeaterShakers(base, labware, pipette, state);
}

/** Fails where labware is loose, where something shakes, and where the heater-shaker is in the way. */
function checkHeaterShakers(
  base: LabwareLocation,
  { name, definition }: LabwareState,
  { specs }: PipetteState,
  state: RobotState,
): void {
  const isNewer = state.robotType === QM3_ROBOT_TYPE;
  // Labware on a module counts as being in the module's slot, which is how `isOnIt` recognizes the
  // heater-shaker's own labware.
  const slot = isModuleLocation(base) ? getModule(state, base.moduleId).location.slotName : toKey(base);
  // Looks at every heater-shaker on the deck, since one in a neighboring slot matters too.
  for (const { id, model, location } of state.modules.values()) {
    if (getModuleType(model) !== HEATERSHAKER_MODULE_TYPE) continue;
    const isOnIt = location.slotName === slot;
    const isNear = (isNewer ? areZevoSlotsAdjacent : areQM2SlotsAdjacent)(location.slotName, slot);
    if (state.shakingModules.has(id) && (isOnIt || isNear)) {
      fail(
        'ModuleShaking',
        `The heater-shaker in ${location.slotName} shakes while a pipette goes to ${name}`,
      );
    }
    // False on the newer robot, where an open latch therefore only blocks labware on the
    // heater-shaker itself.
    const isBeside = !isNewer && areQM2SlotsHorizontallyAdjacent(location.slotName, slot);
    if (state.openModules.has(id) && (isOnIt || isBeside)) {
      fail('LatchOpen', `The latch of the heater-shaker is open while a pipette goes to ${name}`);
    }
    // The older robot's pipettes with several channels are wide and low.
    if (specs.channels > 1 && !isNewer && (isBeside || (isNear && !definition.parameters.isTiprack))) {
      // A tip rack passes if its slot is near without being beside. Other labware is refused in
      // both cases.
      fail('OutOfReach', `Pipettes with several channels can't go to ${name} next to the heater-shaker`);
    }
  }
}

/** Fails for a place in a module whose lid is closed, as it is until the protocol opens it. */
export function checkIsOpen(location: LabwareLocation, state: RobotState): void {
  const base = getBase(location, state);
  // Places outside modules pass. An opened module passes too, whatever its type.
  if (!isModuleLocation(base) || state.openModules.has(base.moduleId)) return;
  const { model } = getModule(state, base.moduleId);
  if (MODULES_WITH_LID.includes(getModuleType(model))) fail('LidClosed', `The lid of ${model} is closed`);
}

/** Fails off the deck and where a latch is closed: the gripper can neither take labware there nor put any down. */
export function checkGripperCanReach(location: LabwareLocation, state: RobotState): void {
  const base = getBase(location, state);
  if (isNonDeckLocation(base)) fail('OutOfReach', 'The gripper reaches nothing off the deck');
  // Here the latch has to be open, the reverse of what pipettes need. Closed lids are not looked
  // at; that is left to `checkIsOpen`.
  if (!isModuleLocation(base) || state.openModules.has(base.moduleId)) return;
  const { model } = getModule(state, base.moduleId);
  if (getModuleType(model) === HEATERSHAKER_MODULE_TYPE)
    fail('LatchClosed', `The latch of ${model} is closed`);
}

/** Where the lowest labware of a stack stands. */
function getBase(location: LabwareLocation, state: RobotState): LabwareLocation {
  // Goes down one labware at a time: for a plate on an adapter on a module, the first step gives
  // the adapter's location, which names the module and ends the search.
  return isOnLabwareLocation(location)
    ? getBase(getLabware(state, location.labwareId).location, state)
    : location;
}
