import type { Store } from '@reduxjs/toolkit';
import type { Action } from '#contract/action.ts';
import type { RobotAuthSliceState } from '../access/robot-auth-slice.ts';
import type { RobotUpdateState } from '../robot-update/robot-update-slice.ts';
import type { AlertsState } from './alerts-slice.ts';
import type { AuditState } from './audit-slice.ts';
import type { ConfigState } from './config-slice.ts';
import type { CustomLabwareState } from './custom-labware-slice.ts';
import type { DiscoverySliceState } from './discovery-slice.ts';
import type { ProtocolRunsState } from './protocol-runs-slice.ts';
import type { ProtocolStorageState } from './protocol-storage-slice.ts';
import type { RobotAdminState } from './robot-admin-slice.ts';
import type { RobotApiState } from './robot-api-slice.ts';
import type { ShellState } from './shell-slice.ts';
import type { SystemInfoState } from './system-info-slice.ts';

/**
 * What one window knows, apart from what it asks of robots. Everything in it is a value that never changes:
 * a changed slice is a new object, an unchanged one stays the same.
 */
export interface State {
  audit: AuditState;
  robotAdmin: RobotAdminState;
  robotApi: RobotApiState;
  robotAuth: RobotAuthSliceState;
  robotUpdate: RobotUpdateState;
  config: ConfigState;
  discovery: DiscoverySliceState;
  labware: CustomLabwareState;
  shell: ShellState;
  systemInfo: SystemInfoState;
  alerts: AlertsState;
  protocolStorage: ProtocolStorageState;
  protocolRuns: ProtocolRunsState;
}

export type WindowStore = Store<State, Action>;
