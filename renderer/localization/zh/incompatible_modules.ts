import type { incompatible_modules as English } from '../en/incompatible_modules.ts';
import type { TranslationOf } from '../tables.ts';

export const incompatible_modules: TranslationOf<typeof English> = {};
