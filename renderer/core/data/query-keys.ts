import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
import type { ApiHost } from '../api/host.ts';

/**
 * Names a robot's data in the window's cache. It begins with the robot's name, or with its address where it has none:
 * so it stays when the robot is reached another way, and what begins alike can be refreshed together. Logins stay out
 * of it.
 */
export function hostQueryKey(host: ApiHost, ...parts: readonly unknown[]): readonly unknown[] {
  return [robotKey(host), ...parts];
}

/** The same text as long as it is the same robot. */
export function robotKey(host: ApiHost): string | null {
  return host && (host.robotName || `${host.hostname}:${host.port ?? DEFAULT_HTTP_PORT}`);
}
