/*
 * Exports an empty Chinese table for app_settings, typed against the English one.
 */
import type { app_settings as English } from '../en/app_settings.ts';
import type { TranslationOf } from '../tables.ts';

export const app_settings: TranslationOf<typeof English> = {};
