import type {
  DiscoveryClientRobot,
  DiscoveryClientRobotAddress,
  HealthErrorResponse,
  HealthResponse,
  ServerHealthResponse,
} from '#contract/discovery.ts';

/** One address at which a robot may be reached, and the robot that was last found there. */
export interface HostState extends DiscoveryClientRobotAddress {
  robotName: string | null;
}

/** The latest successful health answers from any of a robot's addresses. */
export interface RobotHealthState {
  name: string;
  health: HealthResponse | null;
  serverHealth: ServerHealthResponse | null;
}

/** What is polled. */
export interface Address {
  ip: string;
  port: number;
}

/**
 * All that the client knows. Tables are never changed in place, and an action that changes nothing leaves the
 * very same tables: a new table is how everybody else learns of a change. Maps, because the names in them come
 * from any device on the network.
 */
export interface ClientState {
  robotsByName: ReadonlyMap<string, RobotHealthState>;
  hostsByIp: ReadonlyMap<string, HostState>;
  /** Polled whether or not anything advertised them. */
  manualAddresses: readonly Address[];
}

export const INITIAL_STATE: ClientState = {
  robotsByName: new Map(),
  hostsByIp: new Map(),
  manualAddresses: [],
};

/** An answer to the search on the local network. */
export interface MdnsService {
  name: string;
  ip: string;
  port: number;
  robotModel: string | null;
}

/** Of each health answer and its error exactly one is there. */
export interface HealthPollResult {
  ip: string;
  port: number;
  health: HealthResponse | null;
  serverHealth: ServerHealthResponse | null;
  healthError: HealthErrorResponse | null;
  serverHealthError: HealthErrorResponse | null;
}

export interface InitialState {
  initialRobots?: readonly DiscoveryClientRobot[];
  manualAddresses?: readonly Address[];
}

export type ClientAction =
  | { type: 'mdns:SERVICE_FOUND'; payload: MdnsService }
  | { type: 'http:HEALTH_POLLED'; payload: HealthPollResult }
  | { type: 'client:INITIALIZE_STATE'; payload: InitialState }
  | { type: 'client:REMOVE_ROBOT'; payload: { name: string } }
  | { type: 'client:RENAME_ROBOT'; payload: { prevName: string; newName: string } };

export function serviceFound(service: MdnsService): ClientAction {
  return { type: 'mdns:SERVICE_FOUND', payload: service };
}

export function healthPolled(result: HealthPollResult): ClientAction {
  return { type: 'http:HEALTH_POLLED', payload: result };
}

export function initializeState(payload: InitialState): ClientAction {
  return { type: 'client:INITIALIZE_STATE', payload };
}

export function removeRobot(name: string): ClientAction {
  return { type: 'client:REMOVE_ROBOT', payload: { name } };
}

export function renameRobot(prevName: string, newName: string): ClientAction {
  return { type: 'client:RENAME_ROBOT', payload: { prevName, newName } };
}
