/** What a robot gives out for those who look for faults. `i18nKey` is a text of "device_details". */
export const DIAGNOSTIC_FILE_TYPES = [
  { id: 'troubleshooting', i18nKey: 'troubleshooting_logs' },
  { id: 'calibration', i18nKey: 'calibration_logs' },
] as const;

export type DiagnosticFileType = (typeof DIAGNOSTIC_FILE_TYPES)[number]['id'];
