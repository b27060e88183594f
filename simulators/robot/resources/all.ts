import type { Routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import { healthRoutes } from './health.ts';
import { liveCommandRoutes } from './live-commands.ts';
import { maintenanceRunRoutes } from './maintenance-runs.ts';
import { protocolRoutes } from './protocols.ts';
import { runCommandRoutes } from './run-commands.ts';
import { runRoutes } from './runs.ts';

/** Everything that a robot answers. A new resource is a file beside this one and a line here. */
export const RESOURCES: ((robot: Robot) => Routes)[] = [
  healthRoutes,
  liveCommandRoutes,
  maintenanceRunRoutes,
  protocolRoutes,
  runCommandRoutes,
  runRoutes,
];
