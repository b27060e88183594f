import { randomUUID } from 'node:crypto';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { readApplicationVersion } from '../application-version.ts';

/** What a robot says of itself. Updates and settings change it. */
export interface Identity {
  name: string;
  readonly robotType: RobotType;
  readonly serialNumber: string;
  /** Of the robot software. */
  version: string;
  /** New at every start. */
  bootId: string;
  /** Robots that have never had an update lack them. */
  hasUpdateSessions: boolean;
}

export type IdentityOptions = Partial<Omit<Identity, 'bootId'>>;

export function createIdentity(options: IdentityOptions): Identity {
  const { robotType = 'RU-3 Voziredu' } = options;
  const isOlder = robotType === QM2_ROBOT_TYPE;
  const {
    name = isOlder ? 'simulated-va-2' : 'simulated-zevo',
    serialNumber = isOlder ? 'VA2SIM20260001' : 'ZEVOSIM20260001',
    version = readApplicationVersion(),
    hasUpdateSessions = true,
  } = options;
  return { name, robotType, serialNumber, version, hasUpdateSessions, bootId: randomUUID() };
}
