import {
  ABSORBANCE_READER_TYPE,
  HEATERSHAKER_MODULE_TYPE,
  type ModuleType,
  THERMOCYCLER_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import {
  getModuleType,
  isAddressableAreaLocation,
  isModuleLocation,
  isNonDeckLocation,
  isOnLabwareLocation,
} from '#definitions/modules/helpers.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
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
  if (isNonDeckLocation(base)) fail('OutOfReach', `${name} is not on the deck`);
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
}

/** Fails for a place in a module whose lid is closed, as it is until the protocol opens it. */
export function checkIsOpen(location: LabwareLocation, state: RobotState): void {
  const base = getBase(location, state);
  if (!isModuleLocation(base) || state.openModules.has(base.moduleId)) return;
  const { model } = getModule(state, base.moduleId);
  if (MODULES_WITH_LID.includes(getModuleType(model))) fail('LidClosed', `The lid of ${model} is closed`);
}

/** Fails for a place that a latch holds: the gripper can neither take labware from there nor put any down. */
export function checkLatch(location: LabwareLocation, state: RobotState): void {
  const base = getBase(location, state);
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
