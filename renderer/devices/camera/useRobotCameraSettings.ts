import type { UseQueryResult } from '@tanstack/react-query';
import type { CameraSwitches } from '#contract/robot-api/hardware.ts';
import { useCameraQuery } from '#core/data/hardware-queries.ts';
import { notifiedQuery } from '#core/data/notified-query.ts';
import type { RobotQueryOptions } from '#core/data/robot-query.ts';

/** How often the robot's choice is read again where its notices don't come through. */
export const CAMERA_SETTINGS_POLL_MS = 5000;

const useNotifyCameraQuery = notifiedQuery(useCameraQuery, () => 'robot-server/camera');

/** What the robot uses its camera for, unless a run says otherwise. */
export function useRobotCameraSettings(
  options?: RobotQueryOptions<CameraSwitches>,
): UseQueryResult<CameraSwitches, Error> {
  return useNotifyCameraQuery({ enabled: true, ...options });
}
