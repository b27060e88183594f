/*
 * Exports an empty Chinese table for protocol_command_text, typed against the English one.
 */
import type { protocol_command_text as English } from '../en/protocol_command_text.ts';
import type { TranslationOf } from '../tables.ts';

export const protocol_command_text: TranslationOf<typeof English> = {};
