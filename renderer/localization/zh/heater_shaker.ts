/*
 * Exports an empty Chinese table for heater_shaker, typed against the English one.
 */
import type { heater_shaker as English } from '../en/heater_shaker.ts';
import type { TranslationOf } from '../tables.ts';

export const heater_shaker: TranslationOf<typeof English> = {};
