import type { ActionOf } from '#contract/action.ts';
import type { BridgeAction } from '#contract/actions/all.ts';
import type { RobotUpdateAction } from '../robot-update/actions.ts';
import type { AlertsAction } from './alerts-slice.ts';
import type { RobotAdminAction } from './robot-admin-slice.ts';
import type { RobotApiAction } from './robot-api-slice.ts';
import type { TouchscreenHostAction } from './shell-slice.ts';

/** Sent by a host program that watches over the window; its measurements go to the analytics as they are. */
export const RESOURCE_MONITOR_REPORT = 'analytics:RESOURCE_MONITOR_REPORT';

/** The actions that pipelines wait for. The store takes any others as well. */
export type WindowAction =
  | BridgeAction
  | AlertsAction
  | RobotAdminAction
  | RobotApiAction
  | RobotUpdateAction
  | TouchscreenHostAction
  | ActionOf<typeof RESOURCE_MONITOR_REPORT, Record<string, unknown>>;

export type WindowActionOf<Type extends WindowAction['type']> = Extract<WindowAction, { type: Type }>;
