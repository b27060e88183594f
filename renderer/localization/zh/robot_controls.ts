/*
 * Supplies four short Chinese labels for robot actions, without placeholders or tags.
 */
import type { robot_controls as English } from '../en/robot_controls.ts';
import type { TranslationOf } from '../tables.ts';

export const robot_controls: TranslationOf<typeof English> = {
  drop_tips: '丢弃吸头',
  recalibrate: '重新校准',
  restart_label: '重新启动工作站',
  turn_off_label: '关闭工作站',
};
