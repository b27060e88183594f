/*
 * Supplies the Chinese texts for updating the firmware of attached hardware: names of parts, the
 * reasons for an update, and its progress and result.
 */
import type { firmware_update as English } from '../en/firmware_update.ts';
import type { TranslationOf } from '../tables.ts';

/**
 * In firmware_out_of_date, {{mount}} and {{instrument}} touch, as Chinese needs no space between
 * them, and share one <bold> element.
 */
export const firmware_update: TranslationOf<typeof English> = {
  firmware_out_of_date:
    '<bold>{{mount}}{{instrument}}</bold>的固件与工作站软件不匹配。请先更新固件，再使用。',
  gantry_x: 'X轴龙门架',
  gantry_y: 'Y轴龙门架',
  gripper: '抓手',
  head: '机头',
  hepa_uv: 'HEPA/UV单元',
  motor_controller_board: '电机控制板',
  pipette_left: '左侧移液器',
  pipette_right: '右侧移液器',
  ready_to_use: '您的<bold>{{instrument}}</bold>可以使用了。',
  rear_panel: '后面板',
  still_needed: '该硬件仍需更新固件。',
  successful_update: '更新完成',
  update_failed: '更新失败',
  update_firmware: '更新固件',
  update_needed: '需要更新硬件固件',
  updating_firmware: '正在更新固件：{{subsystem}}',
};
