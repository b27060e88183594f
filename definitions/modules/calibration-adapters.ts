/*
 * Maps a module model to the load name of its calibration adapter. Three models have an entry.
 */
import {
  HEATERSHAKER_MODULE_V1,
  type ModuleModel,
  TEMPERATURE_MODULE_V2,
  THERMOCYCLER_MODULE_V2,
} from '#definitions/constants.ts';
import { logError } from '#definitions/log.ts';

/** Load names of the adapters on which modules are calibrated. */
const CALIBRATION_ADAPTERS: Readonly<Partial<Record<ModuleModel, string>>> = {
  [HEATERSHAKER_MODULE_V1]: 'quillmark_calibration_adapter_heatershaker_module',
  [TEMPERATURE_MODULE_V2]: 'quillmark_calibration_adapter_temperature_module',
  [THERMOCYCLER_MODULE_V2]: 'quillmark_calibration_adapter_thermocycler_module',
};

/**
 * Doesn't throw for a model without an adapter: it logs an error and returns null, so callers have
 * to handle null.
 */
export function getCalibrationAdapterLoadName(model: ModuleModel): string | null {
  const loadName = CALIBRATION_ADAPTERS[model];
  if (loadName == null) logError(`${model} does not have an associated calibration adapter`);
  return loadName ?? null;
}
