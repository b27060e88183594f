/*
 * Runs the notification code against a broker on loopback addresses and checks which messages
 * reach a window. The tests share one window, one broker and one connection store, and depend on
 * their order: the first leaves the broker open for the one about waking up, and the last closes
 * it. Robots stay in the store from test to test, so each test uses names of its own. A robot left
 * out of the next list loses its connection.
 */
import { createServer } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { BrowserWindow } from 'electron';
import { expect, test, vi } from 'vitest';
import { notifySubscribeAction } from '#contract/actions/shell.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createBroker } from '#simulators/robot/broker.ts';
import { createGate } from '#simulators/robot/network.ts';
import { createNotices } from '#simulators/robot/notices.ts';
import { BROKER_PORT } from '#simulators/robot/start.ts';
import { makeHostState } from '../discovery-client/reducers.ts';
import type { BrowserWindow as TestWindow } from '../testing/electron.ts';
import { connectionStore } from './connection-store.ts';
import { handleNotificationConnectionsFor } from './connections.ts';
import { closeAllNotifyConnections, registerNotify } from './register.ts';

/** Brokers have a fixed port, so that each run of the tests takes a network of its own. */
const network = `127.77.${process.pid % 256}`;
/**
 * In process 1000 the network is 127.77.232, as 1000 % 256 is 232, and this address is
 * 127.77.232.1.
 */
const FIRST = `${network}.1`;
const SECOND = `${network}.2`;
const WITHOUT_BROKER = `${network}.3`;
/**
 * Never handed over as a robot's address, so that the store knows no name for it.
 */
const UNKNOWN = `${network}.4`;
const FLOODING = `${network}.5`;

const RUNS = 'robot-server/runs';
const REFETCH = { refetch: true };

const window = new BrowserWindow();
/**
 * The window becomes a receiver here, before any connection is made, and so misses no message.
 */
const handle = registerNotify(() => undefined, window);
const notices = createNotices();
const server = createBroker(notices);
const broker = createGate(server, BROKER_PORT);

/** As discovery tells of a robot that answers at these addresses. */
const robot = (name: string, ...ips: string[]): DiscoveryClientRobot => ({
  name,
  health: null,
  serverHealth: null,
  addresses: ips.map(ip => ({ ...makeHostState(ip, 31950, name, null), healthStatus: 'ok' })),
});

/** The messages to the window since the last time. */
const takeMessages = () => (window as unknown as TestWindow).sent.splice(0).map(([, ...message]) => message);

/**
 * The answer has been sent by the time the handler settles, so nothing needs to be waited for
 * here. Messages for other addresses are taken out as well and dropped.
 */
async function subscribe(ip: string): Promise<unknown> {
  await handle(notifySubscribeAction(ip, RUNS));
  return takeMessages().filter(([address]) => address === ip);
}

test('whoever follows a robot hears of every change, by whatever address', async () => {
  await broker.open(FIRST);
  handleNotificationConnectionsFor([robot('Anna', FIRST)]);
  expect(await subscribe(FIRST)).toEqual([[FIRST, RUNS, REFETCH]]);

  // Another address answers later, and becomes the one that windows use.
  handleNotificationConnectionsFor([robot('Anna', SECOND, FIRST)]);
  // The connection through the first address stays, and the topic is active already. The request
  // is answered without asking the broker again.
  expect(await subscribe(SECOND)).toEqual([[SECOND, RUNS, REFETCH]]);
  notices.notify(RUNS);
  // Each try empties the list. That works because both messages are sent in one go, the
  // connection's own address first, so that a try sees both or none.
  await vi.waitFor(() =>
    expect(takeMessages()).toEqual([
      [FIRST, RUNS, REFETCH],
      [SECOND, RUNS, REFETCH],
    ]),
  );
  // Many changes in a moment are told together.
  for (let change = 0; change < 50; change++) notices.notify(RUNS);
  await pause(400);
  const { length } = takeMessages();
  // Each telling makes two messages, one for each address. Told singly, the 50 changes would make
  // 100.
  expect(length).toBeGreaterThanOrEqual(2);
  expect(length).toBeLessThan(20);

  notices.end(RUNS);
  await vi.waitFor(() => expect(takeMessages()).toContainEqual([SECOND, RUNS, { unsubscribe: true }]));
  // The ended topic was dropped, so this has to subscribe at the broker anew. The topic is looked
  // at only after the first wait of half a second, which gives the unsubscription time to finish.
  expect(await subscribe(SECOND)).toEqual([[SECOND, RUNS, REFETCH]]);

  // Renamed on the robot itself: the old connection ends, and a new one follows at once.
  handleNotificationConnectionsFor([robot('Berta', FIRST)]);
  // The old connection reports its end under the address it was made with, although that one
  // belongs to Berta by now.
  await vi.waitFor(() => expect(takeMessages()).toContainEqual([FIRST, 'ALL_TOPICS', 'ECONNFAILED']));
  expect(await subscribe(FIRST)).toEqual([[FIRST, RUNS, REFETCH]]);

  await broker.close();
  await vi.waitFor(() => expect(takeMessages()).toContainEqual([FIRST, 'ALL_TOPICS', 'ECONNFAILED']));
  // Answered at once, as the store has the connection down as failed.
  expect(await subscribe(FIRST)).toEqual([[FIRST, RUNS, 'ECONNFAILED']]);
  await broker.open(FIRST);
  // Counts only from here on, after the broker has opened again.
  const onConnection = vi.fn();
  server.on('connection', onConnection);
  handleNotificationConnectionsFor([robot('Berta', FIRST)]);
  expect(await subscribe(FIRST)).toEqual([[FIRST, RUNS, REFETCH]]);
  // The connection that was cut must not come back a second later: a broker would drop the new one for it.
  await pause(700);
  // Subscribing took at least 500 ms and the pause 700, together more than the 1000 ms after which
  // a client would reconnect.
  expect(onConnection).toHaveBeenCalledOnce();
}, 15_000);

test('a window is always told when it has to poll', async () => {
  handleNotificationConnectionsFor([robot('Clara', WITHOUT_BROKER), robot('Dora', 'quillmark-usb')]);
  // The attempt goes on in the background, and a request made before its refusal is recorded would
  // wait instead of failing at once.
  await vi.waitFor(() => expect(connectionStore.isKnownPortBlockedIP(WITHOUT_BROKER)).toBe(true));
  expect(await subscribe(WITHOUT_BROKER)).toEqual([[WITHOUT_BROKER, RUNS, 'ECONNREFUSED']]);
  // Three cases with the same answer: a refusal that was told once already, an address without a
  // robot, and the cable.
  for (const ip of [WITHOUT_BROKER, UNKNOWN, 'quillmark-usb']) {
    expect(await subscribe(ip)).toEqual([[ip, RUNS, 'ECONNFAILED']]);
  }
});

test('whoever sends without end is not listened to', async () => {
  // It accepts the connection, and begins a message of 200 MB.
  const accepted = [0x20, 3, 0, 0, 0];
  const longMessage = [0x30, 0x80, 0x84, 0xaf, 0x5f];
  const flood = createServer();
  const isClosed = new Promise<void>(resolve =>
    flood.on('connection', socket => {
      // The client cuts the connection in the middle of the writing, and a socket error that
      // nobody listens for would end the process.
      socket.on('error', () => undefined).once('close', () => resolve());
      socket.once('data', () => {
        socket.write(Buffer.from([...accepted, ...longMessage]));
        // More than the 2,000,000 bytes that are let through.
        socket.write(Buffer.alloc(3_000_000));
      });
    }),
  );
  await new Promise<void>(resolve => flood.listen(BROKER_PORT, FLOODING, resolve));
  handleNotificationConnectionsFor([robot('Greta', FLOODING)]);
  await isClosed;
  // The end of the connection may have been told under this address too, so the answer needn't be
  // the only message.
  expect(await subscribe(FLOODING)).toContainEqual([FLOODING, RUNS, 'ECONNFAILED']);
  flood.close();
});

test('a connection is made anew when the computer wakes up, and windows poll until they hear of it', async () => {
  // Timeouts stay real. The faked clock moves along with real time, so that the half-second looks
  // of a subscription still come.
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'], shouldAdvanceTime: true });
  handleNotificationConnectionsFor([robot('Emil', FIRST)]);
  expect(await subscribe(FIRST)).toEqual([[FIRST, RUNS, REFETCH]]);
  // Moves the clock without running timers, as sleep does. The next look, at most 5000 ms later,
  // finds a gap above 90,000 ms.
  vi.setSystemTime(Date.now() + 100_000);
  vi.advanceTimersByTime(5000);
  await vi.waitFor(() => expect(takeMessages()).toContainEqual([FIRST, 'ALL_TOPICS', 'ECONNFAILED']));
  expect(await subscribe(FIRST)).toEqual([[FIRST, RUNS, REFETCH]]);
  // The next test measures real time.
  vi.useRealTimers();
});

test('all connections are closed in time, those that never were included', async () => {
  const start = Date.now();
  await closeAllNotifyConnections();
  // Well below the limit of 2000 ms, so robots without a client don't hold up the closing.
  expect(Date.now() - start).toBeLessThan(500);
  await broker.close();
});
