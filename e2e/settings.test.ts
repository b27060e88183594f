import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterEach, expect, test } from 'vitest';
import { startReleaseServer } from '#simulators/releases/start.ts';
import { answerOpenDialog, type RunningApplication, runApplication } from './run-application.ts';

const userData = mkdtempSync(join(tmpdir(), 'settings-'));
let running: RunningApplication | undefined;

afterEach(async () => {
  await running?.stop();
  rmSync(userData, { recursive: true, force: true, maxRetries: 5 });
});

async function start(environment?: Record<string, string>): Promise<Page> {
  // As the folder is handed in, runApplication() leaves it in place when the application ends.
  running = await runApplication({ userData, environment, standIn: true });
  return running.window(/index\.html/);
}

/** Whether each switch of the tab is on, from the top. */
const switches = (page: Page) =>
  page.getByRole('switch').evaluateAll(all => all.map(({ ariaChecked }) => ariaChecked === 'true'));

test('settings that are changed by the keyboard alone survive a restart', async () => {
  let page = await start();
  await page.getByRole('button', { name: 'Continue' }).press('Enter');
  await page.getByRole('button', { name: 'App settings' }).press('Enter');
  await page.getByRole('switch', { name: 'Automatically download updates' }).press('Space');
  await page.getByRole('switch', { name: 'Get an alert' }).press('Enter');
  await page.getByRole('button', { name: 'Set up connection' }).press('Enter');
  await page.getByLabel('Add IP address or hostname').fill(' no robot here! ');
  await page.keyboard.press('Enter');
  await page.getByRole('listitem').getByText('no robot here!').waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('link', { name: 'Privacy' }).press('Enter');
  await page.getByRole('switch', { checked: true }).press('Space');
  // Waits until the page shows the change before it moves on to the next tab.
  await page.getByRole('switch', { checked: false }).waitFor();
  await page.getByRole('link', { name: 'Advanced' }).press('Enter');
  await page.getByRole('button', { name: 'Add log folder' }).press('Enter');
  // The settings folder serves as the log folder, too: it is sure to exist, and its path is unique
  // on the page.
  await answerOpenDialog(page, userData);
  await page.getByText(userData, { exact: true }).waitFor();

  await running?.stop();
  page = await start();
  await page.getByRole('button', { name: 'App settings' }).press('Enter');
  // switches() takes what is there at that moment without waiting, so the tab has to be drawn
  // first.
  await page.getByRole('switch').first().waitFor();
  // From the top: downloading updates was turned on, and the alert was turned off.
  expect(await switches(page)).toEqual([true, false]);
  await page.getByRole('button', { name: 'Set up connection' }).press('Enter');
  // An address where no robot answers is kept all the same, and is marked as not found.
  expect(await page.getByRole('listitem').allInnerTexts()).toEqual(['no robot here!\nNot found']);
  await page.keyboard.press('Escape');
  await page.getByRole('link', { name: 'Privacy' }).press('Enter');
  // Polls, as the switches of the tab before may still be on the page right after the key press.
  await expect.poll(() => switches(page)).toEqual([false]);
  await page.getByRole('link', { name: 'Advanced' }).press('Enter');
  await page.getByText(userData, { exact: true }).waitFor();
});

test('a newer version of the application is found and downloaded', async () => {
  const server = await startReleaseServer({ version: '9.1.0', newVersion: '9.99.0' });
  // The server's address overrides the dead one that runApplication() sets by default. The cache
  // lies in the test's folder, so that the download goes away with it.
  const page = await start({ QUILLMARK_RELEASE_SERVER: server.url, XDG_CACHE_HOME: join(userData, 'cache') });
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByText('View Update').click();
  await page.getByText('Version 9.99.0').waitFor();
  await page.getByRole('button', { name: 'Update and restart' }).click();
  await page.getByText('Download complete').waitFor();
  await server.stop();
});
