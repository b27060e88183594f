/*
 * Exports an empty Chinese table for audit_log, typed against the English one.
 */
import type { audit_log as English } from '../en/audit_log.ts';
import type { TranslationOf } from '../tables.ts';

export const audit_log: TranslationOf<typeof English> = {};
