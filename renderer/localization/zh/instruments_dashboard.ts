/*
 * Supplies the short Chinese labels for an instrument's calibration, firmware version, serial
 * number and actions.
 */
import type { instruments_dashboard as English } from '../en/instruments_dashboard.ts';
import type { TranslationOf } from '../tables.ts';

export const instruments_dashboard: TranslationOf<typeof English> = {
  calibrate: '校准',
  detach: '卸下',
  firmware_version: '固件版本',
  last_calibrated: '上次校准',
  no_cal_data: '无校准数据',
  recalibrate: '重新校准',
  serial_number: '序列号',
};
