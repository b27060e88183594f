import type { instruments_dashboard as English } from '../en/instruments_dashboard.ts';
import type { TranslationOf } from '../tables.ts';

export const instruments_dashboard: TranslationOf<typeof English> = {};
