/*
 * Exports an empty Chinese table for anonymous, typed against the English one.
 */
import type { anonymous as English } from '../en/anonymous.ts';
import type { TranslationOf } from '../tables.ts';

export const anonymous: TranslationOf<typeof English> = {};
