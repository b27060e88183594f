/*
 * Exports an empty Chinese table for protocol_details, typed against the English one.
 */
import type { protocol_details as English } from '../en/protocol_details.ts';
import type { TranslationOf } from '../tables.ts';

export const protocol_details: TranslationOf<typeof English> = {};
