/*
 * Exports an empty Chinese table for run_details, typed against the English one.
 */
import type { run_details as English } from '../en/run_details.ts';
import type { TranslationOf } from '../tables.ts';

export const run_details: TranslationOf<typeof English> = {};
