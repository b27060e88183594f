/*
 * Sends an analytics event for the run when the robot's image storage is low.
 */
import { useEffect, useEffectEvent } from 'react';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import { useRobotStorageStatus } from '#renderer/devices/camera/useRobotStorageStatus.ts';

/** Notes that a run was set up with little room left for its pictures. */
export function useReportStorageWarning(robotName: string, runId: string): void {
  const { isImageStorageLow } = useRobotStorageStatus();
  const robotType = useRobotType(robotName);
  const { reportPhotoAccessUsage } = useCameraAnalytics({ robotType, source: 'runRecord' });
  const report = useEffectEvent(() =>
    reportPhotoAccessUsage({ action: 'storageWarning', transactionId: runId }),
  );
  // Reports when the storage is found low, and again only if it recovers and runs low once more.
  // The run id and robot type are read at that moment; a change of theirs reports nothing.
  useEffect(() => {
    if (isImageStorageLow) report();
  }, [isImageStorageLow]);
}
