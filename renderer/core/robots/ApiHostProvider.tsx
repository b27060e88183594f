import type { ReactElement, ReactNode } from 'react';
import type { Requestor } from '../api/host.ts';
import { ApiHostContext } from '../api/host-context.ts';
import { useAuthorizedRobotHostConfig } from './useAuthorizedRobotHostConfig.ts';

export interface ApiHostProviderProps {
  robotName: string | null;
  /** Another way for requests to travel than the one that suits the robot's address. */
  requestor?: Requestor;
  children?: ReactNode;
}

/** Makes everything beneath it work with one robot, with the login that this window has there. */
export function ApiHostProvider({ robotName, requestor, children }: ApiHostProviderProps): ReactElement {
  const host = useAuthorizedRobotHostConfig(robotName, requestor);
  return <ApiHostContext.Provider value={host}>{children}</ApiHostContext.Provider>;
}
