import { getIsOnDevice, getOnDeviceDisplaySettings } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';

/** Whether the robot is being set up for the first time, on its own touchscreen. */
export function useIsUnboxingFlowOngoing(): boolean {
  return useAppSelector(
    state => getIsOnDevice(state) && getOnDeviceDisplaySettings(state).unfinishedUnboxingFlowRoute !== null,
  );
}
