import type { protocol_list as English } from '../en/protocol_list.ts';
import type { TranslationOf } from '../tables.ts';

export const protocol_list: TranslationOf<typeof English> = {};
