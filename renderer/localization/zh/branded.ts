import type { branded as English } from '../en/branded.ts';
import type { TranslationOf } from '../tables.ts';

export const branded: TranslationOf<typeof English> = {};
