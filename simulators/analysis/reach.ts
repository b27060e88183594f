import {
  ABSORBANCE_READER_TYPE,
  HEATERSHAKER_MODULE_TYPE,
  type ModuleType,
  QM3_ROBOT_TYPE,
  THERMOCYCLER_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { areQM2SlotsAdjacent, areZevoSlotsAdjacent } from '#definitions/deck/neighbors.ts';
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
import { getLabware, getModule, type RobotState } from './robot-state.ts';

const MODULES_WITH_LID: readonly ModuleType[] = [THERMOCYCLER_MODULE_TYPE, ABSORBANCE_READER_TYPE];

/** Fails where a pipette can't get into the labware's wells. */
export function checkPipetteCanReach(labwareId: string, state: RobotState): void {
  const { name, location } = getLabware(state, labwareId);
  const cover = [...state.labware.values()].find(
    other => isOnLabwareLocation(other.location) && other.location.labwareId === labwareId,
  );
  if (cover !== undefined) fail('LabwareCovered', `${cover.name} stands on ${name}`);
  const base = getBase(location, state);
  if (isNonDeckLocation(base) || isTrash(base)) fail('OutOfReach', `${name} is not on the deck`);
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
  checkHeaterShakers(base, name, state);
}

/** Fails where labware is loose, or where something shakes on which or beside which the pipette would work. */
function checkHeaterShakers(base: LabwareLocation, name: string, state: RobotState): void {
  const module = isModuleLocation(base) ? getModule(state, base.moduleId) : null;
  if (
    module &&
    getModuleType(module.model) === HEATERSHAKER_MODULE_TYPE &&
    state.openModules.has(module.id)
  ) {
    fail('LatchOpen', `The latch that holds ${name} is open`);
  }
  const slot = module?.location.slotName ?? toKey(base);
  const areAdjacent = state.robotType === QM3_ROBOT_TYPE ? areZevoSlotsAdjacent : areQM2SlotsAdjacent;
  for (const id of state.shakingModules) {
    const { slotName } = getModule(state, id).location;
    if (slotName === slot || areAdjacent(slotName, slot)) {
      fail('ModuleShaking', `The heater-shaker in ${slotName} shakes while a pipette goes to ${name}`);
    }
  }
}

/** Fails for a place in a module whose lid is closed, as it is until the protocol opens it. */
export function checkIsOpen(location: LabwareLocation, state: RobotState): void {
  const base = getBase(location, state);
  if (!isModuleLocation(base) || state.openModules.has(base.moduleId)) return;
  const { model } = getModule(state, base.moduleId);
  if (MODULES_WITH_LID.includes(getModuleType(model))) fail('LidClosed', `The lid of ${model} is closed`);
}

/** Fails off the deck and where a latch is closed: the gripper can neither take labware there nor put any down. */
export function checkGripperCanReach(location: LabwareLocation, state: RobotState): void {
  const base = getBase(location, state);
  if (isNonDeckLocation(base)) fail('OutOfReach', 'The gripper reaches nothing off the deck');
  if (!isModuleLocation(base) || state.openModules.has(base.moduleId)) return;
  const { model } = getModule(state, base.moduleId);
  if (getModuleType(model) === HEATERSHAKER_MODULE_TYPE)
    fail('LatchClosed', `The latch of ${model} is closed`);
}

/** Where the lowest labware of a stack stands. */
function getBase(location: LabwareLocation, state: RobotState): LabwareLocation {
  return isOnLabwareLocation(location)
    ? getBase(getLabware(state, location.labwareId).location, state)
    : location;
}
