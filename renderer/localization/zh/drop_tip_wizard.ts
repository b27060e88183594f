import type { drop_tip_wizard as English } from '../en/drop_tip_wizard.ts';
import type { TranslationOf } from '../tables.ts';

export const drop_tip_wizard: TranslationOf<typeof English> = {};
