/*
 * Describes the robot to clients in two forms, one for its main server and one for its update
 * server. Name, version, boot ID and disk state are read on each request, so a rename, an update
 * or a restart shows in the next answer.
 */
import type { ServerHealthResponse } from '#contract/discovery.ts';
import type { RobotHealth } from '#contract/robot-api/system.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { NEWEST_API_VERSION } from '#simulators/analysis/api-version.ts';
import { type Routes, routes } from '../http/routes.ts';
import { LOG_NAMES } from '../journal.ts';
import type { Robot } from '../robot.ts';

export function healthRoutes({ identity, disk }: Robot): Routes {
  // Worked out once, when the routes are made, as are the values that follow from it.
  const isOlder = identity.robotType === QM2_ROBOT_TYPE;
  // Both answers report this value, as `fw_version` and as `smoothieVersion`.
  const firmwareVersion = isOlder ? 'v1.2.0' : '61';
  // A full disk changes all its figures together: 180 MB are available instead of 9,400, and the
  // flag for the run start limit is set. A robot without update sessions leaves `capabilities` out
  // altogether; otherwise its one key depends on the model and points to the path that begins an
  // update.
  return routes({
    'GET /health': (): RobotHealth => ({
      name: identity.name,
      api_version: identity.version,
      fw_version: firmwareVersion,
      system_version: '1.4.0',
      logs: LOG_NAMES.map(name => `/logs/${name}.log`),
      protocol_api_version: NEWEST_API_VERSION,
      minimum_protocol_api_version: [2, 0],
      maximum_protocol_api_version: NEWEST_API_VERSION,
      robot_model: identity.robotType,
      robot_serial: identity.serialNumber,
      disk_details: {
        systemTotalMb: 16_000,
        systemAvailableMb: disk.isFull ? 180 : 9_400,
        imagesDirectorySizeMb: disk.isFull ? 5_300 : 120,
        isDiskSpaceBelowRunStartLimit: disk.isFull,
      },
    }),
    'GET /server/update/health': (): ServerHealthResponse => ({
      name: identity.name,
      apiServerVersion: identity.version,
      updateServerVersion: identity.version,
      serialNumber: identity.serialNumber,
      smoothieVersion: firmwareVersion,
      systemVersion: '1.4.0',
      ...(identity.hasUpdateSessions && {
        capabilities: { [isOlder ? 'buildrootUpdate' : 'systemUpdate']: '/server/update/begin' },
      }),
      bootId: identity.bootId,
      robotModel: identity.robotType,
    }),
  });
}
