/*
 * Keeps a local copy of the robot's camera switches beside the reading it came from. Toggles
 * change the copy first and then write to the robot; a new reading replaces the copy.
 */
import { useState } from 'react';
import type { CameraSwitches } from '#contract/robot-api/hardware.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useUpdateCameraMutation } from '#core/data/hardware-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { CAMERA_SETTINGS_POLL_MS, useRobotCameraSettings } from './useRobotCameraSettings.ts';

export interface CameraEnablement {
  isCameraEnabled: boolean;
  isLiveVideoEnabled: boolean;
  isRecoveryCaptureEnabled: boolean;
  /** Nothing can be switched before the robot has told how it is set. */
  isKnown: boolean;
  toggleCameraEnabled: () => void;
  toggleLiveVideoEnabled: () => void;
  toggleRecoveryCaptureEnabled: () => void;
}

/** The three uses of the robot's camera, and how to switch them. A switch moves at once, and back if the robot refuses. */
export function useCameraEnablement(documentationState: DocumentationState): CameraEnablement {
  const { data: saved } = useRobotCameraSettings({ refetchInterval: CAMERA_SETTINGS_POLL_MS });
  const { updateCamera } = useUpdateCameraMutation(documentationState, { onError: useFailureToast() });
  // `saved` is remembered only to notice when the query delivers another object.
  const [shown, setShown] = useState({ saved, switches: saved });
  // Setting state during render makes React render again at once, before the children see old
  // values. The comparison ends the loop, since both are equal the next time.
  if (shown.saved !== saved) setShown({ saved, switches: saved });
  const { switches } = shown;

  function toggle(use: keyof CameraSwitches): void {
    if (switches === undefined) return;
    const { [use]: before } = switches;
    const setUse = (isOn: boolean) =>
      setShown(now => ({ ...now, switches: now.switches && { ...now.switches, [use]: isOn } }));
    setUse(!before);
    // Sends all the switches with one turned. On failure only that one goes back, on top of the
    // latest state, so another switch toggled in the meantime keeps its position.
    updateCamera({ ...switches, [use]: !before }, { onError: () => setUse(before) });
  }
  return {
    isCameraEnabled: switches?.cameraEnabled ?? false,
    isLiveVideoEnabled: switches?.liveStreamEnabled ?? false,
    isRecoveryCaptureEnabled: switches?.errorRecoveryCameraEnabled ?? false,
    isKnown: switches !== undefined,
    toggleCameraEnabled: () => toggle('cameraEnabled'),
    toggleLiveVideoEnabled: () => toggle('liveStreamEnabled'),
    toggleRecoveryCaptureEnabled: () => toggle('errorRecoveryCameraEnabled'),
  };
}
