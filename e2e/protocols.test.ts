/*
 * Checks that stored protocols outlast restarts, failed analyses and a kill in the middle of
 * taking over an older store. Each test gets a fresh folder with the user data inside, which
 * successive launches share. start opens a bare page that keeps the newest complete list in a
 * global, and the tests compare that list, directly or as the lines from readList.
 */
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Action } from '#contract/action.ts';
import { addStoredProtocol } from '#contract/actions/protocols.ts';
import type { AppShellRemote } from '#contract/channels.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { type RunningApplication, runApplication } from './run-application.ts';

declare const APP_SHELL_REMOTE: AppShellRemote;
declare const protocols: StoredProtocolData[];

const root = join(import.meta.dirname, '..');
const simulatedAnalysis = execFileSync(process.execPath, [join(root, 'build/simulators/analysis.js')]);

let folder = '';
let userData = '';
let running: RunningApplication | null = null;

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'protocols-'));
  userData = join(folder, 'user-data');
  mkdirSync(userData);
});

// The application has to be gone before its folder is removed. The retries cover files that are
// still being let go.
afterEach(async () => {
  await running?.stop();
  rmSync(folder, { recursive: true, maxRetries: 5 });
});

/** Starts with a page that keeps the newest list of protocols and sends back what it has to. */
async function start(): Promise<Page> {
  running = await runApplication({
    userData,
    switches: ['--ui.url.path=../../e2e/bare-page.html'],
    environment: JSON.parse(simulatedAnalysis.toString()),
  });
  const page = await running.window(/bare-page\.html$/);
  await page.evaluate(() => {
    // Listening comes before the request for the list, so that its answer can't slip by.
    APP_SHELL_REMOTE.ipc.on('dispatch', (_event, action: Action) => {
      if (action.type === 'protocolStorage:UPDATE_PROTOCOL_LIST' && !action.meta?.isIncomplete) {
        Object.assign(globalThis, { protocols: action.payload });
      }
      // Actions marked for the shell are meant for the main process, and it relies on the page to
      // return them.
      if (action.meta?.shell) APP_SHELL_REMOTE.ipc.send('dispatch', action);
    });
    APP_SHELL_REMOTE.ipc.send('dispatch', { type: 'protocolStorage:FETCH_PROTOCOLS', meta: { shell: true } });
  });
  // Asks for the name with 'in', because reading a global that doesn't exist yet would throw.
  await page.waitForFunction(() => 'protocols' in globalThis);
  return page;
}

/** What the page knows of each protocol: its file, and the analysis or why there is none. */
async function readList(page: Page): Promise<string[]> {
  const lines = await page.evaluate(() =>
    protocols.map(({ srcFileNames, srcFiles, mostRecentAnalysis: analysis }) => {
      // Gives the first error's text if there is one, otherwise whether there are any commands. A
      // file of 900 characters with a good analysis reads 'name.py 900 true'; without an analysis
      // the last word is 'undefined'.
      const outcome = analysis && (analysis.errors[0]?.detail ?? `${analysis.commands.length > 0}`);
      return `${srcFileNames} ${srcFiles[0]!.length} ${outcome}`;
    }),
  );
  // Sorted, so that lists from two launches can be compared whatever order they came in.
  return lines.sort();
}

test('imported protocols are listed with their analyses, also after a restart', async () => {
  const page = await start();
  const protocolText = (line: string) =>
    `requirements = {"robotType": "Zevo", "apiLevel": "2.20"}\n${line}\n`;
  // Each file has the same name in a folder of its own, so the protocols must be told apart by
  // more than that.
  const write = (name: string, text: string) => {
    mkdirSync(join(folder, name));
    writeFileSync(join(folder, name, 'protocol.py'), text);
    return join(folder, name, 'protocol.py');
  };
  const paths = [
    join(root, 'simulators/protocols/serial-dilution.py'),
    write('crash', protocolText('# simulated analysis: crashes with Out of order')),
    write('silent', protocolText('# simulated analysis: writes no file')),
  ];
  await page.evaluate(
    actions => actions.map(action => APP_SHELL_REMOTE.ipc.send('dispatch', action)),
    paths.map(addStoredProtocol),
  );
  // An analysis that failed counts here too, since its error is stored as a result.
  await page.waitForFunction(
    () => protocols.filter(({ mostRecentAnalysis }) => mostRecentAnalysis).length === 3,
  );
  const list = await readList(page);
  expect(list).toEqual([
    expect.stringMatching(/^protocol\.py \d+ Out of order$/),
    expect.stringMatching(/^protocol\.py \d+ The analysis ended without a result\.$/),
    expect.stringMatching(/^serial-dilution\.py \d+ true$/),
  ]);
  // The first application must have ended, because a second start on a folder in use doesn't open
  // a window of its own.
  await running?.stop();
  expect(await readList(await start())).toEqual(list);
});

test('protocols of an earlier version are carried over whole, whenever the application is killed', async () => {
  const count = 200;
  const earlier = join(userData, 'protocols');
  for (let number = 0; number < count; number++) {
    mkdirSync(join(earlier, `${number}/src`), { recursive: true });
    mkdirSync(join(earlier, `${number}/analysis`));
    // The length serves as a mark: protocol 7 has 7 characters, so the sizes found later tell
    // which ones arrived, and whole.
    writeFileSync(join(earlier, `${number}/src/protocol.py`), 'x'.repeat(number));
    // A megabyte for each of the 200 protocols makes the move last long enough to be interrupted.
    writeFileSync(join(earlier, `${number}/analysis/1.json`), 'x'.repeat(1_000_000));
    writeFileSync(join(earlier, `${number}/analysis/2.json`), '{}');
  }
  cpSync(join(earlier, '0'), join(userData, 'protocols_v7.0-supported', 'interim'), { recursive: true });
  const store = join(userData, 'protocols-9.1-plus');
  const unfinished = () => readdirSync(userData).find(name => name.includes('unfinished'));

  // Launched without start, which would wait for the list and so until the move is over.
  running = await runApplication({ userData, switches: ['--ui.url.path=../../e2e/bare-page.html'] });
  // Twenty entries show that the move is under way and still far from 200.
  while (!unfinished() || readdirSync(join(userData, unfinished()!)).length < 20) {
    await new Promise(resolve => setTimeout(resolve, 1));
  }
  // SIGKILL can't be caught, so the process has no chance to tidy up.
  process.kill(running.pid, 'SIGKILL');
  await running.ended;
  // The store may bear its final name just when it is complete; until then the work lies in the
  // unfinished folder.
  expect(existsSync(store)).toBe(false);

  const page = await start();
  const sizes = await page.evaluate(() => protocols.map(({ srcFiles }) => srcFiles[0]!.length));
  // The extra 0 is the copy in the interim folder, which makes 201 sizes. They are sorted as
  // numbers, since the default order would put 10 before 2.
  expect(sizes.sort((a, b) => a - b)).toEqual([0, ...Array.from({ length: count }, (_, number) => number)]);
  expect(unfinished()).toBeUndefined();
});
