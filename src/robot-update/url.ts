import { getRobotOrigin, type RobotOriginOptions } from '#contract/robot-address.ts';

/** Where a robot is reached: an address, a host name, or the name that stands for the USB cable. */
export interface RobotHttpHost {
  ip: string;
  port?: number | null;
}

/** The full address of a path on a robot. A login chooses HTTPS here; sending it is the caller's part. */
export function buildRobotHttpUrl(host: RobotHttpHost, path: string, options?: RobotOriginOptions): string {
  return `${getRobotOrigin(host.ip, host.port, options)}${path.startsWith('/') ? '' : '/'}${path}`;
}
