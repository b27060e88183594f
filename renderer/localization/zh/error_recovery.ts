/*
 * Exports an empty Chinese table for error_recovery, typed against the English one.
 */
import type { error_recovery as English } from '../en/error_recovery.ts';
import type { TranslationOf } from '../tables.ts';

export const error_recovery: TranslationOf<typeof English> = {};
