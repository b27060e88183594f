/*
 * Supplies the Chinese warnings about attached modules that don't suit the robot.
 */
import type { incompatible_modules as English } from '../en/incompatible_modules.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * remove_before_running_protocol speaks of the modules below and ends in a colon;
 * remove_before_using speaks of those above. Their place on screen must match.
 */
export const incompatible_modules: TranslationOf<typeof English> = {
  incompatible_modules_attached: '连接了不兼容的模块',
  is_not_compatible: '{{module_name}}不适用于{{robot_type}}',
  needs_your_assistance: '{{robot_name}}需要您的协助',
  remove_before_running_protocol: '运行协议前，请断开以下模块：',
  remove_before_using: '使用此工作站前，请断开上述模块。',
};
