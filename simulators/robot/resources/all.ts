import type { Routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import { accessSettingsRoutes } from './access-settings.ts';
import { auditLogRoutes } from './audit-log.ts';
import { cameraRoutes } from './camera.ts';
import { certificateRoutes } from './certificates.ts';
import { clientDataRoutes } from './client-data.ts';
import { dataFileRoutes } from './data-files.ts';
import { downloadRoutes } from './downloads.ts';
import { firmwareUpdateRoutes } from './firmware-updates.ts';
import { hardwareRoutes } from './hardware.ts';
import { healthRoutes } from './health.ts';
import { labwareOffsetRoutes } from './labware-offsets.ts';
import { liveCommandRoutes } from './live-commands.ts';
import { liveStreamRoutes } from './live-stream.ts';
import { maintenanceRunRoutes } from './maintenance-runs.ts';
import { networkingRoutes } from './networking.ts';
import { protocolRoutes } from './protocols.ts';
import { runCommandRoutes } from './run-commands.ts';
import { runRoutes } from './runs.ts';
import { serverRoutes } from './server.ts';
import { settingsRoutes } from './settings.ts';
import { systemRoutes } from './system.ts';
import { updateSessionRoutes } from './update-sessions.ts';
import { userRoutes } from './users.ts';

/** Everything that a robot answers. A new resource is a file beside this one and a line here. */
export const RESOURCES: ((robot: Robot) => Routes)[] = [
  accessSettingsRoutes,
  auditLogRoutes,
  cameraRoutes,
  certificateRoutes,
  clientDataRoutes,
  dataFileRoutes,
  downloadRoutes,
  firmwareUpdateRoutes,
  hardwareRoutes,
  healthRoutes,
  labwareOffsetRoutes,
  liveCommandRoutes,
  liveStreamRoutes,
  maintenanceRunRoutes,
  networkingRoutes,
  protocolRoutes,
  runCommandRoutes,
  runRoutes,
  serverRoutes,
  settingsRoutes,
  systemRoutes,
  updateSessionRoutes,
  userRoutes,
];
