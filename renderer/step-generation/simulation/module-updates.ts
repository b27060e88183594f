import { logError } from '#definitions/log.ts';
import {
  resolveChoiceParameter,
  resolveNumberParameter,
  resolveStringParameter,
} from '../core/run-time-parameters.ts';
import type { HeaterShakerModuleState, ModuleStateByType } from '../robot-state/module-state.ts';
import type { InvariantContext, RobotStateAndWarnings } from '../robot-state/types.ts';
import { changeModuleState, changesModule, getStateOfType } from './module-access.ts';
import type { StateUpdater } from './state-updater.ts';

interface ModuleParams {
  moduleId: string;
}

type CelsiusParams = ModuleParams & { celsius: number };

// --- Magnetic and temperature modules ---

export const forMagneticModuleEngage = changesModule('magneticModuleType', {
  engaged: true,
});
export const forMagneticModuleDisengage = changesModule('magneticModuleType', {
  engaged: false,
});

export const forTemperatureModuleSetTarget: StateUpdater<CelsiusParams> = (
  { moduleId, celsius },
  _,
  working,
) =>
  changeModuleState(working, moduleId, 'temperatureModuleType', {
    targetTemperature: celsius,
    status: 'TEMPERATURE_APPROACHING_TARGET',
  });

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

type HeaterShakerParams = { moduleId: string; celsius?: number; rpm?: number };

export const forHeaterShakerSetTargetTemperature: StateUpdater<HeaterShakerParams> = (
  { moduleId, celsius },
  invariantContext,
  working,
) => {
  const change = (targetTemp: number) => ({ targetTemp });
  setHeaterShakerTarget(
    'forHeaterShakerSetTargetTemperature',
    moduleId,
    { celsius },
    change,
    invariantContext,
    working,
  );
};

export const forHeaterShakerSetTargetShakeSpeed: StateUpdater<HeaterShakerParams> = (
  { moduleId, rpm },
  invariantContext,
  working,
) => {
  const change = (targetSpeed: number) => ({ targetSpeed });
  setHeaterShakerTarget(
    'forHeaterShakerSetTargetShakeSpeed',
    moduleId,
    { rpm },
    change,
    invariantContext,
    working,
  );
};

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

function setHeaterShakerTarget(
  updaterName: string,
  rawModuleId: string,
  target: Record<string, number | undefined>,
  change: (value: number) => Partial<HeaterShakerModuleState>,
  { runtimeParameters }: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  const [name, raw] = Object.entries(target)[0]!;
  const moduleId = resolveStringParameter(rawModuleId, runtimeParameters);
  const value = resolveNumberParameter(raw, runtimeParameters);
  if (moduleId === null || value === null) reportUnresolved(updaterName, { moduleId, [name]: value });
  else changeModuleState(working, moduleId, 'heaterShakerModuleType', change(value));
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
  const wavelengths = sampleWavelengths.filter(value => value !== null);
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

function reportUnresolved(updaterName: string, values: Record<string, unknown>): void {
  const list = Object.entries(values).map(([name, value]) => `${name}=${value}`);
  logError(`${updaterName}: arg resolved to null (${list.join(', ')})`);
}
