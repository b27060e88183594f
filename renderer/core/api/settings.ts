/*
 * Reads and changes a robot's settings, its error recovery switch and its log level, and resets
 * its configuration. The bodies differ by address: error recovery uses the data envelope in both
 * directions, while the others send and receive plain objects. Changes carry the NOW_OR_NEVER
 * limit, except for a reset, whose limit is up to the caller.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type {
  LogLevelName,
  ResetConfigOption,
  ResetConfigRequest,
  RobotSettingsBody,
} from '#contract/robot-api/system.ts';
import { type ApiHost, GET, PATCH, POST } from './host.ts';
import { NOW_OR_NEVER, request, type TimeLimit } from './request.ts';

export interface ErrorRecoverySettings {
  enabled: boolean;
}

export const getRobotSettings = (host: ApiHost) => request<RobotSettingsBody>(GET, '/settings', host);

/**
 * Changes one setting by its id. Only id and value are picked out, so a whole setting object can
 * be passed in. A null value is sent as null, not left out.
 */
export const updateRobotSetting = (
  host: ApiHost,
  { id, value }: { id: string; value: boolean | null },
  userNotes?: string,
) => request<RobotSettingsBody>(POST, '/settings', host, { body: { id, value }, userNotes, ...NOW_OR_NEVER });

export const getResetConfigOptions = (host: ApiHost) =>
  request<{ options: ResetConfigOption[] }>(GET, '/settings/reset/options', host);

/**
 * The options to choose from come from getResetConfigOptions.
 */
export const resetConfig = (
  host: ApiHost,
  resets: ResetConfigRequest,
  userNotes?: string,
  limit?: TimeLimit,
) => request<unknown>(POST, '/settings/reset', host, { body: resets, userNotes, ...limit });

export const getErrorRecoverySettings = (host: ApiHost) =>
  request<DataBody<ErrorRecoverySettings>>(GET, '/errorRecovery/settings', host);

/**
 * The caller wraps the settings in data itself; nothing is added here.
 */
export const updateErrorRecoverySettings = (
  host: ApiHost,
  settings: DataBody<ErrorRecoverySettings>,
  userNotes?: string,
) =>
  request<DataBody<ErrorRecoverySettings>>(PATCH, '/errorRecovery/settings', host, {
    body: settings,
    userNotes,
    ...NOW_OR_NEVER,
  });

export const getLocalLogLevel = (host: ApiHost) =>
  request<{ log_level: LogLevelName }>(GET, '/system/settings/log_level/local', host);

export const postLogLevel = (host: ApiHost, level: LogLevelName, userNotes?: string) =>
  request<{ log_level: LogLevelName }>(POST, '/system/settings/log_level/local', host, {
    body: { log_level: level },
    userNotes,
    ...NOW_OR_NEVER,
  });
