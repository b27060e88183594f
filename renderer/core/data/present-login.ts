import { getRobotAuthState } from '../access/robot-auth-slice.ts';
import { type HostConfig, isLocalTransportHost } from '../api/host.ts';
import { getLocalRobot } from '../robots/discovered-robots.ts';
import type { State } from '../store/state.ts';

/**
 * For what is sent after the user may have been asked for a login. A menu that closes with the click, or a page that
 * the user has left, still has the host that it was last drawn with.
 */
export function withPresentLogin(host: HostConfig, state: State): HostConfig {
  // Whoever asks for a plain connection wants it without a login.
  if (host.secure === false) return host;
  // A touchscreen's host has no name: it is the robot's own.
  const robotName = host.robotName ?? (isLocalTransportHost(host) ? getLocalRobot(state)?.name : null);
  const login = getRobotAuthState(state, robotName);
  return login === null ? host : { ...host, token: login.accessToken };
}
