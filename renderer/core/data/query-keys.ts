import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
import type { ApiHost } from '../api/host.ts';

/**
 * Names a robot's data in the window's cache. It begins with the robot's address, so that two robots never
 * share anything; what begins alike can be refreshed together. Logins stay out of it.
 */
export function hostQueryKey(host: ApiHost, ...parts: readonly unknown[]): readonly unknown[] {
  return [host && `${host.hostname}:${host.port ?? DEFAULT_HTTP_PORT}`, ...parts];
}
