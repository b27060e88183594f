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
    const directory = isWanted('troubleshooting') ? await logs.mutateAsync({ destination }) : destination;
    if (isWanted('calibration')) await downloadCalibration(directory);
  }
  return { downloadDiagnosticFiles, isBusy: isLoading || logs.isPending };
}
