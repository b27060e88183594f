/*
 * Builds an update file for a robot: a zip with a description of its components and a block of
 * random bytes in place of the system.
 */
import { randomBytes } from 'node:crypto';
import { strToU8, zipSync } from 'fflate';
import type { RobotUpdateTarget } from '#contract/updates.ts';
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE } from '#definitions/constants.ts';

const COMPONENTS: Record<RobotUpdateTarget, string[]> = {
  qm2: ['robot_server', 'update_server', 'system_server', 'quillmark_api', 'buildroot'],
  zevo: [
    'robot_server',
    'update_server',
    'system_server',
    'quillmark_api',
    'usb_bridge',
    'firmware',
    'openembedded',
  ],
};

const ROBOT_TYPES = { qm2: QM2_ROBOT_TYPE, zevo: QM3_ROBOT_TYPE };

/** Large enough to see it arrive. */
const BYTES_OF_SYSTEM = 12_000_000;

/** A system file such as robots take, with nothing in it but its version. */
export function createSystemFile(target: RobotUpdateTarget, version: string): Uint8Array {
  // Each component gives three entries: `robot_server` at 8.3.0 has the version "8.3.0", a random
  // hash of 40 hex digits and the branch "v8.3.0".
  const components = COMPONENTS[target].flatMap(name => [
    [`${name}_version`, version],
    [`${name}_sha`, randomBytes(20).toString('hex')],
    [`${name}_branch`, `v${version}`],
  ]);
  const info = {
    build_type: 'release',
    robot_type: ROBOT_TYPES[target],
    ...Object.fromEntries(components),
  };
  // Level 0 stores without compressing, which would cost time and gain nothing on random bytes.
  return zipSync(
    { 'VERSION.json': strToU8(JSON.stringify(info, null, 2)), 'system.img': randomBytes(BYTES_OF_SYSTEM) },
    { level: 0 },
  );
}
