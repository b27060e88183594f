/*
 * Exports an empty Chinese table for command_type_summary, typed against the English one.
 */
import type { command_type_summary as English } from '../en/command_type_summary.ts';
import type { TranslationOf } from '../tables.ts';

export const command_type_summary: TranslationOf<typeof English> = {};
