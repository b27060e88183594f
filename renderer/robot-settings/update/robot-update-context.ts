import { createContext, useContext } from 'react';

export interface RobotUpdateStarter {
  /** `systemFile` is a file that the user has picked; without one the robot gets the release of this application. */
  startUpdate: (robotName: string, systemFile?: string | null) => void;
}

export const RobotUpdateContext = createContext<RobotUpdateStarter | null>(null);

export function useRobotUpdateContext(): RobotUpdateStarter {
  const context = useContext(RobotUpdateContext);
  if (context === null) throw new Error('useRobotUpdateContext must be used within RobotUpdateProvider');
  return context;
}
