/*
 * Applies commands for magnetic modules, temperature modules, heater-shakers and plate readers to
 * the module state of the working record. Commands with fixed effects are built from a set of
 * changes, and the rest compute their values from the parameters. Heater-shaker and plate reader
 * updaters first resolve parameters that may stand for run-time parameters. When one of these
 * resolves to null, the command is logged and leaves the state alone, without adding to the
 * warnings of the record.
 */
import { logError } from '#definitions/log.ts';
import {
  resolveChoiceParameter,
  resolveNumberParameter,
  resolveStringParameter,
} from '../core/run-time-parameters.ts';
import type { ModuleStateByType } from '../robot-state/module-state.ts';
import { changeModuleState, changesModule, getStateOfType } from './module-access.ts';
import type { StateUpdater } from './state-updater.ts';

interface ModuleParams {
  moduleId: string;
}

type CelsiusParams = ModuleParams & { celsius: number };

// --- Magnetic and temperature modules ---

export const forMagneticModuleEngage = changesModule('magneticModuleType', { engaged: true });
export const forMagneticModuleDisengage = changesModule('magneticModuleType', { engaged: false });

/**
 * Setting a target puts the status back to approaching, even for the temperature already reached;
 * a wait for that same value then marks it as reached.
 */
export const forTemperatureModuleSetTarget: StateUpdater<CelsiusParams> = (
  { moduleId, celsius },
  _,
  working,
) =>
  changeModuleState(working, moduleId, 'temperatureModuleType', {
    targetTemperature: celsius,
    status: 'TEMPERATURE_APPROACHING_TARGET',
  });

/**
 * The simulation has no clock, so the wait itself marks the target as reached, provided it names
 * the current target. After a target of 37, waiting for 37 changes the status and waiting for 25
 * leaves it. A deactivated module has a null target, which no number equals.
 */
export const forTemperatureModuleWait: StateUpdater<ModuleParams & { celsius?: number }> = (
  { moduleId, celsius },
  _,
  working,
) => {
  const target = getStateOfType(working.robotState, moduleId, 'temperatureModuleType')?.targetTemperature;
  if (celsius === undefined || celsius !== target) return;
  changeModuleState(working, moduleId, 'temperatureModuleType', { status: 'TEMPERATURE_AT_TARGET' });
};

export const forTemperatureModuleDeactivate = changesModule('temperatureModuleType', {
  targetTemperature: null,
  status: 'TEMPERATURE_DEACTIVATED',
});

// --- Heater-shaker ---

export const forHeaterShakerSetTargetTemperature = setsHeaterShakerTarget(
  'forHeaterShakerSetTargetTemperature',
  'celsius',
  'targetTemp',
);
export const forHeaterShakerSetTargetShakeSpeed = setsHeaterShakerTarget(
  'forHeaterShakerSetTargetShakeSpeed',
  'rpm',
  'targetSpeed',
);

export const forHeaterShakerDeactivateHeater = changeResolved(
  'forHeaterShakerDeactivateHeater',
  'heaterShakerModuleType',
  { targetTemp: null },
);
export const forHeaterShakerStopShake = changeResolved('forHeaterShakerStopShake', 'heaterShakerModuleType', {
  targetSpeed: null,
});
export const forHeaterShakerOpenLatch = changeResolved('forHeaterShakerOpenLatch', 'heaterShakerModuleType', {
  latchOpen: true,
});
export const forHeaterShakerCloseLatch = changeResolved(
  'forHeaterShakerCloseLatch',
  'heaterShakerModuleType',
  { latchOpen: false },
);

/**
 * Has to stay a function declaration: the constants above call it while the module loads, and a
 * const arrow function would not be initialized by then. The same holds for changeResolved.
 */
function setsHeaterShakerTarget(
  updaterName: string,
  param: 'celsius' | 'rpm',
  member: 'targetTemp' | 'targetSpeed',
): StateUpdater<ModuleParams & { celsius?: number; rpm?: number }> {
  return (params, { runtimeParameters }, working) => {
    const moduleId = resolveStringParameter(params.moduleId, runtimeParameters);
    const target = resolveNumberParameter(params[param], runtimeParameters);
    // The parameter's own name is the key, so the log reads "celsius=null" or "rpm=null".
    if (moduleId === null || target === null) reportUnresolved(updaterName, { moduleId, [param]: target });
    else changeModuleState(working, moduleId, 'heaterShakerModuleType', { [member]: target });
  };
}

// --- Plate reader ---

export const forAbsorbanceReaderOpenLid = changeResolved(
  'forAbsorbanceReaderOpenLid',
  'absorbanceReaderType',
  { lidOpen: true },
);
export const forAbsorbanceReaderCloseLid = changeResolved(
  'forAbsorbanceReaderCloseLid',
  'absorbanceReaderType',
  { lidOpen: false },
);

export const forAbsorbanceReaderInitialize: StateUpdater<{
  moduleId: string;
  measureMode: string;
  sampleWavelengths: number[];
  referenceWavelength?: number | null;
}> = (params, { runtimeParameters }, working) => {
  const moduleId = resolveStringParameter(params.moduleId, runtimeParameters);
  const measureMode = resolveChoiceParameter(params.measureMode, ['single', 'multi'], runtimeParameters);
  const sampleWavelengths = params.sampleWavelengths.map(value =>
    resolveNumberParameter(value, runtimeParameters),
  );
  // Dropping the nulls lets the length check below find failures: 450 and an unresolved value
  // leave one wavelength of two, and the whole command is rejected rather than run with 450 alone.
  const wavelengths = sampleWavelengths.filter(value => value !== null);
  // Two kinds of absence must stay apart here: undefined means that no reference was given, which
  // is fine, and null means that one was given but could not be resolved.
  const referenceWavelength =
    params.referenceWavelength == null
      ? undefined
      : resolveNumberParameter(params.referenceWavelength, runtimeParameters);
  if (
    moduleId === null ||
    measureMode === null ||
    wavelengths.length < sampleWavelengths.length ||
    referenceWavelength === null
  ) {
    // An array in a template string prints null as an empty place, so each value becomes text
    // first and the log shows "450,null" instead of "450,".
    reportUnresolved('forAbsorbanceReaderInitialize', {
      moduleId,
      measureMode,
      sampleWavelengths: sampleWavelengths.map(String),
      referenceWavelength,
    });
    return;
  }
  const initialization = {
    mode: measureMode,
    wavelengths,
    ...(referenceWavelength !== undefined && { referenceWavelength }),
  };
  // Initializing also records the lid as closed.
  changeModuleState(working, moduleId, 'absorbanceReaderType', { initialization, lidOpen: false });
};

/** The module may be named by a run-time parameter. */
function changeResolved<Type extends keyof ModuleStateByType>(
  updaterName: string,
  type: Type,
  changes: Partial<NoInfer<ModuleStateByType[Type]>>,
): StateUpdater<ModuleParams> {
  return (params, { runtimeParameters }, working) => {
    const moduleId = resolveStringParameter(params.moduleId, runtimeParameters);
    if (moduleId === null) reportUnresolved(updaterName, { moduleId });
    else changeModuleState(working, moduleId, type, changes);
  };
}

/**
 * The resolved values are listed too, so that the null ones stand out, as in "moduleId=null".
 */
function reportUnresolved(updaterName: string, values: Record<string, unknown>): void {
  const list = Object.entries(values).map(([name, value]) => `${name}=${value}`);
  logError(`${updaterName}: arg resolved to null (${list.join(', ')})`);
}
