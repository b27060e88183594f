/*
 * Reduces a module's live data, a deck conflict and the calibration state to a single setup
 * status. The checks run from the most basic trouble to the last, and the first that applies wins.
 */
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createLogger } from '#core/helpers/logger.ts';
import {
  ABSORBANCE_READER_TYPE,
  HEATERSHAKER_MODULE_TYPE,
  MAGNETIC_MODULE_TYPE,
  TEMPERATURE_MODULE_TYPE,
  THERMOCYCLER_MODULE_TYPE,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import type { RunCalibrationStatus } from '#renderer/run-setup/readiness/calibration-status.ts';

const log = createLogger('modules');

export type ModuleSetupStatus =
  | 'locationConflict'
  | 'disconnected'
  | 'shuttleMissing'
  | 'needsHome'
  | 'connected'
  | 'needsCalibration'
  | 'calibrationBlocked';

/** How a module of the protocol stands; of several troubles the one to be solved first. */
export function getModuleSetupStatus(
  module: AttachedModule | null,
  hasConflict: boolean,
  calibration: RunCalibrationStatus,
): ModuleSetupStatus {
  // Comes before the null test, so a conflict is reported even while no module is attached.
  if (hasConflict) return 'locationConflict';
  if (module === null) return 'disconnected';
  if (module.moduleType === ZEVO_STACKER_MODULE_TYPE) {
    const { platformState, latchState } = module.data;
    if (platformState === 'missing') return 'shuttleMissing';
    // Extended with the latch closed is the only ready state; extended with an open latch still
    // gives 'needsHome'.
    return platformState === 'extended' && latchState === 'closed' ? 'connected' : 'needsHome';
  }
  if (!moduleNeedsCalibration(module)) return 'connected';
  return calibration.complete ? 'needsCalibration' : 'calibrationBlocked';
}

export function moduleNeedsCalibration({ moduleType, moduleOffset }: AttachedModule): boolean {
  switch (moduleType) {
    case ABSORBANCE_READER_TYPE:
    case VACUUM_MODULE_TYPE:
    case ZEVO_STACKER_MODULE_TYPE:
      return false;
    case TEMPERATURE_MODULE_TYPE:
    case THERMOCYCLER_MODULE_TYPE:
    case HEATERSHAKER_MODULE_TYPE:
    case MAGNETIC_MODULE_TYPE:
      // The loose comparison covers a missing offset as well as a date that is null or undefined.
      return moduleOffset?.last_modified == null;
    // An unknown type is logged and treated as needing no calibration, so its row reads as
    // connected.
    default:
      log.error(`unknown module type: ${moduleType as string}`);
      return false;
  }
}
