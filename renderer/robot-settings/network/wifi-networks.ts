import { gte, valid } from 'semver';
import { INTERFACE_WIFI, type NetworkingStatus, type WifiNetwork } from '#contract/robot-api/system.ts';
import type { RobotCache } from '#core/data/robot-cache.ts';
import type { RobotQueryOptions } from '#core/data/robot-query.ts';
import { useNetworkingStatusQuery, useWifiListQuery } from '#core/data/system-queries.ts';
import { useDiscoveredRobot, useIsZevo } from '#core/robots/hooks.ts';
import { getRobotApiVersion } from '#core/robots/robot-software.ts';

/** Since then an older robot lets itself be disconnected. */
const FIRST_VERSION_THAT_DISCONNECTS = '3.17.0-alpha.0';
/** What the robots call their Wi-Fi interface. */
const WIFI_INTERFACE_NAME = 'mlan0';

/** The networks that the page's robot sees: its own first, then by name, each once. */
export function useWifiList(options?: Pick<RobotQueryOptions, 'refetchInterval'>): WifiNetwork[] {
  const networks = useWifiListQuery(options).data?.list ?? [];
  const sorted = networks.toSorted(
    (first, second) =>
      Number(second.active) - Number(first.active) ||
      (first.ssid < second.ssid ? -1 : Number(first.ssid > second.ssid)),
  );
  return sorted.filter(({ ssid }, place) => sorted.findIndex(network => network.ssid === ssid) === place);
}

/** Whether the page's robot is on a Wi-Fi network that it can be told to leave. */
export function useCanDisconnect(robotName: string): boolean {
  const robot = useDiscoveredRobot(robotName);
  const isZevo = useIsZevo(robotName);
  const isOnNetwork = useWifiList().some(network => network.active);
  const version = valid(robot && getRobotApiVersion(robot));
  return isOnNetwork && version !== null && (isZevo || gte(version, FIRST_VERSION_THAT_DISCONNECTS));
}

/** Shows the robot without Wi-Fi at once: it may no longer be there to be asked. */
export function markWifiDisconnectedInCache(
  cache: Pick<RobotCache, 'write'>,
  current: NetworkingStatus | undefined,
): void {
  const interfaces = current?.interfaces ?? {};
  const wifiName =
    Object.keys(interfaces).find(name => interfaces[name]!.type === INTERFACE_WIFI) ?? WIFI_INTERFACE_NAME;
  cache.write(useNetworkingStatusQuery.key(), {
    status: current?.status ?? 'none',
    interfaces: {
      ...interfaces,
      [wifiName]: {
        ipAddress: null,
        macAddress: 'unknown',
        gatewayAddress: null,
        state: 'disconnected',
        type: INTERFACE_WIFI,
      },
    },
  });
}
