import { type ModuleModel, type ModuleType, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getDeckLayerNames } from '#definitions/deck/lookups.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { getLabwareWellColors, type LiquidVolumesByLiquid } from '#definitions/protocol/liquids.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';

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

export interface LiquidSignature {
  hasLiquid: boolean;
  /** The same for labware that is filled alike. */
  signature: string;
}

export function getLiquidSignature(
  labwareId: string,
  { liquids, commands }: Pick<ProtocolAnalysis, 'liquids' | 'commands'>,
  liquidsByLabware: LiquidVolumesByLiquid,
): LiquidSignature {
  const colorByWell = getLabwareWellColors(labwareId, liquids, liquidsByLabware, commands);
  const wells = Object.entries(colorByWell).sort(([a], [b]) => (a < b ? -1 : 1));
  return { hasLiquid: wells.length > 0, signature: JSON.stringify(wells) };
}
