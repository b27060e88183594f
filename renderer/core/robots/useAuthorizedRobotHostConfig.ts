import { useMemo } from 'react';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { getRobotAuthState } from '../access/robot-auth-slice.ts';
import type { HostConfig, Requestor } from '../api/host.ts';
import { usbRequestor } from '../bridge/robot-requestors.ts';
import { useAppSelector } from '../store/hooks.ts';
import { getRobotByName } from './discovered-robots.ts';

/**
 * How to reach a discovered robot, with the login that this window has there; null when it has no address.
 * The record stays the same while nothing in it changes.
 */
export function useAuthorizedRobotHostConfig(
  robotName: string | null,
  requestor?: Requestor,
): HostConfig | null {
  const hostname = useAppSelector(state => getRobotByName(state, robotName)?.ip ?? null);
  const port = useAppSelector(state => getRobotByName(state, robotName)?.port ?? null);
  const token = useAppSelector(state => getRobotAuthState(state, robotName)?.accessToken ?? null);
  const usedRequestor = requestor ?? (hostname === QUILLMARK_USB ? usbRequestor : undefined);

  return useMemo(
    () =>
      robotName === null || hostname === null
        ? null
        : { hostname, port, requestor: usedRequestor, token, robotName },
    [robotName, hostname, port, usedRequestor, token],
  );
}
