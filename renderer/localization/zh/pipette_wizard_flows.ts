/*
 * Exports an empty Chinese table for pipette_wizard_flows, typed against the English one.
 */
import type { pipette_wizard_flows as English } from '../en/pipette_wizard_flows.ts';
import type { TranslationOf } from '../tables.ts';

export const pipette_wizard_flows: TranslationOf<typeof English> = {};
