import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';

/** Ready for requests. */
export const CONNECTABLE = 'connectable';
/** Something answers there, or it announces itself, but its robot server isn't well. */
export const REACHABLE = 'reachable';
export const UNREACHABLE = 'unreachable';
export type RobotStatus = typeof CONNECTABLE | typeof REACHABLE | typeof UNREACHABLE;

/** A discovered robot with the address to reach it by. */
export interface ViewableRobot extends Omit<DiscoveryClientRobot, 'addresses'> {
  /** Exactly as discovered: requests, notifications and the USB robot are matched by this very text. */
  ip: string | null;
  port: number | null;
  /** Whether the robot hangs directly on this computer, by a cable. */
  local: boolean | null;
  seen: boolean;
  robotModel: RobotType;
  healthStatus: HealthStatus | null;
  serverHealthStatus: HealthStatus | null;
  status: RobotStatus;
}

export function toViewableRobot({ addresses, ...robot }: DiscoveryClientRobot): ViewableRobot {
  const address = addresses[0];
  const ip = address?.ip || null;
  const view = {
    ...robot,
    ip,
    port: address?.port ?? null,
    local: ip === null ? null : isDirectConnection(ip),
    seen: address?.seen === true,
    robotModel: toRobotType(
      robot.health?.robot_model || robot.serverHealth?.robotModel || address?.advertisedModel,
    ),
    healthStatus: address?.healthStatus ?? null,
    serverHealthStatus: address?.serverHealthStatus ?? null,
  };
  return { ...view, status: robotStatus(view) };
}

function robotStatus(robot: Omit<ViewableRobot, 'status'>): RobotStatus {
  const { ip, port, health, healthStatus, serverHealthStatus, seen } = robot;
  if (ip === null || port === null || healthStatus === null || serverHealthStatus === null)
    return UNREACHABLE;
  if (healthStatus === 'ok' && health !== null) return CONNECTABLE;
  return healthStatus !== 'unreachable' || seen ? REACHABLE : UNREACHABLE;
}

function isDirectConnection(ip: string): boolean {
  return ip === QUILLMARK_USB || /^169\.254\.\d+\.\d+$/.test(ip) || /^\[?(?:fd00|fe80)/i.test(ip);
}

function toRobotType(model: string | null | undefined): RobotType {
  return model?.includes('RU-3') ? QM3_ROBOT_TYPE : QM2_ROBOT_TYPE;
}
