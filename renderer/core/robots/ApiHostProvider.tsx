import { type ReactElement, type ReactNode, useMemo } from 'react';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { getRobotAuthState } from '../access/robot-auth-slice.ts';
import type { HostConfig, Requestor } from '../api/host.ts';
import { ApiHostContext } from '../api/host-context.ts';
import { usbRequestor } from '../bridge/robot-requestors.ts';
import { useAppSelector } from '../store/hooks.ts';
import { getRobotByName } from './discovered-robots.ts';

export interface ApiHostProviderProps {
  robotName: string | null;
  /** Another way for requests to travel than the one that suits the robot's address. */
  requestor?: Requestor;
  children?: ReactNode;
}

/** Makes everything beneath it work with one robot, with the login that this window has there. */
export function ApiHostProvider({ robotName, requestor, children }: ApiHostProviderProps): ReactElement {
  const hostname = useAppSelector(state => getRobotByName(state, robotName)?.ip ?? null);
  const port = useAppSelector(state => getRobotByName(state, robotName)?.port ?? null);
  const token = useAppSelector(state => getRobotAuthState(state, robotName)?.accessToken ?? null);
  const usedRequestor = requestor ?? (hostname === QUILLMARK_USB ? usbRequestor : undefined);

  const host = useMemo<HostConfig | null>(
    () =>
      robotName === null || hostname === null
        ? null
        : { hostname, port, requestor: usedRequestor, token, robotName },
    [robotName, hostname, port, usedRequestor, token],
  );
  return <ApiHostContext.Provider value={host}>{children}</ApiHostContext.Provider>;
}
