import { useRobotSettingsQuery } from '../data/system-queries.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';

/** Whether the robot on whose touchscreen the window runs hides the maker's name. Never asks the robot itself. */
export function useIsOEMMode(): boolean {
  const isOnDevice = useAppSelector(getIsOnDevice);
  const { data } = useRobotSettingsQuery({ enabled: false });
  return isOnDevice && data?.settings.find(({ id }) => id === 'enableOEMMode')?.value === true;
}
