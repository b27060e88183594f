/*
 * Checks the settings sent to modules against their limits and tracks which modules are open or
 * shaking. The result is a table from command type to handler, in which related commands share one
 * function. Open and shaking modules are kept in the robot state, while initialized plate readers
 * are known only to this set of handlers. Shaking and an open latch exclude each other: each of
 * the two commands fails while the other condition holds.
 */
import {
  HEATER_SHAKER_MAX_RPM,
  HEATER_SHAKER_MAX_TEMPERATURE,
  HEATER_SHAKER_MIN_RPM,
  LENGTH_UNITS,
  MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT,
  MAGNETIC_MODULE_MAX_HEIGHT,
  SPEED_UNITS,
  TEMPERATURE_MIN,
  TEMPERATURE_MODULE_MAX,
  TEMPERATURE_UNITS,
  THERMOCYCLER_BLOCK_MAX,
  THERMOCYCLER_LID_MAX,
  THERMOCYCLER_LID_MIN,
  VACUUM_MAX_GAUGE_PRESSURE,
  VACUUM_MIN_GAUGE_PRESSURE,
} from '#definitions/constants.ts';
import type { GeneralCommandParams } from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
import { type CommandHandlers, getModule, type RobotState } from './robot-state.ts';

const HEATER_SHAKER_MIN_TEMPERATURE = 37;

/** Commands that modules refuse beyond their limits, and those that open and close them. */
export function createModuleCommands(state: RobotState): CommandHandlers {
  type Params = GeneralCommandParams & { moduleId: string };
  // Nothing is removed from this set, so a reader stays initialized when its lid is opened or
  // closed afterwards.
  const initializedReaders = new Set<string>();

  function check(
    { moduleId }: Params,
    value: number | undefined,
    [min, max]: [min: number, max: number],
    unit: string,
  ) {
    // Both limits are allowed values. A missing value fails too, as does NaN, because neither
    // passes this test.
    if (value !== undefined && value >= min && value <= max) return {};
    const { model } = getModule(state, moduleId);
    return fail('BeyondLimits', `${model} takes from ${min} to ${max} ${unit}, not ${value}`);
  }
  // Shared by the single block temperature and the steps of a profile, so both keep the same
  // limits.
  const checkBlock = (params: Params, celsius: number | undefined) =>
    check(params, celsius, [TEMPERATURE_MIN, THERMOCYCLER_BLOCK_MAX], TEMPERATURE_UNITS);

  function runProfile(params: Params) {
    // Joins both forms of a profile. An element with steps is a group whose steps are checked in
    // turn; one without is itself a step and is wrapped in an array so that the same loop handles
    // it.
    for (const element of [...(params.profile ?? []), ...(params.profileElements ?? [])]) {
      for (const { celsius } of 'steps' in element ? element.steps : [element]) checkBlock(params, celsius);
    }
    return {};
  }

  function shake(params: Params) {
    // loadModule marks a heater-shaker as open, so a protocol has to close the latch before the
    // first shake.
    if (state.openModules.has(params.moduleId)) {
      fail('LatchOpen', 'The heater-shaker does not shake while its latch is open');
    }
    check(params, params.rpm, [HEATER_SHAKER_MIN_RPM, HEATER_SHAKER_MAX_RPM], SPEED_UNITS);
    // Reached only with an accepted speed. A refused one must not leave the module marked as
    // shaking, since that would block its latch.
    state.shakingModules.add(params.moduleId);
    return {};
  }

  function stopShaking({ moduleId }: Params) {
    // Removing an id that is not in the set does nothing, so stopping a shaker at rest succeeds.
    state.shakingModules.delete(moduleId);
    return {};
  }

  function read({ moduleId }: Params) {
    // Initializing also closes the lid in the state. After it, reading fails only if the lid has
    // been opened again.
    if (!initializedReaders.has(moduleId)) fail('ReaderNotInitialized', 'Initialize the plate reader first');
    if (state.openModules.has(moduleId)) fail('LidOpen', 'The plate reader measures only under its lid');
    return {};
  }

  // Serves lids and latches alike. The test matters for heater-shakers, since the commands here
  // mark no other modules as shaking.
  function open({ moduleId }: Params) {
    if (state.shakingModules.has(moduleId)) {
      fail('ModuleShaking', 'The latch of the heater-shaker stays closed while it shakes');
    }
    state.openModules.add(moduleId);
    return {};
  }

  // Closing has no precondition, and closing a module that is already closed changes nothing.
  function close({ moduleId }: Params) {
    state.openModules.delete(moduleId);
    return {};
  }

  return {
    'temperatureModule/setTargetTemperature': (params: Params) =>
      check(params, params.celsius, [TEMPERATURE_MIN, TEMPERATURE_MODULE_MAX], TEMPERATURE_UNITS),
    'thermocycler/setTargetBlockTemperature': (params: Params) => checkBlock(params, params.celsius),
    'thermocycler/setTargetLidTemperature': (params: Params) =>
      check(params, params.celsius, [THERMOCYCLER_LID_MIN, THERMOCYCLER_LID_MAX], TEMPERATURE_UNITS),
    'thermocycler/runProfile': runProfile,
    'thermocycler/runExtendedProfile': runProfile,
    'thermocycler/startRunExtendedProfile': runProfile,
    'magneticModule/engage': (params: Params) =>
      check(
        params,
        params.height,
        [MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT, MAGNETIC_MODULE_MAX_HEIGHT],
        LENGTH_UNITS,
      ),
    'heaterShaker/setTargetTemperature': (params: Params) =>
      check(
        params,
        params.celsius,
        [HEATER_SHAKER_MIN_TEMPERATURE, HEATER_SHAKER_MAX_TEMPERATURE],
        TEMPERATURE_UNITS,
      ),
    'heaterShaker/setShakeSpeed': shake,
    'heaterShaker/setAndWaitForShakeSpeed': shake,
    'heaterShaker/deactivateShaker': stopShaking,
    'vacuumModule/startSetVacuumPressure': (params: Params) =>
      check(params, params.gaugePressure, [VACUUM_MIN_GAUGE_PRESSURE, VACUUM_MAX_GAUGE_PRESSURE], 'mbar'),
    'thermocycler/openLid': open,
    // It measures its own light, for which the lid is down.
    'absorbanceReader/initialize'(params: Params) {
      // Remembered for later reads; the call to close then also supplies the empty result.
      initializedReaders.add(params.moduleId);
      return close(params);
    },
    'absorbanceReader/read': read,
    'absorbanceReader/openLid': open,
    'heaterShaker/openLabwareLatch': open,
    'thermocycler/closeLid': close,
    'absorbanceReader/closeLid': close,
    'heaterShaker/closeLabwareLatch': close,
  };
}
