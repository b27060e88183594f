/*
 * Fills a store with many protocols and one very long group of steps, starts 60 simulated robots
 * and runs the real application beside them. A timer planted in the page records by how much it
 * comes late, and each scenario reports the longest delay since the records were last emptied. The
 * scenarios run one after another in the same window and change only the address's hash, because a
 * reload would lose the timer and its records. The first scenario plants the timer, so it has to
 * come first.
 */
import { copyFileSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { analyzeProtocol } from '#simulators/analysis/analyze.ts';
import { liveThrough } from '#simulators/robot/history.ts';
import { describeCrowd } from '#simulators/robot/lab.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';
import { runApplication } from '../../e2e/run-application.ts';
import { PROTOCOLS, writeProtocols } from './protocols.ts';

declare const blocks: number[];

const ROBOTS = 60;
const RUNS = 2000;
const STEPS = 10_000;
const SHOWN_STEPS = 20;
const RESTING_SECONDS = 20;
const SETTLING_TIME_MS = 5000;
const WAITING_TIME_MS = 60_000;
const ARCHIVE = 'Archive';
const GROUP_NAME = 'A long step';

/** Longer than this, and users notice that the page doesn't answer them. */
const LONGEST_BLOCK_MS = 100;

const PROTOCOL = join(import.meta.dirname, '../../simulators/protocols/serial-dilution.py');

interface MeasuredPage {
  text: string;
  /**
   * The limit that was exceeded, or null when the page kept to it.
   */
  missedGoal: string | null;
}

/** For how long at most the real pages answer nobody while they show much more than usual. */
export async function measure(): Promise<MeasuredPage[]> {
  const userData = mkdtempSync(join(tmpdir(), 'bench-pages-'));
  writeProtocols(userData);
  await writeLongGroup(userData);
  const robots = await startRobots();
  const application = await runApplication({
    userData,
    switches: ['--language.appLanguage=en-US', '--language.systemLanguage=en-US'],
  });
  const page = await application.window(/index\.html/);
  page.setDefaultTimeout(WAITING_TIME_MS);
  const start = await startWithProtocols(page);
  const steps = await stepThroughGroup(page);
  const devices = await openDeviceList(page);
  const history = await openRunHistory(page);
  await application.stop();
  await Promise.all(robots.map(robot => robot.stop()));
  rmSync(userData, { recursive: true, maxRetries: 5 });
  return [
    describeBlock(`Start with ${PROTOCOLS} protocols`, start),
    describeBlock(`${SHOWN_STEPS} steps in a group of ${STEPS}`, steps),
    describeBlock(`List of ${ROBOTS} robots (${devices.atRest})`, devices.block),
    describeBlock(`History of ${RUNS} runs`, history),
  ];
}

/**
 * Exactly 100 ms still meets the goal. The comparison uses the unrounded time, so 100.4 ms is
 * shown as 100 ms and misses it.
 */
function describeBlock(what: string, milliseconds: number): MeasuredPage {
  return {
    text: `${what}: the page was blocked for at most ${milliseconds.toFixed(0)} ms`,
    missedGoal: milliseconds > LONGEST_BLOCK_MS ? `${LONGEST_BLOCK_MS} ms` : null,
  };
}

async function startWithProtocols(page: Page): Promise<number> {
  // Timers wait for whatever keeps the page busy, also for many short things in a row.
  await page.evaluate(interval => {
    const seen: number[] = [];
    Object.assign(globalThis, { blocks: seen });
    let last = performance.now();
    setInterval(() => {
      const now = performance.now();
      // A tick due after 5 ms that comes after 45 ms records 40 ms. One that comes early records a
      // negative number, which the maximum with 0 hides.
      seen.push(now - last - interval);
      last = now;
    }, interval);
  }, 5);
  await page.locator('[data-testid^="ProtocolCard"]').first().waitFor();
  await page.waitForTimeout(SETTLING_TIME_MS);
  return takeLongestBlock(page);
}

async function stepThroughGroup(page: Page): Promise<number> {
  await openPage(page, '/protocols/long-group/visualization');
  const list = page.locator('[tabindex="0"]').filter({ hasText: GROUP_NAME });
  await list.press('Home');
  await page.locator('[aria-current=step]').waitFor();
  await page.waitForTimeout(SETTLING_TIME_MS);
  // Throws away the delays from opening the page, so that only the key presses count.
  await takeLongestBlock(page);
  for (let step = 0; step < SHOWN_STEPS; step++) await list.press('ArrowDown');
  return takeLongestBlock(page);
}

async function openDeviceList(page: Page): Promise<{ block: number; atRest: string }> {
  // They are found while the page is open.
  await openPage(page, '/devices');
  await page.getByText(`Available (${ROBOTS})`).waitFor();
  // Leaves the page once all robots are known, so that opening it again measures showing the whole
  // list, not finding the robots.
  await openPage(page, '/labware');
  await page.waitForTimeout(SETTLING_TIME_MS);
  await takeLongestBlock(page);
  let requests = 0;
  page.on('request', () => requests++);
  await openPage(page, '/devices');
  await page.getByText('Instruments').first().waitFor();
  await page.waitForTimeout(SETTLING_TIME_MS);
  const block = await takeLongestBlock(page);
  // Requests up to here belong to opening the page; those that follow count as the pace at rest.
  const opening = requests;
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  await page.waitForTimeout(RESTING_SECONDS * 1000);
  const { metrics } = await session.send('Performance.getMetrics');
  // Counted since the metrics were enabled, just before the rest, so one reading is enough: 3 s
  // busy out of 20 s is 15 %.
  const busySeconds = metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN;
  const pace = (requests - opening) / RESTING_SECONDS;
  return {
    block,
    atRest: `${opening} requests to open it, at rest ${pace.toFixed(1)} a second and ${((100 * busySeconds) / RESTING_SECONDS).toFixed(0)} % of a core`,
  };
}

async function openRunHistory(page: Page): Promise<number> {
  await takeLongestBlock(page);
  await openPage(page, `/devices/${ARCHIVE}/run-history`);
  await page.getByTestId('HistoricalProtocolRunOverflowMenu_overflowBtn').first().waitFor();
  await page.waitForTimeout(SETTLING_TIME_MS);
  return takeLongestBlock(page);
}

/**
 * Returns as soon as the hash is set, without waiting for the page to be drawn. Callers wait for
 * something on it themselves.
 */
async function openPage(page: Page, path: string): Promise<void> {
  await page.evaluate(hash => {
    location.hash = hash;
  }, path);
}

/** Of those since the last time. */
async function takeLongestBlock(page: Page): Promise<number> {
  // Taking the records also empties them, so each call starts a new measurement. Without records
  // it gives 0.
  return page.evaluate(() => Math.max(0, ...blocks.splice(0)));
}

/** The first of them has a long history. */
async function startRobots(): Promise<SimulatedRobot[]> {
  const crowd = describeCrowd(ROBOTS);
  const robots = await Promise.all(
    crowd.map((options, index) =>
      startSimulatedRobot({
        ...options,
        name: index === 0 ? ARCHIVE : options.name,
        address: `127.79.0.${index + 1}`,
        ports: 'standard',
        secure: false,
      }),
    ),
  );
  const { robot } = robots[0]!;
  await liveThrough(robot, [
    { protocol: { name: 'dilution.py', text: readFileSync(PROTOCOL, 'utf8') }, date: new Date() },
  ]);
  // This one run serves as the model for the whole history.
  const [past] = robot.runs.list();
  const details = past!.describe();
  // Each copy gets its own describe, which returns the shared details under a different id, from
  // run-0 to run-1999.
  const history = Array.from({ length: RUNS }, (_, index) => ({
    ...past!,
    describe: () => ({ ...details, id: `run-${index}`, runTimeParameters: [] }),
  }));
  // Replaces the robot's own list from here on, so runs added later would not appear in it.
  robot.runs.list = () => history;
  return robots;
}

/** Stores a protocol that is one long step. */
async function writeLongGroup(userData: string): Promise<void> {
  const analysis = await analyzeProtocol([{ name: 'dilution.py', text: readFileSync(PROTOCOL, 'utf8') }]);
  const isLoad = ({ commandType }: { commandType: string }) => commandType.startsWith('load');
  const steps = analysis.commands.filter(command => !isLoad(command));
  // The steps repeat in order until there are 10,000, each with an id of its own and the
  // annotation id that puts it into the group.
  const group = Array.from({ length: STEPS }, (_, position) => ({
    ...steps[position % steps.length]!,
    id: `step-${position}`,
    commandAnnotationIds: ['group'],
  }));
  const commandAnnotations = [
    { id: 'group', annotationType: 'step', name: GROUP_NAME, description: 'All there is to do' },
  ];
  // The folder's name is also part of the path that stepThroughGroup opens, so both must change
  // together.
  const folder = join(userData, 'protocols-9.1-plus/long-group');
  mkdirSync(join(folder, 'src'), { recursive: true });
  mkdirSync(join(folder, 'analysis'));
  copyFileSync(PROTOCOL, join(folder, 'src/dilution.py'));
  writeFileSync(
    join(folder, 'analysis/1.json'),
    JSON.stringify({
      ...analysis,
      commands: [...analysis.commands.filter(isLoad), ...group],
      commandAnnotations,
    }),
  );
}
