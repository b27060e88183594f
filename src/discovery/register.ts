import { app } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { DEFAULT_HTTP_PORT, QUILLMARK_USB } from '#contract/robot-address.ts';
import { getFullConfig, handleConfigChange } from '../config/store.ts';
import { createDiscoveryClient, type DiscoveryClient } from '../discovery-client/client.ts';
import type { Address } from '../discovery-client/state.ts';
import { createLogger } from '../log/logger.ts';
import { summarizeAction } from '../log/summarize-action.ts';
import { handleNotificationConnectionsFor } from '../notifications/connections.ts';
import { getSerialPortHttpAgent } from '../usb/agent.ts';
import { type DiscoveryStore, openDiscoveryStore } from './cache.ts';
import { throttle } from './throttle.ts';

/** While somebody is looking for robots. */
const FAST_POLL_INTERVAL_MS = 3000;
const SLOW_POLL_INTERVAL_MS = 15_000;
const UPDATE_THROTTLE_MS = 500;

/** Where older robots answer on a network cable that is plugged straight into the computer. */
const WIRED_ROBOT_IP = 'fd00:0:cafe:fefe::1';

const log = createLogger('discovery');

interface DiscoveryState {
  client: DiscoveryClient;
  store: DiscoveryStore;
  isCaching: boolean;
  /** On the network, polled besides the robots that were found. */
  manualAddresses: readonly Address[];
  dispatchers: Set<Dispatch>;
  primaryDispatcher: Dispatch | null;
}

let state: DiscoveryState | null = null;

function getDiscoveryState(): DiscoveryState {
  state ??= {
    client: createDiscoveryClient({
      onListChange: throttle(handleRobotList, UPDATE_THROTTLE_MS),
      logger: log,
    }),
    store: openDiscoveryStore(log),
    isCaching: !getFullConfig().discovery.disableCache,
    manualAddresses: [],
    dispatchers: new Set(),
    primaryDispatcher: null,
  };
  return state;
}

/** Starts looking for robots. Called once, before the first window exists. */
export function initializeDiscovery(): void {
  if (state) {
    log.warn('Discovery already initialized');
    return;
  }
  const discovery = getDiscoveryState();
  discovery.manualAddresses = makeManualAddresses(getFullConfig().discovery.candidates);
  restart({
    initialRobots: discovery.isCaching ? discovery.store.read() : [],
    healthPollInterval: SLOW_POLL_INTERVAL_MS,
  });

  handleConfigChange('discovery.candidates', candidates => {
    discovery.manualAddresses = makeManualAddresses(candidates);
    restart();
  });
  handleConfigChange('discovery.disableCache', isDisabled => {
    // Switched off again, it takes effect at the next start.
    if (!isDisabled) return;
    discovery.isCaching = false;
    discovery.store.write([]);
    forgetRobots();
  });
  // Not earlier: until then a window may still refuse to close.
  app.once('will-quit', () => discovery.client.stop());
  log.debug('Discovery initialized');
}

export function registerDiscoveryMainWindow(dispatch: Dispatch): ActionHandler {
  const discovery = getDiscoveryState();
  if (discovery.primaryDispatcher) {
    log.error('Attempted to register main window discovery when primary dispatcher already exists.');
    return createSecondaryActionHandler(dispatch);
  }
  discovery.primaryDispatcher = dispatch;
  addDispatcher(dispatch);
  return createPrimaryActionHandler();
}

export function registerDiscoverySecondaryWindow(dispatch: Dispatch): ActionHandler {
  addDispatcher(dispatch);
  return createSecondaryActionHandler(dispatch);
}

/** Called when the window of this `Dispatch` has closed. The main one stays: the application ends with it. */
export function unregisterDiscovery(dispatch: Dispatch): void {
  if (dispatch !== state?.primaryDispatcher) state?.dispatchers.delete(dispatch);
}

function addDispatcher(dispatch: Dispatch): void {
  const { dispatchers, client } = getDiscoveryState();
  dispatchers.add(dispatch);
  dispatch(updateDiscoveryList(client.getRobots()));
}

function createPrimaryActionHandler(): ActionHandler {
  const { client } = getDiscoveryState();
  return action => {
    log.debug('handling action in discovery (primary)', { action: summarizeAction(action) });
    switch (action.type) {
      case 'shell:UI_INITIALIZED':
      case 'discovery:START':
        handleRobotList();
        restart({ healthPollInterval: FAST_POLL_INTERVAL_MS });
        break;
      case 'discovery:FINISH':
        restart({ healthPollInterval: SLOW_POLL_INTERVAL_MS });
        break;
      case 'discovery:REMOVE':
        client.removeRobot(action.payload.robotName);
        break;
      case 'discovery:RENAME':
        client.renameRobot(action.payload.prevName, action.payload.newName);
        break;
      case 'discovery:CLEAR_CACHE':
        forgetRobots();
        break;
      case 'shell:USB_HTTP_REQUESTS_START':
      case 'shell:USB_HTTP_REQUESTS_STOP':
        restart({ healthPollInterval: FAST_POLL_INTERVAL_MS });
        break;
    }
  };
}

/** Only the main window steers the search. A page that was loaded again knows of no robots. */
function createSecondaryActionHandler(dispatch: Dispatch): ActionHandler {
  const { client } = getDiscoveryState();
  return action => {
    log.debug('handling action in discovery (secondary)', { action: summarizeAction(action) });
    if (action.type === 'shell:UI_INITIALIZED') dispatch(updateDiscoveryList(client.getRobots()));
  };
}

function handleRobotList(): void {
  const { client, store, isCaching, dispatchers } = getDiscoveryState();
  const robots = client.getRobots();
  // First, so that a window which learns of a robot from the list can follow its topics.
  handleNotificationConnectionsFor(robots);
  if (isCaching) store.write(robots);
  for (const dispatch of dispatchers) dispatch(updateDiscoveryList(robots));
}

/** Also drops the addresses that the user has typed in, until they change or the application starts again. */
function forgetRobots(): void {
  getDiscoveryState().manualAddresses = [];
  restart({ initialRobots: [] });
}

/** Every start goes through here, so that the robot on the USB cable stays among the addresses. */
function restart(config: Omit<Parameters<DiscoveryClient['start']>[0], 'manualAddresses'> = {}): void {
  const { client, manualAddresses } = getDiscoveryState();
  const cable = getSerialPortHttpAgent() ? [{ ip: QUILLMARK_USB, port: DEFAULT_HTTP_PORT }] : [];
  client.start({ ...config, manualAddresses: [...manualAddresses, ...cable] });
}

/** A single address may stand for a list of them. */
function makeManualAddresses(candidates: string[] | string): Address[] {
  return [WIRED_ROBOT_IP, ...[candidates].flat()].map(ip => ({ ip: String(ip), port: DEFAULT_HTTP_PORT }));
}
