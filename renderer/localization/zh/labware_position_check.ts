/*
 * Exports an empty Chinese table for labware_position_check, typed against the English one.
 */
import type { labware_position_check as English } from '../en/labware_position_check.ts';
import type { TranslationOf } from '../tables.ts';

export const labware_position_check: TranslationOf<typeof English> = {};
