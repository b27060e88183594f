import { robotUpdateListeners } from '../robot-update/listeners.ts';
import { alertsPipeline } from './alerts-pipeline.ts';
import { analyticsPipeline } from './analytics-pipeline.ts';
import { discoveryPipeline } from './discovery-pipeline.ts';
import type { Pipeline } from './pipeline.ts';
import { shellPipeline } from './shell-pipeline.ts';

/** Everything that follows from actions and changes of the state without a page's doing. */
export const rootPipeline: Pipeline[] = [
  analyticsPipeline,
  discoveryPipeline,
  shellPipeline,
  alertsPipeline,
  robotUpdateListeners,
];
