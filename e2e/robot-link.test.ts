/*
 * Follows one robot, known by its name, through the application's main process while it comes,
 * changes, vanishes and returns at another address. A bare page stands in for the user interface:
 * listen() records there what the main process sends, dispatch() sends actions back, and the wait
 * helpers poll that record from the test. So listen() has to run before any helper that reads the
 * record. The two simulated robots share a name but not an address, which lets the application see
 * them as one robot that has moved.
 */
import type { Page } from 'playwright-core';
import { afterEach, expect, test } from 'vitest';
import type { Action } from '#contract/action.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { notifySubscribeAction } from '#contract/actions/shell.ts';
import type { AppShellRemote } from '#contract/channels.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';
import { type RunningApplication, runApplication } from './run-application.ts';

declare const APP_SHELL_REMOTE: AppShellRemote;
/**
 * Exists only in the page, once listen() has put it there; the functions below that use it run in
 * the page, too.
 */
declare const heard: { robots: DiscoveryClientRobot[]; notices: unknown[][] };

const NAME = `Wandering Willow ${process.pid}`;

let application: RunningApplication | undefined;
let simulated: SimulatedRobot | undefined;

afterEach(async () => {
  await application?.stop();
  await simulated?.stop();
});

/**
 * Keeps the latest robot for the clean-up, so an earlier one has to be stopped before this is
 * called again.
 */
async function startRobotAt(address: string): Promise<SimulatedRobot> {
  simulated = await startSimulatedRobot({ name: NAME, address, ports: 'standard' });
  return simulated;
}

/** Keeps what the main process tells of robots. */
async function listen(page: Page): Promise<void> {
  // The record is changed in place, so that the global one sees each update: a new list replaces
  // the robots, while notices pile up in the order they came.
  await page.evaluate(() => {
    const record = { robots: [] as DiscoveryClientRobot[], notices: [] as unknown[][] };
    Object.assign(globalThis, { heard: record });
    APP_SHELL_REMOTE.ipc.on('dispatch', (_event, action: Action) => {
      if (action.type === 'discovery:UPDATE_LIST') Object.assign(record, action.payload);
    });
    APP_SHELL_REMOTE.ipc.on('notify', (_event, ...notice) => record.notices.push(notice));
  });
}

/**
 * The action goes along as an argument because the function runs in the page and cannot reach
 * variables of the test.
 */
const dispatch = (page: Page, action: Action) =>
  page.evaluate(sent => APP_SHELL_REMOTE.ipc.send('dispatch', sent), action);

const waitForAddresses = (page: Page, addresses: Array<[ip: string, health: string]>) =>
  page.waitForFunction(
    ([name, expected]) => {
      // The addresses have to agree in number, order and health. While the robot is unknown, the
      // result is undefined, which equals no expected text, so the wait goes on.
      const robot = heard.robots.find(robot => robot.name === name);
      const found = robot?.addresses.map(({ ip, healthStatus }) => [ip, healthStatus]);
      return JSON.stringify(found) === expected;
    },
    [NAME, JSON.stringify(addresses)] as const,
  );

test('a robot is found, followed, missed and found again where it has moved to', async () => {
  // Robots have fixed ports, so that each run of the tests takes a network of its own.
  const [first, second] = [1, 2].map(host => `127.76.${process.pid % 256}.${host}`) as [string, string];
  const { robot } = await startRobotAt(first);
  application = await runApplication({ switches: ['--ui.url.path=../../e2e/bare-page.html'] });
  const page = await application.window(/bare-page\.html$/);
  await listen(page);
  await waitForAddresses(page, [[first, 'ok']]);

  const topic = 'robot-server/runs';
  const waitForNotice = (...notice: unknown[]) =>
    page.waitForFunction(
      expected => heard.notices.some(notice => JSON.stringify(notice) === expected),
      JSON.stringify(notice),
      { polling: 10 },
    );
  await dispatch(page, notifySubscribeAction(first, topic));
  await waitForNotice(first, topic, { refetch: true });
  // Empties the list in place. Otherwise the first notice, which looks the same, would satisfy the
  // next wait at once.
  await page.evaluate(() => heard.notices.splice(0));
  const change = Date.now();
  robot.notices.notify(topic);
  await waitForNotice(first, topic, { refetch: true });
  // The time includes the wait's own polling, which looks every 10 milliseconds.
  expect(Date.now() - change).toBeLessThan(500);

  await simulated?.stop();
  // Its page polls from now on.
  await waitForNotice(first, 'ALL_TOPICS', 'ECONNFAILED');
  await waitForAddresses(page, [[first, 'unreachable']]);
  await startRobotAt(second);
  // Looks at once; by itself the application would ask again within half a minute.
  await dispatch(page, startDiscovery());
  // The address that answers comes first, and the old one stays in the list behind it.
  await waitForAddresses(page, [
    [second, 'ok'],
    [first, 'unreachable'],
  ]);
});
