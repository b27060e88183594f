import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import {
  ABSORBANCE_READER_TYPE,
  type ModuleType,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { useAttachedModules } from '../data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '../data/notified-queries.ts';
import { getFirstCalibratedPipette } from '../helpers/analysis.ts';
import { useAttachedPipettes } from '../robots/useAttachedPipettes.ts';

const HARDWARE_POLL_MS = 5000;

/** They have no offset, and so need no calibrated pipette that measures it. */
export const MODULE_TYPES_WITHOUT_CALIBRATION: readonly ModuleType[] = [
  ABSORBANCE_READER_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
  VACUUM_MODULE_TYPE,
];

/** The attached modules that have no place on the deck yet, or haven't been measured. */
export function useModulesRequiringSetup(): AttachedModule[] {
  const modules = useAttachedModules({ refetchInterval: HARDWARE_POLL_MS });
  const { data: deckConfiguration } = useNotifyDeckConfigurationQuery({
    refetchInterval: HARDWARE_POLL_MS,
    enabled: modules.length > 0,
  });
  if (deckConfiguration === undefined) return [];

  const placedSerialNumbers = deckConfiguration.map(fixture => fixture.quillmarkModuleSerialNumber);
  return modules.filter(module => {
    if (module.compatibleWithRobot === false) return false;
    const isUnmeasured = module.moduleOffset == null && !needsNoCalibration(module);
    return isUnmeasured || !placedSerialNumbers.includes(module.serialNumber);
  });
}

/** Those of them that can be set up now: measuring takes a calibrated pipette. */
export function useModulesNeedingCalibration(): AttachedModule[] {
  const modules = useModulesRequiringSetup();
  const hasCalibratedPipette = getFirstCalibratedPipette(useAttachedPipettes()) !== null;
  return hasCalibratedPipette ? modules : modules.filter(needsNoCalibration);
}

function needsNoCalibration({ moduleType }: AttachedModule): boolean {
  return MODULE_TYPES_WITHOUT_CALIBRATION.includes(moduleType);
}
