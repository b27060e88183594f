/*
 * Exports an empty Chinese table for labware_details, typed against the English one.
 */
import type { labware_details as English } from '../en/labware_details.ts';
import type { TranslationOf } from '../tables.ts';

export const labware_details: TranslationOf<typeof English> = {};
