/*
 * Drives simulated robots over HTTP, through a software update with its restart and through a
 * change of network address. Each test assigns `simulated` before it asks anything, since the
 * health helper and the clean-up after each test both read that variable.
 */
import { strToU8, zipSync } from 'fflate';
import { afterEach, expect, test, vi } from 'vitest';
import type { ServerHealthResponse } from '#contract/discovery.ts';
import type { UpdateSession, UpdateSessionStatus } from '#contract/robot-api/system.ts';
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { type SimulatedRobot, startSimulatedRobot } from './start.ts';
import { createClient } from './testing/client.ts';

let simulated: SimulatedRobot;

afterEach(() => simulated.stop());

/**
 * Builds its client on each call, so it asks whichever robot the running test has started.
 */
const readHealth = () => createClient(simulated)<ServerHealthResponse>('GET /server/update/health');

test.each([
  ['restarts by itself', QM3_ROBOT_TYPE, 'system-update.zip', true],
  ['waits to be told', QM2_ROBOT_TYPE, 'qm2-system.zip', false],
] as const)('a robot takes new software and %s', async (_, robotType, field, restartsItself) => {
  simulated = await startSimulatedRobot({ robotType, speed: 100 });
  const ask = createClient(simulated);
  const { bootId } = await readHealth();
  const begin = () => ask<UpdateSession>('POST /server/update/begin', { auto_commit_and_restart: true });
  const { token, ...answer } = await begin();
  // Both robots are asked to restart by themselves, but the older one answers false, which is why
  // the test later commits and restarts it by hand. The token is taken out first because the test
  // can't know its value.
  expect(answer).toEqual({ auto_commit_and_restart: restartsItself });
  // A second session can't begin while the first is open.
  await expect(begin()).rejects.toThrow(/^409/);

  const archive = zipSync({ 'VERSION.json': strToU8('{"quillmark_api_version":"9.9.9"}') });
  const form = new FormData();
  form.append(field, new File([new Uint8Array(archive)], 'system.zip'));
  await ask(`POST /server/update/${token}/file`, form);
  if (!restartsItself) {
    const getStage = async () => (await ask<UpdateSessionStatus>(`GET /server/update/${token}/status`)).stage;
    await vi.waitFor(async () => expect(await getStage()).toBe('done'));
    await ask(`POST /server/update/${token}/commit`);
    await ask('POST /server/restart');
  }
  // Polls for up to five seconds, as requests may fail or still report the old version until the
  // robot is back.
  await vi.waitFor(async () => expect(await readHealth()).toMatchObject({ apiServerVersion: '9.9.9' }), 5000);
  // A new boot ID shows that the robot has really restarted, not just changed its version.
  expect((await readHealth()).bootId).not.toBe(bootId);
});

test('a robot leaves the network and comes back at another address', async () => {
  simulated = await startSimulatedRobot();
  const { network } = simulated.robot;
  const elsewhere = createClient({ url: `http://127.0.0.2:${simulated.ports.http}` });
  network.isConnected.set(false);
  // Waits until requests fail before the address changes, so the robot is off the network when it
  // moves.
  await vi.waitFor(() => expect(readHealth()).rejects.toThrow('fetch failed'));
  network.address.set('127.0.0.2');
  network.isConnected.set(true);
  await vi.waitFor(() => elsewhere('GET /health'));
});
