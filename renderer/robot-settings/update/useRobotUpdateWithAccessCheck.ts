import { useEnsureCanUpdate } from '../../access/useEnsureCanUpdate.ts';
import { useRobotUpdateContext } from './robot-update-context.ts';

/** `startUpdate` tells whether the user may update the robot. Who may not is asked for another login. */
export function useRobotUpdateWithAccessCheck(robotName: string): {
  isLoading: boolean;
  startUpdate: (systemFile?: string) => boolean;
} {
  const { startUpdate } = useRobotUpdateContext();
  const { isLoading, ensureCanUpdate } = useEnsureCanUpdate(robotName);
  return {
    isLoading,
    startUpdate(systemFile) {
      if (!ensureCanUpdate()) return false;
      startUpdate(robotName, systemFile);
      return true;
    },
  };
}
