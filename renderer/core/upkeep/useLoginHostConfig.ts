import { useMemo } from 'react';
import { useRobotAccessToken } from '../access/logins.ts';
import type { HostConfig } from '../api/host.ts';
import { useApiHost } from '../api/host-context.ts';
import { useAuthorizedRobotHostConfig } from '../robots/useAuthorizedRobotHostConfig.ts';

/** How to ask a robot about its logins: by its discovered address, or else as the page reaches it. */
export function useLoginHostConfig(robotName: string | null): HostConfig | null {
  const discoveredHost = useAuthorizedRobotHostConfig(robotName);
  const pageHost = useApiHost();
  const storedToken = useRobotAccessToken(robotName);

  return useMemo(() => {
    if (robotName === null || discoveredHost !== null || pageHost === null) return discoveredHost;
    // No robot gets another one's login. A touchscreen's host has no name: it is the robot's own.
    if (pageHost.robotName !== undefined && pageHost.robotName !== robotName) return null;
    return { ...pageHost, token: storedToken ?? pageHost.token };
  }, [robotName, discoveredHost, pageHost, storedToken]);
}
