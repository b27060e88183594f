import type { labware_landing as English } from '../en/labware_landing.ts';
import type { TranslationOf } from '../tables.ts';

export const labware_landing: TranslationOf<typeof English> = {};
