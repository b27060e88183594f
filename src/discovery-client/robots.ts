import { isIP } from 'node:net';
import {
  type DiscoveryClientRobot,
  HEALTH_STATUS_NOT_OK,
  HEALTH_STATUS_OK,
  HEALTH_STATUS_UNREACHABLE,
} from '#contract/discovery.ts';
import type { Address, ClientState, HostState } from './state.ts';

/** Best first. */
const HEALTH_PRIORITY = [HEALTH_STATUS_OK, HEALTH_STATUS_NOT_OK, HEALTH_STATUS_UNREACHABLE, null];

/** Best first: this computer, a cable straight to the robot, everything else. */
const IP_PRIORITY_MATCH = [
  /^127\.0\.0\.1$/,
  /^localhost$/,
  /^169\.254\.\d+\.\d+$/,
  /^\[?(fd00|fe80)/,
  /(?:)/,
];

/** Every robot with its addresses, the one to reach it by first. */
export function getRobots({ robotsByName, hostsByIp }: ClientState): DiscoveryClientRobot[] {
  const hostsByRobot = new Map<string | null, HostState[]>();
  for (const host of hostsByIp.values()) {
    const hosts = hostsByRobot.get(host.robotName);
    if (hosts) hosts.push(host);
    else hostsByRobot.set(host.robotName, [host]);
  }
  return [...robotsByName.values()].map(robot => ({
    ...robot,
    addresses: (hostsByRobot.get(robot.name) ?? [])
      .sort(compareHostsByConnectability)
      .map(({ robotName: _robotName, ...address }) => address),
  }));
}

/** What to poll, each address once. */
export function getAddresses({ manualAddresses, hostsByIp }: ClientState): Address[] {
  const addresses = new Map<string, Address>();
  for (const { ip, port } of [...manualAddresses, ...hostsByIp.values()]) {
    if (!addresses.has(ip)) addresses.set(ip, { ip, port });
  }
  return [...addresses.values()];
}

export function compareHostsByConnectability(a: HostState, b: HostState): number {
  const [ranksOfA, ranksOfB] = [connectabilityRanks(a), connectabilityRanks(b)];
  return ranksOfA.map((rank, key) => rank - ranksOfB[key]!).find(difference => difference !== 0) ?? 0;
}

/** From the most telling to the least; lower is better. */
function connectabilityRanks({ ip, seen, healthStatus, serverHealthStatus }: HostState): number[] {
  return [
    HEALTH_PRIORITY.indexOf(healthStatus),
    HEALTH_PRIORITY.indexOf(serverHealthStatus),
    seen ? 0 : 1,
    IP_PRIORITY_MATCH.findIndex(pattern => pattern.test(ip)),
    isIP(ip) ? 0 : 1,
  ];
}
