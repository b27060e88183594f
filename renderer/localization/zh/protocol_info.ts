/*
 * Exports an empty Chinese table for protocol_info, typed against the English one.
 */
import type { protocol_info as English } from '../en/protocol_info.ts';
import type { TranslationOf } from '../tables.ts';

export const protocol_info: TranslationOf<typeof English> = {};
