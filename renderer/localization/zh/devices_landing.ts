/*
 * Exports an empty Chinese table for devices_landing, typed against the English one.
 */
import type { devices_landing as English } from '../en/devices_landing.ts';
import type { TranslationOf } from '../tables.ts';

export const devices_landing: TranslationOf<typeof English> = {};
