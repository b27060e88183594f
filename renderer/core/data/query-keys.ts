import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
import type { ApiHost } from '../api/host.ts';

/**
 * Names a robot's data in the window's cache. It begins with the robot's name and address, so that two robots never
 * share anything, even when one takes the other's place on the cable; what begins alike can be refreshed together.
 * Logins stay out of it.
 */
export function hostQueryKey(host: ApiHost, ...parts: readonly unknown[]): readonly unknown[] {
  const robot = host && `${host.robotName ?? ''}@${host.hostname}:${host.port ?? DEFAULT_HTTP_PORT}`;
  return [robot, ...parts];
}
