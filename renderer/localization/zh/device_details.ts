/*
 * Exports an empty Chinese table for device_details, typed against the English one.
 */
import type { device_details as English } from '../en/device_details.ts';
import type { TranslationOf } from '../tables.ts';

export const device_details: TranslationOf<typeof English> = {};
