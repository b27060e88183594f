import { loginExpiryListener } from '../access/login-expiry.ts';
import { robotUpdateListeners } from '../robot-update/listeners.ts';
import { alertsEpic, u2eAlertEpic } from './alerts-pipeline.ts';
import { analyticsEpic } from './analytics-pipeline.ts';
import { discoveryEpic } from './discovery-pipeline.ts';
import type { Pipeline } from './pipeline.ts';
import { shellEpic } from './shell-pipeline.ts';

/** Everything that follows from actions and changes of the state without a page's doing. */
export const rootEpic: Pipeline[] = [
  analyticsEpic,
  discoveryEpic,
  shellEpic,
  alertsEpic,
  u2eAlertEpic,
  robotUpdateListeners,
  loginExpiryListener,
];
