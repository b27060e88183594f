import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { MODULE_TYPES_WITHOUT_CALIBRATION } from '#core/upkeep/modules-needing-setup.ts';

/** Only the newer robot measures its modules, and not all kinds of them. */
export function isModuleCalibrationApplicable({ moduleType }: AttachedModule, isZevo: boolean): boolean {
  return isZevo && !MODULE_TYPES_WITHOUT_CALIBRATION.includes(moduleType);
}

export function isModuleCalibrated({ moduleOffset }: AttachedModule): boolean {
  return moduleOffset?.last_modified != null;
}

/** Its temperature isn't left to itself. */
export function isHeatingOrCooling(module: AttachedModule): boolean {
  switch (module.moduleType) {
    case 'temperatureModuleType':
      return module.data.status !== 'idle';
    case 'heaterShakerModuleType':
      return module.data.temperatureStatus !== 'idle';
    case 'thermocyclerModuleType':
      return module.data.lidTemperatureStatus !== 'idle' || module.data.status !== 'idle';
    default:
      return false;
  }
}
