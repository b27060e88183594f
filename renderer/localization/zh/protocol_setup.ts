/*
 * Exports an empty Chinese table for protocol_setup, typed against the English one.
 */
import type { protocol_setup as English } from '../en/protocol_setup.ts';
import type { TranslationOf } from '../tables.ts';

export const protocol_setup: TranslationOf<typeof English> = {};
