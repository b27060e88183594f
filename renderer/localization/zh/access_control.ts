/*
 * Exports an empty Chinese table for access_control, typed against the English one.
 */
import type { access_control as English } from '../en/access_control.ts';
import type { TranslationOf } from '../tables.ts';

export const access_control: TranslationOf<typeof English> = {};
