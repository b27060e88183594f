import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getDeckLayerNames } from '#definitions/deck/lookups.ts';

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
