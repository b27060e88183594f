/*
 * Exports an empty Chinese table for device_settings, typed against the English one.
 */
import type { device_settings as English } from '../en/device_settings.ts';
import type { TranslationOf } from '../tables.ts';

export const device_settings: TranslationOf<typeof English> = {};
