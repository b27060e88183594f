/*
 * Builds the commands that prepare a module and judges whether it is too hot to touch. Nothing is
 * sent from here: callers get plain lists, whose order matters when they are run. forModule joins
 * a list of command types with a module's id, and the heat check reads only the data already in
 * the module.
 */
import { type CreateCommand, type ModuleCommandType, toCommand } from '#contract/robot-api/commands.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createLogger } from '#core/helpers/logger.ts';
import {
  HEATERSHAKER_MODULE_TYPE,
  MODULE_HOT_TEMPERATURE,
  TEMPERATURE_MODULE_TYPE,
  THERMOCYCLER_MODULE_TYPE,
} from '#definitions/constants.ts';

const log = createLogger('modules');

/**
 * Kinds without an entry need no preparation and end up with an empty list.
 */
const PREPARATION_BY_MODULE_TYPE: Partial<Record<string, readonly ModuleCommandType[]>> = {
  [THERMOCYCLER_MODULE_TYPE]: [
    'thermocycler/deactivateLid',
    'thermocycler/deactivateBlock',
    'thermocycler/openLid',
  ],
  // The latch opens only while nothing shakes.
  [HEATERSHAKER_MODULE_TYPE]: [
    'heaterShaker/closeLabwareLatch',
    'heaterShaker/deactivateHeater',
    'heaterShaker/deactivateShaker',
    'heaterShaker/openLabwareLatch',
  ],
  [TEMPERATURE_MODULE_TYPE]: ['temperatureModule/deactivate'],
};

const STACKER_PREPARATION: readonly ModuleCommandType[] = [
  'unsafe/zevoStacker/closeLatch',
  'unsafe/zevoStacker/prepareShuttle',
];

const forModule = (moduleId: string, commandTypes: readonly ModuleCommandType[]): CreateCommand[] =>
  commandTypes.map(commandType => toCommand(commandType, { moduleId }));

/** What makes a module safe to be measured. */
export function getModulePrepCommands(module: AttachedModule): CreateCommand[] {
  // The caller gets the same empty list as for a kind without preparation; only the log tells them
  // apart.
  if (!module.id) {
    log.error('No module id for module prep commands', module);
    return [];
  }
  return forModule(module.id, PREPARATION_BY_MODULE_TYPE[module.moduleType] ?? []);
}

/** What brings a stacker's shuttle to where it starts. */
export function getStackerPrepareCommands({ id }: AttachedModule): CreateCommand[] {
  return forModule(id, STACKER_PREPARATION);
}

/** Too hot to be touched. */
export function isModuleHot(module: AttachedModule): boolean {
  switch (module.moduleType) {
    case HEATERSHAKER_MODULE_TYPE:
    case TEMPERATURE_MODULE_TYPE:
      return isHot(module.data.currentTemperature);
    case THERMOCYCLER_MODULE_TYPE:
      // One hot part is enough: a block at 20 with a lid at 105 counts as hot.
      return isHot(module.data.currentTemperature) || isHot(module.data.lidTemperature);
    default:
      return false;
  }
}

function isHot(temperature: number | null | undefined): boolean {
  // A missing reading, null or undefined, counts as not hot. The limit itself doesn't count
  // either; the tests place it between 48.9, which is not hot, and 49, which is.
  return temperature != null && temperature > MODULE_HOT_TEMPERATURE;
}
