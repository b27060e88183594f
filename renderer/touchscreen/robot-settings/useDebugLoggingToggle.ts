/*
 * Presents the robot's log level as an on/off switch, reading it from a query and writing 'debug'
 * or 'warning' through a mutation.
 */
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useLocalLogLevelQuery } from '#core/data/system-queries.ts';
import { usePostLogLevelMutation } from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import type { RobotSettingSwitch } from '#renderer/robot-settings/advanced/robot-setting-toggles.ts';

const DETAILED_LEVELS = ['debug', 'info'];

/** Whether the robot writes more into its logs than warnings. */
export function useDebugLoggingToggle(): RobotSettingSwitch {
  const savedLevel = useLocalLogLevelQuery().data?.log_level;
  const { postLogLevel, isLoading, variables } = usePostLogLevelMutation(useDocumentationState(), {
    onError: useFailureToast(),
  });
  // While a write runs, the level being sent counts, so the switch moves at once: from 'info' it
  // sends 'warning' and already reads as off.
  const level = isLoading ? variables : savedLevel;
  // A level that isn't known yet reads as off, so a toggle then sends 'debug'.
  const isOn = level !== undefined && DETAILED_LEVELS.includes(level);
  return { isOn, toggle: () => postLogLevel(isOn ? 'warning' : 'debug') };
}
