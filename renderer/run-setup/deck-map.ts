import { type ModuleModel, type ModuleType, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getDeckLayerNames } from '#definitions/deck/lookups.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';

/*
 * What the deck maps that guide through the set-up of a run go by.
 */

const ZEVO_LAYERS = [
  ...getDeckLayerNames(QM3_ROBOT_TYPE),
  'SLOT_SCREWS',
  'SLOT_10_EXPANSION',
  'CALIBRATION_CUTOUTS',
];

/** The layers of the deck's drawing that would only distract. */
export function getDeckLayerBlocklist(robotType: RobotType): readonly string[] {
  return robotType === QM3_ROBOT_TYPE ? ZEVO_LAYERS : getDeckLayerNames(robotType);
}

/** Labware has to be secured on them in a way of their own. */
export const EXTRA_ATTENTION_MODULE_TYPES: readonly ModuleType[] = [
  'magneticModuleType',
  'thermocyclerModuleType',
  'heaterShakerModuleType',
];

/** Each of these types once. */
export function getExtraAttentionModuleTypes(models: readonly ModuleModel[]): ModuleType[] {
  const types = new Set(models.map(getModuleType));
  return [...types].filter(type => EXTRA_ATTENTION_MODULE_TYPES.includes(type));
}
