/*
 * Checks the ranking of addresses, the upkeep of the robot list and the handling of odd or late
 * answers. The first two tests call the comparator and the reducer directly, without a network.
 * The others run a real client against local HTTP servers that `discover` sets up, and one of them
 * also feeds made-up mDNS packets to the parser. Client and servers are kept at module level so
 * that they can be shut down after each test.
 */
import { createServer, type RequestListener, type Server } from 'node:http';
import { setTimeout as pause } from 'node:timers/promises';
import type { ResponsePacket } from 'multicast-dns';
import { afterEach, expect, test, vi } from 'vitest';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { createDiscoveryClient, type DiscoveryClient } from './client.ts';
import { readServices, robotOfService } from './mdns-services.ts';
import { makeHostState, reduce } from './reducers.ts';
import { compareHostsByConnectability, getRobots } from './robots.ts';
import { healthPolled, INITIAL_STATE, initializeState, renameRobot, serviceFound } from './state.ts';

let client: DiscoveryClient | undefined;
const servers: Server[] = [];

afterEach(() => {
  // The client stops first, so that it starts no polls against servers that are closing. Open
  // connections are cut because one server sends without end and would never finish by itself.
  client?.stop();
  for (const server of servers.splice(0)) {
    server.closeAllConnections();
    server.close();
  }
});

/** Polls one server for each listener, and settles with its way to read the list. */
async function discover(listeners: RequestListener[], healthPollInterval: number): Promise<DiscoveryClient> {
  const manualAddresses = await Promise.all(
    listeners.map(async (listener, index) => {
      const ip = `127.77.2.${index + 1}`;
      const server = createServer(listener).listen(0, ip);
      servers.push(server);
      // Until the server listens, `address()` gives null and the port can't be read.
      await new Promise(listening => server.once('listening', listening));
      return { ip, port: (server.address() as { port: number }).port };
    }),
  );
  // Without mDNS, robots on the real network can't get into the list.
  client = createDiscoveryClient({ onListChange: () => undefined, enableMDNS: false });
  client.start({ manualAddresses, healthPollInterval });
  return client;
}

test('the best way to a robot comes first', () => {
  // The server's health follows the robot's unless given, so ('ok', 'notOk') is a host of which
  // only one half works.
  const host = (ip: string, health: HealthStatus | null, serverHealth = health, seen = true) => ({
    ...makeHostState(ip, 31950, 'Anna', null),
    ...{ healthStatus: health, serverHealthStatus: serverHealth, seen },
  });
  const inOrder = [
    host('127.0.0.1', 'ok'),
    host('localhost', 'ok'),
    host('169.254.12.7', 'ok'),
    host('fd00:0:cafe:fefe::1', 'ok'),
    host('192.168.1.5', 'ok'),
    host('FD00::1', 'ok'),
    host('quillmark-usb', 'ok'),
    host('169.254.1.2.example', 'ok'),
    host('127.0.0.1', 'ok', 'ok', false),
    host('127.0.0.1', 'ok', 'notOk'),
    host('127.0.0.1', 'notOk', 'ok'),
    host('127.0.0.1', 'unreachable'),
    host('127.0.0.1', null),
  ];
  // Entries 8 to 12 and 0 to 4 are reversed, so the comparator has to put them right. Entries 4 to
  // 7 keep their order among themselves: they may rank equal, since the sort is stable.
  const mixed = [...inOrder.slice(8).reverse(), ...inOrder.slice(0, 5).reverse(), ...inOrder.slice(5, 8)];
  expect(mixed.sort(compareHostsByConnectability)).toEqual(inOrder);
});

test('a robot keeps its name and health while its addresses come and go', () => {
  const cachedRobot = {
    name: 'Anna',
    health: null,
    serverHealth: null,
    addresses: ['10.0.0.1', '10.0.0.2'].map(ip => makeHostState(ip, 31950, null, null)),
  } satisfies DiscoveryClientRobot;
  // A null name makes a failed poll: both answers are null and both errors are set.
  const poll = (ip: string, name: string | null) => {
    const error = name ? null : { status: -1, body: 'Request failed, reason: ECONNREFUSED' };
    const answer = name ? ({ name } as never) : null;
    const result = { health: answer, serverHealth: answer, healthError: error, serverHealthError: error };
    return healthPolled({ ip, port: 31950, ...result });
  };
  // One row for each robot: its name, the name in its health, then its addresses in order, best
  // first.
  const summary = (actions: Array<Parameters<typeof reduce>[1]>) =>
    getRobots(actions.reduce(reduce, INITIAL_STATE)).map(({ name, health, addresses }) => [
      name,
      health?.name,
      ...addresses.map(({ ip }) => ip),
    ]);
  const start = initializeState({ initialRobots: [cachedRobot] });
  const found = serviceFound({ name: 'Anna', ip: '10.0.0.3', port: 31950, robotModel: null });

  expect(summary([start, found, poll('10.0.0.3', 'Anna')])).toEqual([
    ['Anna', 'Anna', '10.0.0.3', '10.0.0.1', '10.0.0.2'],
  ]);
  // A remembered address that turns out to be dead goes once the robot answers elsewhere; a seen one stays.
  expect(
    summary([start, found, poll('10.0.0.1', null), poll('10.0.0.3', 'Anna'), poll('10.0.0.3', null)]),
  ).toEqual([['Anna', 'Anna', '10.0.0.3', '10.0.0.2']]);
  expect(summary([start, poll('10.0.0.1', 'Berta'), renameRobot('Anna', 'Clara')])).toEqual([
    ['Berta', 'Berta', '10.0.0.1'],
    ['Clara', undefined, '10.0.0.2'],
  ]);

  // Nothing new, no new list.
  const state = [start, found, poll('10.0.0.3', 'Anna')].reduce(reduce, INITIAL_STATE);
  // The same service and answer once more must give the identical tables, as the client compares
  // them by reference to decide whether to tell its listener.
  const repeated = [found, poll('10.0.0.3', 'Anna')].reduce(reduce, state);
  expect(repeated.robotsByName).toBe(state.robotsByName);
  expect(repeated.hostsByIp).toBe(state.hostsByIp);
});

test('other devices cannot spoil the list, whatever they say', async () => {
  // Of these only name and robot_model pass the checks: api_version must be a text, logs a list of
  // texts, and password is no known key.
  const health = {
    name: 'Anna',
    api_version: {},
    robot_model: 'VA-2 Standard',
    logs: '/logs',
    password: 'x',
  };
  // What can't be sent to a window would keep all robots from it.
  const deep = '{"a":'.repeat(2500) + 1 + '}'.repeat(2500);
  // Not one of these may become a robot: some carry a name that can't be used, others are no
  // record or no JSON at all.
  const bodies = [
    '{"name":"__proto__"}',
    '{"name":7}',
    '{"name":{"toString":1}}',
    `{"name":"${'x'.repeat(100)}"}`,
    '["name"]',
    'null',
    '<html>',
  ];
  const { getRobots } = await discover(
    [
      ...bodies.map(
        (body): RequestListener =>
          (_request, response) =>
            response.end(body),
      ),
      (_request, response) => response.writeHead(302, { Location: 'http://127.0.0.1:1/' }).end(),
      function sendForEver(request, response) {
        // A full buffer makes `write` return false, and sending goes on after 'drain'. Otherwise
        // `setImmediate` lets the event loop turn, so the other servers can answer.
        if (response.write(' '.repeat(10_000))) setImmediate(sendForEver, request, response);
        else response.once('drain', () => sendForEver(request, response));
      },
      (_request, response) => response.end(JSON.stringify(health)),
      ({ url }, response) =>
        url === '/health'
          ? response.writeHead(500).end(deep)
          : response.end(`{"name":"Deep","capabilities":${deep}}`),
    ],
    100,
  );
  await vi.waitFor(() => expect(getRobots()).toHaveLength(2));
  // About two more rounds at an interval of 100 ms, in which a wrong robot would have time to show
  // up.
  await pause(200);
  expect(getRobots()).toMatchObject([
    { name: 'Anna', health: { name: 'Anna', robot_model: 'VA-2 Standard' } },
    { name: 'Deep', serverHealth: { name: 'Deep' }, addresses: [{ healthError: { status: 500 } }] },
  ]);
  // The deep text alone has 2500 × 5 + 1 + 2500 = 15001 characters, so the list stays below 5000
  // only if neither the error body nor the capabilities kept it.
  expect(JSON.stringify(getRobots()).length).toBeLessThan(5000);

  // The SRV target and the address record differ in case, so they must be matched without regard
  // to it. The model stands in the second TXT entry, behind an unrelated one.
  const advertised = (name: string, port: number, type: 'A' | 'AAAA' = 'A') => {
    const service = `${name}._http._tcp.local`;
    const answers = [
      { type: 'SRV', name: service, data: { port, target: 'Robot.local' } },
      { type, name: 'robot.local', data: type === 'A' ? '10.0.0.7' : 'fe80::7' },
      { type: 'TXT', name: service, data: [Buffer.from('a=1'), Buffer.from('robotModel=RU-3 Voziredu')] },
    ];
    return readServices({ answers, additionals: [] } as unknown as ResponsePacket);
  };
  // Only the first is taken, even with a dot in its name. The second has a port that isn't asked
  // for, the next two have unusable names, and the last has only an IPv6 address.
  const found = [
    ...advertised('my.robot', 31950),
    ...advertised('printer', 80),
    ...advertised('__proto__', 31950),
    ...advertised('', 31950),
    ...advertised('new', 31950, 'AAAA'),
  ].map(service => robotOfService(service, [31950]));
  const robot = { name: 'my.robot', ip: '10.0.0.7', port: 31950, robotModel: 'RU-3 Voziredu' };
  expect(found).toEqual([robot, null, null, null, null]);
});

test('an answer that comes after a newer one is dropped', async () => {
  let polls = 0;
  const { getRobots } = await discover(
    [
      async (request, response) => {
        // The count rises for '/health' requests alone, so just the first of them is held back;
        // its poll started before those that answer at once.
        const isFirst = request.url === '/health' && ++polls === 1;
        if (isFirst) await pause(200);
        response.end(JSON.stringify({ name: isFirst ? 'Old' : 'New' }));
      },
    ],
    50,
  );
  await vi.waitFor(() => expect(getRobots()).toHaveLength(1));
  // Longer than the delay of 200 ms, so the old answer has arrived by now and had its chance to
  // replace the new one.
  await pause(300);
  expect(getRobots().map(({ name, health }) => [name, health?.name])).toEqual([['New', 'New']]);
});
