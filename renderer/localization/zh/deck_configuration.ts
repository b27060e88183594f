/*
 * Exports an empty Chinese table for deck_configuration, typed against the English one.
 */
import type { deck_configuration as English } from '../en/deck_configuration.ts';
import type { TranslationOf } from '../tables.ts';

export const deck_configuration: TranslationOf<typeof English> = {};
