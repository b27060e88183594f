import type { firmware_update as English } from '../en/firmware_update.ts';
import type { TranslationOf } from '../tables.ts';

export const firmware_update: TranslationOf<typeof English> = {};
