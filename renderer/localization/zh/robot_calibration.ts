/*
 * Exports an empty Chinese table for robot_calibration, typed against the English one.
 */
import type { robot_calibration as English } from '../en/robot_calibration.ts';
import type { TranslationOf } from '../tables.ts';

export const robot_calibration: TranslationOf<typeof English> = {};
