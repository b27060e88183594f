import { useMemo } from 'react';
import { getCurrentRobotAccessToken } from '#core/access/logins.ts';
import type { HostConfig } from '#core/api/host.ts';
import { getLocalRobot } from '#core/robots/discovered-robots.ts';
import { useAppSelector } from '#core/store/hooks.ts';

/** The robot that the touchscreen belongs to, with the login of whoever uses it. */
export function useTouchscreenHost(): HostConfig {
  const port = useAppSelector(state => getLocalRobot(state)?.port ?? null);
  const token = useAppSelector(getCurrentRobotAccessToken);
  return useMemo(() => ({ hostname: 'localhost', port, token }), [port, token]);
}
