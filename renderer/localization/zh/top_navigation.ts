/*
 * Exports an empty Chinese table for top_navigation, typed against the English one.
 */
import type { top_navigation as English } from '../en/top_navigation.ts';
import type { TranslationOf } from '../tables.ts';

export const top_navigation: TranslationOf<typeof English> = {};
