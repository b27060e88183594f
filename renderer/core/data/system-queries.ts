/*
 * Defines the queries for what a robot tells about itself rather than about its runs: health,
 * settings, connections, networking, and the entries that clients store for each other. Each one
 * pairs a cache key with the function that fetches the answer, and `robotQuery` makes a hook of
 * the two. The hooks carry their `key` along, and the writes use it to put an answer in the cache
 * or to refresh it, so a key is changed here and nowhere else.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { ClientDataKey, RobotHealth } from '#contract/robot-api/system.ts';
import { getHealth } from '../api/hardware.ts';
import type { HostOverride } from '../api/host.ts';
import { getNetworkingStatus, getWifiEapOptions, getWifiKeys, getWifiList } from '../api/networking.ts';
import {
  getErrorRecoverySettings,
  getLocalLogLevel,
  getResetConfigOptions,
  getRobotSettings,
} from '../api/settings.ts';
import { getClientData, getConnections } from '../api/system.ts';
import { type DataKey, type RobotQueryOptions, robotQuery } from './robot-query.ts';

/** The robot's whole response, with its status. */
export const useHealthQuery = robotQuery({
  key: () => ['health'],
  fetch: getHealth,
  // Keeps the response around the body, which is why `useHealth` has to go through `data` twice.
  read: (_body, response) => response,
});

export function useHealth(): RobotHealth | undefined {
  return useHealthQuery().data?.data;
}

export const useRobotSettingsQuery = robotQuery({ key: () => ['robot_settings'], fetch: getRobotSettings });

export const useResetConfigOptionsQuery = robotQuery({
  key: () => ['settings', 'resetOptions'],
  fetch: getResetConfigOptions,
});

/**
 * `usePostLogLevelMutation` writes its own answer under this key, so both answers need the same
 * shape.
 */
export const useLocalLogLevelQuery = robotQuery({
  key: () => ['settings', 'log_level', 'local'],
  fetch: getLocalLogLevel,
});

export const useErrorRecoverySettingsQuery = robotQuery({
  key: () => ['errorRecovery', 'settings'],
  fetch: getErrorRecoverySettings,
});

export const useConnectionsQuery = robotQuery({ key: () => ['connections'], fetch: getConnections });

// --- Networking ---

export const useNetworkingStatusQuery = robotQuery({
  key: () => ['networking', 'status'],
  fetch: getNetworkingStatus,
});

export const useWifiListQuery = robotQuery({ key: () => ['networking', 'wifi'], fetch: getWifiList });

/**
 * Its key extends that of the Wi-Fi list, so whatever goes by the beginning of a key reaches both.
 */
export const useWifiKeysQuery = robotQuery({ key: () => ['networking', 'wifi', 'keys'], fetch: getWifiKeys });

export const useWifiEapOptionsQuery = robotQuery({
  key: () => ['networking', 'eapOptions'],
  fetch: getWifiEapOptions,
});

// --- What clients store for each other ---

/** `useClientDataQuery<MyRecord>('qm-…', options)`. An entry that nobody has written fails with status 404. */
export const useClientDataQuery = robotQuery({
  key: (key: ClientDataKey) => ['client_data', key],
  fetch: getClientData,
}) as ClientDataQueryHook;

/**
 * Lets each caller name the type of its entry, which the hook made by `robotQuery` doesn't offer
 * by itself; hence the cast above. Nothing checks at run time that the stored entry has that type.
 */
export interface ClientDataQueryHook {
  <Data = unknown>(
    key: ClientDataKey,
    options?: RobotQueryOptions<DataBody<Data>>,
    hostOverride?: HostOverride,
  ): UseQueryResult<DataBody<Data>, Error>;
  key: (key: ClientDataKey) => DataKey<DataBody<unknown>>;
}
