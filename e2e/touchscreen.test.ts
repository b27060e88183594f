/*
 * Runs the touchscreen application together with the simulated robot that it starts, and works it
 * by touch, by links and through the robot's HTTP interface. The addresses of the robot and of its
 * controls are read from what the application prints. The test then follows one story: a new
 * protocol is announced, the screen falls asleep and wakes where it was, and a run takes over the
 * screen. Later steps use the protocol and the run that earlier ones have made, so their order
 * matters.
 */
import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { afterEach, expect, test } from 'vitest';
import { updateConfigValue } from '#contract/actions/config.ts';
import type { AppShellRemote } from '#contract/channels.ts';
import type { ProtocolBody } from '#contract/robot-api/runs.ts';
import type { RunBody } from '#core/api/runs.ts';
import { createClient } from '#simulators/robot/testing/client.ts';
import { type RunningApplication, runApplication } from './run-application.ts';

declare const APP_SHELL_REMOTE: AppShellRemote;

let application: RunningApplication | undefined;

afterEach(() => application?.stop());

/** A single touch, as a finger makes it: there is no pointer that would have moved there before. */
async function touch(page: Page, x: number, y: number): Promise<void> {
  // Touches are sent over the debugging protocol, at a point of the page and not at an element, so
  // that they land on whatever lies on top there.
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x, y }] });
  // The end of a touch lists the fingers that are still down, here none.
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await session.detach();
}

/** Moves a finger to the left. */
async function swipe(page: Page): Promise<void> {
  const session = await page.context().newCDPSession(page);
  const point = (x: number) => ({ touchPoints: [{ x, y: 350 }] });
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', ...point(800) });
  // Ten moves, from 750 down to 300, make a path of 500 pixels from the start at 800, as a real
  // finger would leave, rather than one jump.
  for (let x = 750; x >= 300; x -= 50) {
    await session.send('Input.dispatchTouchEvent', { type: 'touchMove', ...point(x) });
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await session.detach();
}

test('the touchscreen shows its robot, tells of new protocols, sleeps, and gives way to a run', async () => {
  application = await runApplication({ application: 'build/touchscreen' });
  const page = await application.window(/index\.html/);
  const robotLink = page.getByRole('link', { name: 'Marigold' });
  const protocolsLink = page.getByRole('link', { name: 'Protocols' });
  await robotLink.waitFor();
  await protocolsLink.click();
  await page.waitForURL(/#\/protocols$/);

  // Takes the text between the robot's name and the next comma as its address.
  const [, url = ''] = application.output.join('\n').match(/Simulated robot Marigold: ([^,]+)/) ?? [];
  const ask = createClient({ url });
  const file = new File([await readFile('simulators/protocols/serial-dilution.py')], 'mix.py');
  const form = new FormData();
  form.append('files', file);
  const { data: protocol } = await ask<ProtocolBody>('POST /protocols', form);
  await page.getByRole('status').filter({ hasText: 'Added' }).waitFor();

  // Measured while the screen is awake, as the touch that wakes it aims at this place.
  const place = await robotLink.boundingBox();
  // Were the page made anew, all that was entered there would be gone.
  await robotLink.evaluate(link => link.setAttribute('data-kept', ''));
  await page.evaluate(
    action => APP_SHELL_REMOTE.ipc.send('dispatch', action),
    updateConfigValue('onDeviceDisplaySettings.sleepMs', 2000),
  );
  await page.getByRole('button', { name: 'Exit sleep mode' }).waitFor();
  // Lands where the robot's link lies beneath the sleeping screen. It may only wake the screen:
  // had it reached the link, the address would no longer end in "#/protocols".
  await touch(page, place!.x + 5, place!.y + 5);
  await page.getByRole('button', { name: 'Exit sleep mode' }).waitFor({ state: 'hidden' });
  await page.locator('[data-kept]').waitFor();
  expect(page.url()).toMatch(/#\/protocols$/);

  // It may be asleep again: runs take the screen all the same.
  const { data: run } = await ask<RunBody>('POST /runs', { data: { protocolId: protocol.id } });
  await page.waitForURL(`**/*#/runs/${run.id}/setup`);

  // Ten minutes, so that the screen stays awake for the rest of the test.
  await page.evaluate(
    action => APP_SHELL_REMOTE.ipc.send('dispatch', action),
    updateConfigValue('onDeviceDisplaySettings.sleepMs', 600_000),
  );
  // Wakes the screen, should it have fallen asleep before the new setting came.
  await touch(page, 10, 10);

  // A finger gets from the current step to all steps, which open there, and on to the pictures.
  const [, controls = ''] = application.output.join('\n').match(/controls at (\S+)/) ?? [];
  // Speeds up the simulated robot, so that the run soon gets far into its steps.
  await fetch(`${controls}/set-speed`, { method: 'POST', body: JSON.stringify({ speed: 20 }) });
  await ask(`POST /runs/${run.id}/actions`, { data: { actionType: 'play' } });
  await page.waitForURL(`**/*#/runs/${run.id}/run`);
  // Waits for a step from 30 to 99: "Step 42/" fits, "Step 7/" does not.
  await page.getByText(/^Step [3-9]\d\//).waitFor();
  // Holds the run at its step, so that the current one does not move on during the swipes.
  await ask(`POST /runs/${run.id}/actions`, { data: { actionType: 'pause' } });
  await swipe(page);
  await page.locator('[aria-current=step]').waitFor();
  await swipe(page);
  await page.getByText('No images yet').waitFor();
});
