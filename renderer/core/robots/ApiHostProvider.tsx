import { type ReactElement, type ReactNode, useMemo, useState } from 'react';
import type { HostConfig, Requestor } from '../api/host.ts';
import { ApiHostContext } from '../api/host-context.ts';
import { noAnswerError } from '../api/request-error.ts';
import { sendOverNetwork } from '../api/send-over-network.ts';
import { useAppStore } from '../store/hooks.ts';
import type { WindowStore } from '../store/state.ts';
import { getRobotByName } from './discovered-robots.ts';
import { useAuthorizedRobotHostConfig } from './useAuthorizedRobotHostConfig.ts';

export interface ApiHostProviderProps {
  robotName: string | null;
  /** Another way for requests to travel than the one that suits the robot's address. */
  requestor?: Requestor;
  children?: ReactNode;
}

/** Makes everything beneath it work with one robot, with the login that this window has there. */
export function ApiHostProvider({ robotName, requestor, children }: ApiHostProviderProps): ReactElement {
  const host = useSteadyHost(useAuthorizedRobotHostConfig(robotName, requestor), robotName);
  return <ApiHostContext.Provider value={host}>{children}</ApiHostContext.Provider>;
}

/**
 * A robot whose cable is pulled has no address left. For what is open it is then one that gives no answer: so nothing
 * that is known of it vanishes, and no dialog with it.
 */
function useSteadyHost(host: HostConfig | null, robotName: string | null): HostConfig | null {
  const store = useAppStore();
  const [lastHost, setLastHost] = useState(host);
  if (host !== null && host !== lastHost) setLastHost(host);
  return useMemo(
    () => host ?? (lastHost?.robotName === robotName ? lastHost && toAbsentHost(lastHost, store) : null),
    [host, lastHost, robotName, store],
  );
}

/** Another robot may hang on the cable by now: nothing is sent until it is this one again. */
function toAbsentHost(host: HostConfig, store: WindowStore): HostConfig {
  const { hostname, robotName = null, requestor = sendOverNetwork } = host;
  const isBack = () => getRobotByName(store.getState(), robotName)?.ip === hostname;
  return {
    ...host,
    token: null,
    requestor: request => (isBack() ? requestor(request) : Promise.reject(noAnswerError())),
  };
}
