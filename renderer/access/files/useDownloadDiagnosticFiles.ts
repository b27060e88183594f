import { useDownloadCalibrationData, useDownloadRobotLogs } from '../../devices/robot-downloads.ts';
import type { DiagnosticFileType } from './diagnostic-file-types.ts';

/** Saves what is needed to look for a robot's faults. */
export function useDownloadDiagnosticFiles(robotName: string): {
  /** Asks the user for one folder for everything, unless it is given one. */
  downloadDiagnosticFiles: (types: ReadonlySet<string>, destination?: string) => Promise<void>;
  /** It can't begin, or has begun already. */
  isBusy: boolean;
} {
  const logs = useDownloadRobotLogs(robotName);
  const { downloadCalibration, isLoading } = useDownloadCalibrationData(robotName);

  async function downloadDiagnosticFiles(types: ReadonlySet<string>, destination?: string): Promise<void> {
    const isWanted = (type: DiagnosticFileType) => types.has(type);
    const savedLogs = isWanted('troubleshooting') ? await logs.mutateAsync({ destination }) : null;
    if (isWanted('calibration')) await downloadCalibration(savedLogs?.directory ?? destination);
    if (savedLogs?.failure) throw savedLogs.failure;
  }
  return { downloadDiagnosticFiles, isBusy: isLoading || logs.isPending };
}
