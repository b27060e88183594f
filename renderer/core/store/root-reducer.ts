import { combineReducers, type Reducer } from '@reduxjs/toolkit';
import type { Action } from '#contract/action.ts';
import { robotAuthReducer } from '../access/robot-auth-slice.ts';
import { robotUpdateReducer } from '../robot-update/robot-update-slice.ts';
import { alertsReducer } from './alerts-slice.ts';
import { auditReducer } from './audit-slice.ts';
import { configReducer } from './config-slice.ts';
import { customLabwareReducer } from './custom-labware-slice.ts';
import { discoveryReducer } from './discovery-slice.ts';
import { protocolRunsReducer } from './protocol-runs-slice.ts';
import { protocolStorageReducer } from './protocol-storage-slice.ts';
import { robotAdminReducer } from './robot-admin-slice.ts';
import { robotApiReducer } from './robot-api-slice.ts';
import { shellReducer } from './shell-slice.ts';
import type { State } from './state.ts';
import { systemInfoReducer } from './system-info-slice.ts';

/** Each slice reducer names the actions that it knows, and is given all of them. */
export const rootReducer = combineReducers({
  audit: auditReducer,
  robotAdmin: robotAdminReducer,
  robotApi: robotApiReducer,
  robotAuth: robotAuthReducer,
  robotUpdate: robotUpdateReducer,
  config: configReducer,
  discovery: discoveryReducer,
  labware: customLabwareReducer,
  shell: shellReducer,
  systemInfo: systemInfoReducer,
  alerts: alertsReducer,
  protocolStorage: protocolStorageReducer,
  protocolRuns: protocolRunsReducer,
}) as unknown as Reducer<State, Action>;
