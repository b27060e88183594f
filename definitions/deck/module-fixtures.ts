import {
  ABSORBANCE_READER_V1,
  HEATERSHAKER_MODULE_V1,
  MAGNETIC_BLOCK_V1,
  type ModuleModel,
  TEMPERATURE_MODULE_V2,
  THERMOCYCLER_MODULE_V2,
  VACUUM_MODULE_V1,
  ZEVO_STACKER_MODULE_V1,
} from '#definitions/constants.ts';
import {
  ABSORBANCE_READER_AREAS,
  ABSORBANCE_READER_FIXTURE,
  HEATER_SHAKER_AREAS,
  HEATER_SHAKER_FIXTURE,
  MAGNETIC_BLOCK_AREAS,
  MAGNETIC_BLOCK_FIXTURE,
  TEMPERATURE_MODULE_AREAS,
  TEMPERATURE_MODULE_FIXTURE,
  THERMOCYCLER_FRONT_FIXTURE,
  THERMOCYCLER_REAR_FIXTURE,
  VACUUM_MODULE_FIXTURE,
  ZEVO_STACKER_AREAS,
  ZEVO_STACKER_FIXTURE,
} from './constants.ts';
import type { AreaType } from './types.ts';

/**
 * The fixtures that hold a module alone. Combinations stay out: deck drawings would show their module twice,
 * and the deck configurator offers a module only through its own fixture.
 */
export const MODULE_FIXTURES_BY_MODEL: Readonly<Partial<Record<ModuleModel, readonly string[]>>> = {
  [HEATERSHAKER_MODULE_V1]: [HEATER_SHAKER_FIXTURE],
  [TEMPERATURE_MODULE_V2]: [TEMPERATURE_MODULE_FIXTURE],
  [MAGNETIC_BLOCK_V1]: [MAGNETIC_BLOCK_FIXTURE],
  [ABSORBANCE_READER_V1]: [ABSORBANCE_READER_FIXTURE],
  [ZEVO_STACKER_MODULE_V1]: [ZEVO_STACKER_FIXTURE],
  [VACUUM_MODULE_V1]: [VACUUM_MODULE_FIXTURE],
  [THERMOCYCLER_MODULE_V2]: [THERMOCYCLER_REAR_FIXTURE, THERMOCYCLER_FRONT_FIXTURE],
};

export const MODULE_MODEL_BY_AREA: ReadonlyMap<string, ModuleModel> = new Map(
  (
    [
      [MAGNETIC_BLOCK_V1, MAGNETIC_BLOCK_AREAS],
      [TEMPERATURE_MODULE_V2, TEMPERATURE_MODULE_AREAS],
      [HEATERSHAKER_MODULE_V1, HEATER_SHAKER_AREAS],
      [ABSORBANCE_READER_V1, ABSORBANCE_READER_AREAS],
      [ZEVO_STACKER_MODULE_V1, ZEVO_STACKER_AREAS],
    ] as const
  ).flatMap(([model, areas]) => areas.map((area): [string, ModuleModel] => [area, model])),
);

/** The kind of area that each module provides. */
export const MODULE_MODEL_AREA_TYPES: Readonly<Partial<Record<ModuleModel, AreaType>>> = {
  [HEATERSHAKER_MODULE_V1]: 'heaterShaker',
  [TEMPERATURE_MODULE_V2]: 'temperatureModule',
  [THERMOCYCLER_MODULE_V2]: 'thermocycler',
  [MAGNETIC_BLOCK_V1]: 'magneticBlock',
  [ABSORBANCE_READER_V1]: 'absorbanceReader',
  [ZEVO_STACKER_MODULE_V1]: 'zevoStacker',
  [VACUUM_MODULE_V1]: 'vacuumModule',
};

/** Without the magnetic block, which has no power. */
export const POWERED_MODULE_AREA_TYPES: readonly AreaType[] = Object.values(MODULE_MODEL_AREA_TYPES).filter(
  areaType => areaType !== 'magneticBlock',
);
