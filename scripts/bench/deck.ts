/*
 * Builds the component gallery into a temporary folder, serves it and opens it in an Electron
 * window to time two things: drawing a full deck again and moving the pointer between wells. Both
 * go through one helper that reads the main thread's task time before and after a series of
 * actions and gives the mean. The same folder holds the built pages and the small application that
 * shows them, so it stays until both have stopped.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { build, preview } from 'vite';
import { runApplication } from '../../e2e/run-application.ts';

const GALLERY = join(import.meta.dirname, '../../renderer/components/gallery');
const DRAWINGS = 20;

/** What the browser's main thread spends on the drawings with the most wells. A frame lasts 16.7 ms. */
export async function measure(): Promise<string[]> {
  const folder = mkdtempSync(join(tmpdir(), 'gallery-'));
  const options = { root: GALLERY, configFile: join(GALLERY, 'vite.config.ts'), logLevel: 'error' as const };
  await build({ ...options, build: { outDir: folder, emptyOutDir: true } });
  // Port 0 lets the system choose a free port, so the address is known only once the server runs.
  const server = await preview({ ...options, build: { outDir: folder }, preview: { port: 0 } });
  const address = server.resolvedUrls?.local[0] ?? '';

  // Comes after the build, which empties the folder and would delete these files.
  writeApplication(folder, address);
  const application = await runApplication({ application: folder });
  const page = await application.window(/^http:/);

  await page.goto(`${address}?${new URLSearchParams({ page: 'Decks', story: 'Ten plates with 384 wells' })}`);
  const button = page.getByRole('button', { name: 'Draw again' });
  await button.click();
  const drawing = await timeOnMainThread(page, DRAWINGS, () =>
    button.evaluate(element => {
      (element as HTMLElement).click();
      // The frame callback runs before the browser paints; the timeout set in it lets that frame's
      // work go by before the next click.
      return new Promise(resolve => requestAnimationFrame(() => setTimeout(resolve)));
    }),
  );

  await page.goto(`${address}?${new URLSearchParams({ page: 'Labware', story: 'Follows the pointer' })}`);
  const wells = await page.locator('[data-wellname]').all();
  // Found beforehand, so that looking the wells up isn't part of the measured time.
  const places = await Promise.all(wells.slice(0, 100).map(well => well.boundingBox()));
  const move = await timeOnMainThread(page, places.length, async index => {
    const { x, y } = places[index]!;
    await page.mouse.move(x + 2, y + 2);
  });

  await application.stop();
  await server.close();
  rmSync(folder, { recursive: true });
  return [
    `Deck with ten 384-well plates, drawn again: ${drawing.toFixed(1)} ms`,
    `Pointer from well to well on a 384-well plate: ${move.toFixed(1)} ms for each`,
  ];
}

async function timeOnMainThread(
  page: Page,
  count: number,
  act: (index: number) => Promise<unknown>,
): Promise<number> {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  const readSeconds = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')?.value ?? Number.NaN;
  };
  const before = await readSeconds();
  for (let index = 0; index < count; index++) await act(index);
  // The metric is a running sum in seconds: 0.5 s more after 20 actions gives 25 ms for each.
  return (1000 * ((await readSeconds()) - before)) / count;
}

function writeApplication(folder: string, address: string): void {
  writeFileSync(join(folder, 'package.json'), '{ "name": "gallery", "version": "1.0.0", "main": "main.js" }');
  writeFileSync(
    join(folder, 'main.js'),
    `const { app, BrowserWindow } = require('electron');
    app.whenReady().then(() => new BrowserWindow({ width: 1200, height: 900 }).loadURL('${address}'));`,
  );
}
