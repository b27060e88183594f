/*
 * Exports an empty Chinese table for quick_transfer, typed against the English one.
 */
import type { quick_transfer as English } from '../en/quick_transfer.ts';
import type { TranslationOf } from '../tables.ts';

export const quick_transfer: TranslationOf<typeof English> = {};
