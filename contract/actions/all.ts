import type { AuditAreaAction } from './audit.ts';
import type { ConfigAreaAction } from './config.ts';
import type { DiscoveryAreaAction } from './discovery.ts';
import type { LabwareAreaAction } from './labware.ts';
import type { ProtocolStorageAreaAction } from './protocols.ts';
import type { RobotUpdateAreaAction } from './robot-update.ts';
import type { ShellAreaAction } from './shell.ts';
import type { SystemInfoAreaAction } from './system-info.ts';

/** Every action that crosses between the main process and the windows. */
export type BridgeAction =
  | ShellAreaAction
  | ConfigAreaAction
  | DiscoveryAreaAction
  | SystemInfoAreaAction
  | LabwareAreaAction
  | ProtocolStorageAreaAction
  | AuditAreaAction
  | RobotUpdateAreaAction;

/**
 * One main-process service's answer to a window's actions. It looks at `type` first and lets every action
 * pass that it doesn't know (other types arrive too). Answers are new actions; it never throws.
 */
export type ActionHandler = (action: BridgeAction) => unknown;
