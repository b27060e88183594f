/*
 * Starts 100 small robot servers on loopback addresses, gives the addresses to the running
 * application and waits until it reports all of them as healthy. After that it measures the
 * application's processor time over 30 seconds. The page collects each robot list that arrives,
 * with its time, and both the waiting and the gaps between lists rest on that collection. The page
 * must be listening before the addresses are sent, or early lists could be missed.
 */
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { Server } from 'node:net';
import type { Page } from 'playwright-core';
import type { Action } from '#contract/action.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { AppShellRemote } from '#contract/channels.ts';
import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
import { createBroker } from '#simulators/robot/broker.ts';
import { createNotices } from '#simulators/robot/notices.ts';
import { BROKER_PORT } from '#simulators/robot/start.ts';
import { runApplication } from '../../e2e/run-application.ts';

declare const APP_SHELL_REMOTE: AppShellRemote;
declare const lists: Array<{ time: number; healthy: number }>;

const ROBOTS = 100;
const OBSERVED_SECONDS = 30;

/** What a network full of robots costs while somebody is looking for one. */
export async function measure(): Promise<string[]> {
  const addresses = Array.from({ length: ROBOTS }, (_, index) => `127.78.0.${index + 1}`);
  const servers = (await Promise.all(addresses.map(startRobot))).flat();
  const application = await runApplication({ switches: ['--ui.url.path=../../e2e/bare-page.html'] });
  const page = await application.window(/bare-page\.html$/);
  await listen(page);
  const start = Date.now();
  await page.evaluate(
    action => APP_SHELL_REMOTE.ipc.send('dispatch', action),
    updateConfigValue('discovery.candidates', addresses),
  );
  await page.waitForFunction(count => lists.some(({ healthy }) => healthy === count), ROBOTS);
  const found = Date.now() - start;

  const [cpuBefore, timeBefore] = [cpuSeconds(application.pid), Date.now()];
  await page.waitForTimeout(OBSERVED_SECONDS * 1000);
  // Divided by the time that really passed, as the wait can last longer than asked: 1.5 s of
  // processor time in 30 s is 0.05, shown as 5.0 %.
  const load = (cpuSeconds(application.pid) - cpuBefore) / ((Date.now() - timeBefore) / 1000);
  const times = await page.evaluate(() => lists.map(({ time }) => time));
  // Dropping the first time shifts the indexes, so each time meets the one before it: 100, 400 and
  // 900 give 300 and 500.
  const gaps = times.slice(1).map((time, index) => time - (times[index] as number));
  await application.stop();
  for (const server of servers) server.close();
  return [
    `${ROBOTS} robots: all there after ${(found / 1000).toFixed(1)} s, in ${times.length} lists at least ${Math.min(...gaps)} ms apart`,
    `Polling them every 3 s takes ${(load * 100).toFixed(1)} % of a core`,
  ];
}

/** Only what the search for robots asks for. */
async function startRobot(address: string, index: number): Promise<Server[]> {
  const name = `Robot ${index}`;
  const health = {
    '/health': {
      name,
      api_version: '9.1.0',
      fw_version: '27',
      system_version: '9.1.0',
      logs: ['/logs/api.log'],
    },
    '/server/update/health': { name, apiServerVersion: '9.1.0', capabilities: { systemUpdate: '/begin' } },
  };
  const http = createServer((request, response) => {
    // Another path finds nothing in the table and gets an empty answer, still with status 200.
    response.end(JSON.stringify(health[request.url as keyof typeof health]));
  });
  const servers = [
    http.listen(DEFAULT_HTTP_PORT, address),
    createBroker(createNotices()).listen(BROKER_PORT, address),
  ];
  await Promise.all(servers.map(server => once(server, 'listening')));
  return servers;
}

async function listen(page: Page): Promise<void> {
  await page.evaluate(() => {
    const received: typeof lists = [];
    Object.assign(globalThis, { lists: received });
    APP_SHELL_REMOTE.ipc.on('dispatch', (_event, action: Action) => {
      if (action.type !== 'discovery:UPDATE_LIST') return;
      const { robots } = action.payload as {
        robots: Array<{ name: string; addresses: Array<{ healthStatus: string }> }>;
      };
      // Others may be on the network, too.
      const ours = robots.filter(({ name }) => name.startsWith('Robot '));
      const healthy = ours.filter(({ addresses }) => addresses[0]?.healthStatus === 'ok').length;
      received.push({ time: Math.round(performance.now()), healthy });
    });
  });
}

/** As Linux tells it, in its hundredths of a second. */
function cpuSeconds(pid: number): number {
  // The process name stands in brackets and may contain spaces, so counting starts behind the last
  // bracket. There the state is field 0, and user and system time are fields 11 and 12. They cover
  // this one process with its threads, not its running children.
  const fields = readFileSync(`/proc/${pid}/stat`, 'utf8').split(') ').at(-1)!.split(' ');
  const [userTime, systemTime] = [fields[11], fields[12]];
  return (Number(userTime) + Number(systemTime)) / 100;
}
