import type { RobotType } from '#definitions/constants.ts';

export const HEALTH_STATUS_OK = 'ok';
export const HEALTH_STATUS_NOT_OK = 'notOk';
export const HEALTH_STATUS_UNREACHABLE = 'unreachable';

/** What one health endpoint of one address answered at its last poll. */
export type HealthStatus =
  typeof HEALTH_STATUS_OK | typeof HEALTH_STATUS_NOT_OK | typeof HEALTH_STATUS_UNREACHABLE;

/** The robot server's health, cut down to what the application reads. A robot may leave out any member. */
export interface HealthResponse {
  name: string;
  api_version: string;
  fw_version: string;
  system_version: string;
  logs?: string[];
  protocol_api_version?: [number, number];
  minimum_protocol_api_version?: [number, number];
  maximum_protocol_api_version?: [number, number];
  robot_model?: RobotType;
  robot_serial?: string | null;
}

/** The update server's health, cut down likewise. */
export interface ServerHealthResponse {
  name: string;
  apiServerVersion: string;
  updateServerVersion: string;
  serialNumber: string;
  smoothieVersion: string;
  systemVersion: string;
  /** Kind of system update → path that begins it. Missing on robots that must be migrated first. */
  capabilities?: Partial<Record<UpdateCapability, string>>;
  /** Changes at every start of the robot. */
  bootId?: string;
  robotModel?: RobotType;
}

export type UpdateCapability =
  'balenaUpdate' | 'buildrootMigration' | 'buildrootUpdate' | 'systemUpdate' | 'restart';

export interface HealthErrorResponse {
  /** The HTTP status, or -1 when no answer came. */
  status: number;
  body: unknown;
}

/** One address at which a robot may be reached. */
export interface DiscoveryClientRobotAddress {
  ip: string;
  port: number;
  seen: boolean;
  /** Null until the address has been polled. */
  healthStatus: HealthStatus | null;
  serverHealthStatus: HealthStatus | null;
  healthError: HealthErrorResponse | null;
  serverHealthError: HealthErrorResponse | null;
  advertisedModel: string | null;
}

/** A robot as discovery hands it out; its first address is the best one to reach it by. */
export interface DiscoveryClientRobot {
  name: string;
  health: HealthResponse | null;
  serverHealth: ServerHealthResponse | null;
  addresses: DiscoveryClientRobotAddress[];
}
