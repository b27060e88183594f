import type { ReactElement, ReactNode } from 'react';
import { RobotUpdateContext } from './robot-update-context.ts';
import { useRobotUpdateStarter } from './useRobotUpdateStarter.ts';

/** Robots are updated from here, whichever page is open. One for each window. */
export function RobotUpdateProvider({ children }: { children: ReactNode }): ReactElement {
  return <RobotUpdateContext value={useRobotUpdateStarter()}>{children}</RobotUpdateContext>;
}
