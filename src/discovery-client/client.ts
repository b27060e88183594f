/*
 * Holds a single state of known robots, into which services found by mDNS, health results and the
 * caller's requests all flow through `apply`. That function reduces the state, rebuilds the list,
 * points the poller at changed addresses and tells the listener. While the client is stopped the
 * state still changes, but neither poller nor listener hears of it.
 */
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import type { Logger } from '#contract/logger.ts';
import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
import { createHealthPoller, hasSameAddresses } from './health-poller.ts';
import { createMdnsBrowser } from './mdns-browser.ts';
import { reduce } from './reducers.ts';
import { getAddresses, getRobots } from './robots.ts';
import {
  type ClientAction,
  healthPolled,
  INITIAL_STATE,
  type InitialState,
  initializeState,
  type MdnsService,
  removeRobot,
  renameRobot,
  serviceFound,
} from './state.ts';

export interface DiscoveryClient {
  /** The very same list as long as nothing has changed. */
  getRobots: () => DiscoveryClientRobot[];
  removeRobot: (name: string) => void;
  renameRobot: (prevName: string, newName: string) => void;
  /** Starts the search, or starts it afresh. What is left out stays as it was. */
  start: (config?: InitialState & { healthPollInterval?: number }) => void;
  stop: () => void;
}

export interface DiscoveryClientOptions {
  onListChange: (robots: DiscoveryClientRobot[]) => void;
  logger?: Logger;
  enableMDNS?: boolean;
}

/** Finds robots and keeps up with their health. */
export function createDiscoveryClient({
  onListChange,
  logger,
  enableMDNS = true,
}: DiscoveryClientOptions): DiscoveryClient {
  const poller = createHealthPoller({ onPollResult: result => apply(healthPolled(result)), logger });
  const onService = (service: MdnsService): void => apply(serviceFound(service));
  const browser = enableMDNS ? createMdnsBrowser({ onService, ports: [DEFAULT_HTTP_PORT], logger }) : null;
  let state = INITIAL_STATE;
  let robots = getRobots(state);
  let isRunning = false;

  function apply(action: ClientAction): void {
    const previous = state;
    state = reduce(previous, action);
    // Comparing by identity relies on the reducer handing back the same table when nothing in it
    // has changed.
    const isNewHostTable = state.hostsByIp !== previous.hostsByIp;
    const isNewList = isNewHostTable || state.robotsByName !== previous.robotsByName;
    if (isNewList) robots = getRobots(state);
    if (!isRunning) return;
    if (isNewHostTable || state.manualAddresses !== previous.manualAddresses) {
      const list = getAddresses(state);
      // A new table may hold the same addresses, as when only a health differs; the poller then
      // goes on undisturbed.
      if (!hasSameAddresses(list, getAddresses(previous))) poller.start({ list });
    }
    if (isNewList) onListChange(robots);
  }

  return {
    getRobots: () => robots,
    removeRobot: name => apply(removeRobot(name)),
    renameRobot: (prevName, newName) => apply(renameRobot(prevName, newName)),
    start({ healthPollInterval, ...initialState } = {}) {
      apply(initializeState(initialState));
      // An interval left out stays as the poller has it. That is 0 until one is given, and with 0
      // nothing is polled.
      poller.start({ list: getAddresses(state), interval: healthPollInterval });
      browser?.start();
      // Set last, so a first start neither calls the listener nor starts the poller twice; on a
      // restart `apply` does report a changed list.
      isRunning = true;
    },
    stop() {
      browser?.stop();
      poller.stop();
      isRunning = false;
    },
  };
}
