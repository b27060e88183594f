/*
 * Exports an empty Chinese table for shared, typed against the English one.
 */
import type { shared as English } from '../en/shared.ts';
import type { TranslationOf } from '../tables.ts';

export const shared: TranslationOf<typeof English> = {};
