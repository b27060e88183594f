/*
 * Exports an empty Chinese table for module_wizard_flows, typed against the English one.
 */
import type { module_wizard_flows as English } from '../en/module_wizard_flows.ts';
import type { TranslationOf } from '../tables.ts';

export const module_wizard_flows: TranslationOf<typeof English> = {};
