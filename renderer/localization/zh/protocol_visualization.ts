/*
 * Exports an empty Chinese table for protocol_visualization, typed against the English one.
 */
import type { protocol_visualization as English } from '../en/protocol_visualization.ts';
import type { TranslationOf } from '../tables.ts';

export const protocol_visualization: TranslationOf<typeof English> = {};
