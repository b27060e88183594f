import { useEffect, useEffectEvent } from 'react';
import type { CameraSwitches } from '#contract/robot-api/hardware.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { updateCameraUsageSettings } from '#core/store/protocol-runs-slice.ts';
import { useRobotCameraSettings } from '#renderer/devices/camera/useRobotCameraSettings.ts';

/** Begins a run's choice of what the camera does with the run's own settings, else with the robot's. */
export function useSyncRunCameraSettings(runId: string): void {
  const dispatch = useAppDispatch();
  const defaults = useRobotCameraSettings({ staleTime: Number.POSITIVE_INFINITY }).data;
  const ofRun = useNotifyRunQuery(runId).data?.data.cameraSettings;

  const copy = useEffectEvent((settings: CameraSwitches) =>
    dispatch(
      updateCameraUsageSettings({
        runId,
        cameraEnabled: settings.cameraEnabled,
        liveStreamEnabled: settings.liveStreamEnabled,
        recoveryEnabled: settings.errorRecoveryCameraEnabled,
      }),
    ),
  );
  // Later changes of the values would undo what the user has chosen since.
  const hasDefaults = defaults !== undefined;
  const isChosenForRun = ofRun != null;
  // biome-ignore lint/correctness/useExhaustiveDependencies: copies again for another run
  useEffect(() => {
    const settings = isChosenForRun ? ofRun : defaults;
    if (settings !== undefined) copy(settings);
  }, [hasDefaults, isChosenForRun, runId]);
}
