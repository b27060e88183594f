/*
 * Tests the main process on its own: how it answers each window, how it ends, how it treats a
 * second start, and how it writes its settings. The bare page collects the types of the actions it
 * gets in received, and the tests read that list or wait for an entry in it. start returns once
 * the main window has been told that it is the main one; dispatch sends an action from whichever
 * window it is given.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { afterEach, expect, test } from 'vitest';
import type { Action } from '#contract/action.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import { openCameraStream } from '#contract/actions/shell.ts';
import type { AppShellRemote } from '#contract/channels.ts';
import { type RunningApplication, runApplication } from './run-application.ts';

declare const APP_SHELL_REMOTE: AppShellRemote;
declare const shellBridge: { secondaryWindow: { closeSelf: () => void } };
declare const received: string[];

let running: RunningApplication | null = null;

/** The built main process with a page of a few lines in the place of the real one. */
async function start(): Promise<{ application: RunningApplication; page: Page }> {
  running = await runApplication({ switches: ['--ui.url.path=../../e2e/bare-page.html'] });
  const page = await running.window(/bare-page\.html$/);
  await page.waitForFunction(() => received.includes('desktop-main'));
  return { application: running, page };
}

const dispatch = (page: Page, action: Action) =>
  page.evaluate(sent => APP_SHELL_REMOTE.ipc.send('dispatch', sent), action);

/**
 * Repeated entries stay in the list, so an answer that came twice would fail the comparison just
 * as a missing one does.
 */
const answersAtOnce = (page: Page) =>
  page.evaluate(() =>
    received.filter(type => ['config:INITIALIZED', 'shell:SYSTEM_LANGUAGE'].includes(type)),
  );

afterEach(() => running?.stop());

test('each window gets its own answers, and the application ends with the main one', async () => {
  const { application, page } = await start();
  expect(await answersAtOnce(page)).toEqual(['config:INITIALIZED', 'shell:SYSTEM_LANGUAGE']);

  // The slash and the hash in the name would split the route if they weren't encoded: 'a/b #1' has
  // to become 'a%2Fb%20%231'.
  await dispatch(
    page,
    openCameraStream({ windowTitle: 'Camera', hostname: '10.0.0.5', robotName: 'a/b #1' }),
  );
  const camera = await application.window(/#\/devices\/a%2Fb%20%231\/camera-stream$/);
  await camera.waitForFunction(() => received.includes('secondary'));
  expect(await answersAtOnce(camera)).toEqual(['config:INITIALIZED', 'shell:SYSTEM_LANGUAGE']);
  await dispatch(camera, updateConfigValue('devtools', true));
  // Once the camera window has its answer, the main window is checked for not having got it too.
  await camera.waitForFunction(() => received.includes('config:VALUE_UPDATED'));
  expect(await page.evaluate(() => received)).not.toContain('config:VALUE_UPDATED');

  await page.getByText('Away').click();
  await page.reload();
  // The reloaded page begins with an empty list, so what is found now was sent anew.
  await page.waitForFunction(() => received.includes('desktop-main'));
  expect(await answersAtOnce(page)).toEqual(['config:INITIALIZED', 'shell:SYSTEM_LANGUAGE']);

  // Started again on the same folder, it only shows the window that is there.
  const secondStart = runApplication({ userData: application.userData });
  await expect(secondStart).rejects.toThrow('The application has ended');
  await expect.poll(() => application.output.join()).toContain('Started again');

  const closing = Date.now();
  // The camera window is still open here, and must not keep the application alive.
  await page.evaluate(() => shellBridge.secondaryWindow.closeSelf());
  expect(await application.ended).toBe(0);
  expect(Date.now() - closing).toBeLessThan(2000);
});

test('whatever moment the application is killed at, its settings are whole', async () => {
  const { application, page } = await start();
  const changes = 100;
  // Left running while the loop below reads, so that reads fall between and into the writes. The
  // long text makes each write take time.
  const writing = page.evaluate(async count => {
    for (let number = 1; number <= count; number++) {
      const payload = { path: 'p10WarningSeen', value: { number, text: 'x'.repeat(300_000) } };
      const action = { type: 'config:UPDATE_VALUE', payload, meta: { shell: true } };
      APP_SHELL_REMOTE.ipc.send('dispatch', action);
    }
  }, changes);

  const seen = new Set<number>();
  while (!seen.has(changes)) {
    // Reading at arbitrary moments shows what a kill at that moment would leave behind. A
    // half-written file makes JSON.parse throw, which fails the test.
    const { p10WarningSeen } = JSON.parse(readFileSync(join(application.userData, 'config.json'), 'utf8'));
    seen.add(p10WarningSeen.number);
    await new Promise(resolve => setImmediate(resolve));
  }
  await writing;
  // Several different values prove that the reads really ran alongside the writes and didn't just
  // find the last state.
  expect(seen.size).toBeGreaterThan(5);
});
