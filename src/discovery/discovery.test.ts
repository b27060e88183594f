import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { app } from 'electron';
import { expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { clearDiscoveryCache, finishDiscovery, startDiscovery } from '#contract/actions/discovery.ts';
import { uiInitialized, usbRequestsStart, usbRequestsStop } from '#contract/actions/shell.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { setStoredValue } from '../config/store.ts';
import type { DiscoveryClient, DiscoveryClientOptions } from '../discovery-client/client.ts';
import { setSerialPortHttpAgent } from '../usb/agent.ts';
import type { SerialPortHttpAgent } from '../usb-bridge/agent.ts';
import {
  initializeDiscovery,
  registerDiscoveryMainWindow,
  registerDiscoverySecondaryWindow,
  unregisterDiscovery,
} from './register.ts';

/** The search itself: what it is asked for, and what it finds. */
const search = vi.hoisted(() => ({
  robots: [] as DiscoveryClientRobot[],
  starts: [] as Array<Parameters<DiscoveryClient['start']>[0]>,
  // Does nothing until the client is created, which puts the real callback here.
  announce: () => {},
}));

// Mock factories run ahead of the module's own statements, which is why the shared object above
// has to be hoisted.
vi.mock('../discovery-client/client.ts', () => ({
  createDiscoveryClient: ({ onListChange }: DiscoveryClientOptions): Partial<DiscoveryClient> => {
    // Reads the robots at the time of the call, so a test sets them first and then announces.
    search.announce = () => onListChange(search.robots);
    return {
      getRobots: () => search.robots,
      start: config => search.starts.push(config),
    };
  },
}));

const cacheFile = join(app.getPath('userData'), 'discovery.json');
const cachedNames = () =>
  JSON.parse(readFileSync(cacheFile, 'utf8')).robots.map(({ name }: DiscoveryClientRobot) => name);
const robot = (name: string): DiscoveryClientRobot => ({
  name,
  health: null,
  serverHealth: null,
  addresses: [],
});
const address = (ip: string) => ({ ip, port: 31950 });
const WIRED = address('fd00:0:cafe:fefe::1');

/** A window that notes the names in each list it is sent. */
function createWindow() {
  const lists: string[][] = [];
  const dispatch = (action: Action) =>
    void lists.push((action.payload as { robots: DiscoveryClientRobot[] }).robots.map(({ name }) => name));
  return { lists, dispatch };
}

/**
 * Old format on purpose: Anna's two records must merge, Berta must survive without an address, and
 * the name __proto__ must be refused.
 */
const services = [
  { name: 'Anna', ip: '10.0.0.1', port: 31950, health: { name: 'old' } },
  { name: 'Berta', ip: null, port: 31950 },
  { name: 'Anna', ip: '10.0.0.2', port: 31950 },
  { name: '__proto__', ip: '10.0.0.3', port: 31950 },
];
writeFileSync(cacheFile, JSON.stringify({ services }));
initializeDiscovery();
const [main, other] = [createWindow(), createWindow()];
const steerFromMain = registerDiscoveryMainWindow(main.dispatch);
const steerFromOther = registerDiscoverySecondaryWindow(other.dispatch);

test('the main window alone steers, and the robot on the cable stays among the addresses', () => {
  // Taking the first start out of the list leaves it empty for the exact comparison further down.
  expect(search.starts.splice(0)).toMatchObject([
    {
      initialRobots: [
        { name: 'Anna', health: null, addresses: [{ ip: '10.0.0.1', seen: false }, { ip: '10.0.0.2' }] },
        { name: 'Berta', addresses: [] },
      ],
      healthPollInterval: 15_000,
      manualAddresses: [WIRED],
    },
  ]);
  const cable = address('quillmark-usb');
  const typedIn = address('10.0.0.9');

  // Neither of these two may leave a trace among the starts, as they come from the secondary
  // window.
  steerFromOther(startDiscovery());
  steerFromOther(clearDiscoveryCache());
  steerFromMain(uiInitialized());
  steerFromMain(finishDiscovery());
  setSerialPortHttpAgent({} as SerialPortHttpAgent);
  steerFromMain(usbRequestsStart());
  setStoredValue('discovery.candidates', '10.0.0.9');
  steerFromMain(clearDiscoveryCache());
  setSerialPortHttpAgent(undefined);
  steerFromMain(usbRequestsStop());
  // One start for each step above, in order. Clearing the cache drops the wired and the typed-in
  // address but keeps the cable, which goes only when the USB requests stop.
  expect(search.starts).toEqual([
    { healthPollInterval: 3000, manualAddresses: [WIRED] },
    { healthPollInterval: 15_000, manualAddresses: [WIRED] },
    { healthPollInterval: 3000, manualAddresses: [WIRED, cable] },
    { manualAddresses: [WIRED, typedIn, cable] },
    { initialRobots: [], manualAddresses: [cable] },
    { healthPollInterval: 3000, manualAddresses: [] },
  ]);
});

test('changes reach every window and the cache, at most one list in half a second', async () => {
  // Emptied in place, because each dispatch function holds on to its own array.
  for (const { lists } of [main, other]) lists.length = 0;
  const start = Date.now();
  // Three changes within one tick: the first is sent at once, the second is never sent, and the
  // third follows after the pause.
  for (const names of [['A'], ['A', 'B'], ['A', 'B', 'C']]) {
    search.robots = names.map(robot);
    search.announce();
  }
  expect(main.lists).toEqual([['A']]);
  await vi.waitFor(() => expect(main.lists).toEqual([['A'], ['A', 'B', 'C']]));
  // Slightly below the 500 ms, to tolerate timer rounding.
  expect(Date.now() - start).toBeGreaterThan(490);
  expect(other.lists).toEqual(main.lists);
  // The file is written in the background, so it may lag behind the windows.
  await vi.waitFor(() => expect(cachedNames()).toEqual(['A', 'B', 'C']));

  // Its page was loaded again.
  steerFromOther(uiInitialized());
  // A window that reports itself ready gets the current list at once. Cutting it off brings the
  // count back to two for the check after unregistering.
  expect(other.lists.splice(2)).toEqual([['A', 'B', 'C']]);

  unregisterDiscovery(other.dispatch);
  setStoredValue('discovery.disableCache', true);
  search.announce();
  // The third list shows that the announcement went out, so the unchanged count of the other
  // window proves that it was left out.
  await vi.waitFor(() => expect(main.lists).toHaveLength(3));
  expect(other.lists).toHaveLength(2);
  // Turning the cache off also empties the file, and the announcement afterwards doesn't fill it
  // again.
  expect(cachedNames()).toEqual([]);
});
