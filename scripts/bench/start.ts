import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type RunOptions, runApplication } from '../../e2e/run-application.ts';

const RUNS = 16;

/** By then the page is complete. It isn't watched before, as that would slow it down. */
const SETTLING_TIME_MS = 1000;

/** Times an empty window. */
const LONGEST_START = 1.3;

/** From the start command to the first page, beside what the runtime needs for a window with one word in it. */
export async function measure(): Promise<Array<{ text: string; missedGoal: string | null }>> {
  const folder = writeEmptyApplication();
  const times: { empty: number[]; own: number[] } = { empty: [], own: [] };
  // In turns, so that whatever else slows the computer down slows both.
  for (let run = 0; run < RUNS; run++) {
    times.empty.push(await timeToFirstPage({ application: folder }));
    times.own.push(await timeToFirstPage({}));
  }
  rmSync(folder, { recursive: true });
  // Other work on the computer only makes them longer.
  const [empty, own] = [Math.min(...times.empty), Math.min(...times.own)];
  return [
    {
      text: `Start to first page: ${own.toFixed(0)} ms, ${(own / empty).toFixed(2)} times an empty window (${empty.toFixed(0)} ms)`,
      missedGoal: own > empty * LONGEST_START ? `${LONGEST_START} times` : null,
    },
  ];
}

async function timeToFirstPage(options: RunOptions): Promise<number> {
  const start = performance.timeOrigin + performance.now();
  const application = await runApplication(options);
  await new Promise(resolve => setTimeout(resolve, SETTLING_TIME_MS));
  const page = await application.window(/^file:/);
  const shown = await page.evaluate(
    () =>
      new Promise<number>(resolve => {
        new PerformanceObserver(list => {
          resolve(performance.timeOrigin + (list.getEntries().at(-1)?.startTime ?? Number.NaN));
        }).observe({ type: 'largest-contentful-paint', buffered: true });
      }),
  );
  await application.stop();
  return shown - start;
}

function writeEmptyApplication(): string {
  const folder = mkdtempSync(join(tmpdir(), 'empty-window-'));
  const main = `
    const { app, BrowserWindow } = require('electron');
    app.whenReady().then(() => {
      const window = new BrowserWindow({ show: false });
      window.once('ready-to-show', () => window.show());
      window.loadFile('page.html');
    });`;
  writeFileSync(
    join(folder, 'package.json'),
    '{ "name": "empty-window", "version": "1.0.0", "main": "main.js" }',
  );
  writeFileSync(join(folder, 'main.js'), main);
  writeFileSync(join(folder, 'page.html'), 'Ready');
  return folder;
}
