import type { gripper_wizard_flows as English } from '../en/gripper_wizard_flows.ts';
import type { TranslationOf } from '../tables.ts';

export const gripper_wizard_flows: TranslationOf<typeof English> = {};
