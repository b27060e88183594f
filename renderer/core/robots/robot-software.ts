import type { ViewableRobot } from './viewable-robot.ts';

/** The version of the robot's software as its server, or else its update server, gives it. */
export function getRobotApiVersion({ health, serverHealth }: ViewableRobot): string | null {
  return health?.api_version ?? serverHealth?.apiServerVersion ?? null;
}

export function robotSerialNumberOf({
  health,
  serverHealth,
}: Pick<ViewableRobot, 'health' | 'serverHealth'>): string | null {
  return health?.robot_serial ?? serverHealth?.serialNumber ?? null;
}

/** For usage events: empty where it isn't known. */
export function getRobotSerialNumber(robot: ViewableRobot | null): string {
  return (robot && robotSerialNumberOf(robot)) ?? '';
}

export function robotFirmwareVersionOf({ health, serverHealth }: ViewableRobot): string | null {
  return health?.fw_version ?? serverHealth?.smoothieVersion ?? null;
}

/** The lowest and the highest version of the protocol interface that the robot understands. */
export function robotProtocolApiRangeOf({ health }: ViewableRobot): {
  min: string | null;
  max: string | null;
} {
  return {
    min: health?.minimum_protocol_api_version?.join('.') ?? null,
    max: health?.maximum_protocol_api_version?.join('.') ?? null,
  };
}
