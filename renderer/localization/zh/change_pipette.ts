/*
 * Exports an empty Chinese table for change_pipette, typed against the English one.
 */
import type { change_pipette as English } from '../en/change_pipette.ts';
import type { TranslationOf } from '../tables.ts';

export const change_pipette: TranslationOf<typeof English> = {};
