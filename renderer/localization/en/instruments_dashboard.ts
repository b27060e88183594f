/**
 * Supplies plain English labels for instruments; without placeholders or tags, they need neither
 * values nor elements.
 */
export const instruments_dashboard = {
  calibrate: 'Calibrate',
  detach: 'Detach',
  firmware_version: 'Firmware version',
  last_calibrated: 'Last calibrated',
  no_cal_data: 'no calibration data',
  recalibrate: 'Recalibrate',
  serial_number: 'Serial number',
} as const;
