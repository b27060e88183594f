/*
 * Pure functions compute the next state from the present one and one action. Each table has its
 * own reducer, which sees the action but not what the other reducers made of it, so robots and
 * addresses are joined by nothing but the name in each host entry. A poll result feeds both
 * tables: good answers go to the robot, statuses and errors to the address. The small helpers at
 * the end copy a table just when its content really changes.
 */
import { isDeepStrictEqual } from 'node:util';
import {
  HEALTH_STATUS_NOT_OK,
  HEALTH_STATUS_OK,
  HEALTH_STATUS_UNREACHABLE,
  type HealthErrorResponse,
  type HealthStatus,
} from '#contract/discovery.ts';
import type { ClientAction, ClientState, HealthPollResult, HostState, MdnsService } from './state.ts';

type RobotTable = ClientState['robotsByName'];
type HostTable = ClientState['hostsByIp'];

/**
 * The outer object is new after each action, even one without effect. To detect a change, compare
 * the tables in it, not the state itself.
 */
export function reduce(state: ClientState, action: ClientAction): ClientState {
  return {
    robotsByName: robotsByNameReducer(state.robotsByName, action),
    hostsByIp: hostsByIpReducer(state.hostsByIp, action),
    manualAddresses: manualAddressesReducer(state.manualAddresses, action),
  };
}

export function robotsByNameReducer(robots: RobotTable, action: ClientAction): RobotTable {
  switch (action.type) {
    case 'client:INITIALIZE_STATE': {
      const { initialRobots } = action.payload;
      // Without a list the known robots stay, while an empty list gets past this check and clears
      // them.
      if (!initialRobots) return robots;
      return new Map(
        initialRobots.map(({ name, health, serverHealth }) => [name, { name, health, serverHealth }]),
      );
    }
    case 'mdns:SERVICE_FOUND': {
      const { name } = action.payload;
      return robots.has(name) ? robots : withEntry(robots, name, { name, health: null, serverHealth: null });
    }
    case 'http:HEALTH_POLLED': {
      const name = nameInAnswers(action.payload);
      // Without a name there is no robot to file the answers under; the address table still
      // records the result.
      if (!name) return robots;
      const known = robots.get(name);
      // Each server is merged by itself: if one answers and the other fails, the failed one keeps
      // its last good answer here, and the failure shows only at the address.
      return withEntry(robots, name, {
        name,
        health: action.payload.health ?? known?.health ?? null,
        serverHealth: action.payload.serverHealth ?? known?.serverHealth ?? null,
      });
    }
    case 'client:REMOVE_ROBOT':
      return withoutEntries(robots, ({ name }) => name === action.payload.name);
    case 'client:RENAME_ROBOT': {
      const { prevName, newName } = action.payload;
      const robot = robots.get(prevName);
      // With equal names the removal below would delete the robot that was just stored.
      if (!robot || prevName === newName) return robots;
      const renamed = withEntry(robots, newName, { ...robot, name: newName });
      return withoutEntries(renamed, ({ name }) => name === prevName);
    }
  }
}

export function hostsByIpReducer(hosts: HostTable, action: ClientAction): HostTable {
  switch (action.type) {
    case 'client:INITIALIZE_STATE': {
      const { initialRobots } = action.payload;
      if (!initialRobots) return hosts;
      // Keyed by address, so one listed under two robots ends up with the later of them.
      return new Map(
        initialRobots.flatMap(({ name, addresses }) =>
          addresses.map(({ ip, port, advertisedModel }) => [
            ip,
            makeHostState(ip, port, name, advertisedModel),
          ]),
        ),
      );
    }
    case 'mdns:SERVICE_FOUND': {
      const { ip } = action.payload;
      return withEntry(hosts, ip, advertisedHost(action.payload, hosts.get(ip)));
    }
    case 'http:HEALTH_POLLED': {
      const host = polledHost(action.payload, hosts.get(action.payload.ip));
      const isHealthy =
        host.healthStatus === HEALTH_STATUS_OK && host.serverHealthStatus === HEALTH_STATUS_OK;
      const others = isHealthy ? withoutEntries(hosts, other => isOutdated(other, host)) : hosts;
      return withEntry(others, host.ip, host);
    }
    case 'client:REMOVE_ROBOT':
      return withoutEntries(hosts, ({ robotName }) => robotName === action.payload.name);
    case 'client:RENAME_ROBOT': {
      const { prevName, newName } = action.payload;
      const renamed = [...hosts.values()].filter(({ robotName }) => robotName === prevName);
      if (renamed.length === 0 || prevName === newName) return hosts;
      // The renamed entries come last, so they replace the old ones under the same address, and
      // each address keeps its place in the order.
      return new Map([...hosts, ...renamed.map(host => [host.ip, { ...host, robotName: newName }] as const)]);
    }
  }
}

export function manualAddressesReducer(
  addresses: ClientState['manualAddresses'],
  action: ClientAction,
): ClientState['manualAddresses'] {
  // An empty list is truthy and replaces the old one; a payload without the field leaves it as it
  // is.
  return (action.type === 'client:INITIALIZE_STATE' && action.payload.manualAddresses) || addresses;
}

export function makeHostState(
  ip: string,
  port: number,
  robotName: string | null,
  advertisedModel: string | null,
): HostState {
  // A status of null means not polled yet, which differs from unreachable: such an address isn't
  // given up as dead.
  return {
    ip,
    port,
    robotName,
    seen: false,
    healthStatus: null,
    serverHealthStatus: null,
    healthError: null,
    serverHealthError: null,
    advertisedModel,
  };
}

export function getHealthStatus(response: object | null, error: HealthErrorResponse | null): HealthStatus {
  if (response) return HEALTH_STATUS_OK;
  // A 503 is NOT_OK, since something answered. A failed request has status -1 and counts as
  // unreachable, and so does a redirection such as 302, or a result with neither response nor
  // error.
  return error && error.status >= 400 ? HEALTH_STATUS_NOT_OK : HEALTH_STATUS_UNREACHABLE;
}

function advertisedHost({ name, ip, port, robotModel }: MdnsService, known?: HostState): HostState {
  const fresh = makeHostState(ip, port, name, robotModel);
  // Health results survive only while the same robot is at the address. Under another name they
  // would describe the wrong robot, so the entry starts over.
  const host = known?.robotName === name ? { ...known, port, advertisedModel: robotModel } : fresh;
  return { ...host, seen: true };
}

/**
 * Statuses and errors come from this poll alone, while the name and the advertised model fall back
 * to what was known. Once seen is true, later failures don't reset it.
 */
function polledHost(result: HealthPollResult, known?: HostState): HostState {
  const healthStatus = getHealthStatus(result.health, result.healthError);
  const serverHealthStatus = getHealthStatus(result.serverHealth, result.serverHealthError);
  const hasAnswered = [healthStatus, serverHealthStatus].some(status => status !== HEALTH_STATUS_UNREACHABLE);
  return {
    ip: result.ip,
    port: result.port,
    robotName: nameInAnswers(result) ?? known?.robotName ?? null,
    seen: known?.seen || hasAnswered,
    healthStatus,
    serverHealthStatus,
    healthError: result.healthError,
    serverHealthError: result.serverHealthError,
    advertisedModel: known?.advertisedModel ?? null,
  };
}

function nameInAnswers({ health, serverHealth }: HealthPollResult): string | undefined {
  return serverHealth?.name ?? health?.name;
}

/** An address that only the cache knew, and that has been found dead while the robot answers elsewhere. */
function isOutdated(other: HostState, healthy: HostState): boolean {
  // Both statuses must be unreachable, so null, as in an entry not polled yet, protects an
  // address. So does a single earlier answer or advertisement, through seen.
  return (
    other.robotName === healthy.robotName &&
    other.ip !== healthy.ip &&
    !other.seen &&
    other.healthStatus === HEALTH_STATUS_UNREACHABLE &&
    other.serverHealthStatus === HEALTH_STATUS_UNREACHABLE
  );
}

function withEntry<Entry>(
  table: ReadonlyMap<string, Entry>,
  key: string,
  entry: Entry,
): ReadonlyMap<string, Entry> {
  // The comparison goes by content, because a poll builds a new entry even when it says the same
  // as before.
  return isDeepStrictEqual(table.get(key), entry) ? table : new Map(table).set(key, entry);
}

function withoutEntries<Entry>(
  table: ReadonlyMap<string, Entry>,
  isDropped: (entry: Entry) => boolean,
): ReadonlyMap<string, Entry> {
  let kept: Map<string, Entry> | null = null;
  for (const [key, entry] of table) {
    if (!isDropped(entry)) continue;
    // Copied at the first match only. The loop runs over the original, so deleting from the copy
    // can't disturb it.
    kept ??= new Map(table);
    kept.delete(key);
  }
  return kept ?? table;
}
