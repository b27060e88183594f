/*
 * Gives a robot type's display name; null gets the older type's.
 */
import { QM3_ROBOT_TYPE, type RobotType, ZEVO_DISPLAY_NAME } from '#definitions/constants.ts';

export function getRobotTypeDisplayName(robotType: RobotType | null): string {
  return robotType === QM3_ROBOT_TYPE ? ZEVO_DISPLAY_NAME : 'VA-2';
}
