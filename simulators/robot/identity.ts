import { randomUUID } from 'node:crypto';
import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';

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

/** Robots run the software that belongs to the application, unless told otherwise. */
export function readApplicationVersion(folder = import.meta.dirname): string {
  const path = join(folder, 'package.json');
  if (!existsSync(path)) return readApplicationVersion(dirname(folder));
  return (JSON.parse(readFileSync(path, 'utf8')) as { version: string }).version;
}
