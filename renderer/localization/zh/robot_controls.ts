import type { robot_controls as English } from '../en/robot_controls.ts';
import type { TranslationOf } from '../tables.ts';

export const robot_controls: TranslationOf<typeof English> = {};
