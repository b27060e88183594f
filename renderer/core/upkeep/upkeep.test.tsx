/*
 * Runs the upkeep hooks and the clock function against a fake robot, which answers from a table of
 * routes and records what it was asked. The clock and registration tests judge by the requests
 * that went out, the module test by what the hook returns. Hooks get their answers later, so their
 * tests repeat the check with `waitFor`.
 */
import { act, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useModulesNeedingCalibration } from './modules-needing-setup.ts';
import { syncRobotClock } from './robot-clock.ts';
import { useRegisterAuditAgent } from './useRegisterAuditAgent.ts';

// This runs after a failed test too, so the fake time of the clock test can't reach the tests that
// wait in real time.
afterEach(() => void vi.useRealTimers());

// The limit itself is still allowed: 60 seconds either way leads to no write, 61 to exactly one.
test.each([
  ['left alone', 60, []],
  ['left alone', -60, []],
  ['set', 61, ['2026-05-01T12:00:00.000Z']],
  ['set', -61, ['2026-05-01T12:00:00.000Z']],
])('a clock is %s that is off by %i seconds', async (_name, drift, times) => {
  // The clock stands still, so the drift comes out exact: a robot at 12:01:01 is 61 seconds ahead,
  // and the time written is 12:00:00.000.
  vi.useFakeTimers({ now: Date.parse('2026-05-01T12:00:00Z') });
  const systemTime = new Date(Date.now() + drift * 1000).toISOString();
  const robot = createFakeRobot({ 'GET /system/time': { data: { systemTime } }, 'PUT /system/time': {} });
  await syncRobotClock(robot.host, 'Set the clock');
  const written = robot.requests.filter(({ method }) => method === 'PUT');
  expect(written.map(({ data }) => data)).toEqual(times.map(time => ({ data: { systemTime: time } })));
});

test('a robot that tells no time is left alone', async () => {
  // This parses to NaN, which no comparison with the limit would catch; without a check of its own
  // it would lead to a write.
  const robot = createFakeRobot({ 'GET /system/time': { data: { systemTime: 'noon' } } });
  await syncRobotClock(robot.host, '');
  // This robot has no routes at all. The call must still resolve, since a rejection would fail the
  // test.
  await syncRobotClock(createFakeRobot().host, '');
  expect(robot.calls()).toEqual(['GET /system/time']);
});

test('the application shows the robot the token that it got, again once its user is known', async () => {
  const store = createWindowStore();
  const robot = createFakeRobot({
    'POST /system/register': { token: 'agent token' },
    'POST /system/authorize': {},
  });
  renderHookWithRobot(() => useRegisterAuditAgent(null), { robot, store });
  const config = { userInfo: { userId: 'ada' }, analytics: { optedIn: false }, update: {} };
  // Registering and authorizing make two requests. Waiting for both ensures that the user id
  // arrives as a change, after the fallback id has been used.
  await waitFor(() => expect(robot.requests).toHaveLength(2));
  // The agent id is a dependency of the hook's effect, so a new one runs both requests again.
  act(() => void store.dispatch(configInitialized(config as unknown as Config)));
  await waitFor(() => expect(robot.requests).toHaveLength(4));
  const registration = { subject: 'Quillmark', agent: 'com.quillmark.app' };
  // Each request is reduced to what tells it apart: the token if it carries one, or else its
  // parameters.
  expect(robot.requests.map(({ params, headers }) => headers.authenticationBearer ?? params)).toEqual([
    { ...registration, agentId: 'Quillmark-user' },
    'agent token',
    { ...registration, agentId: 'ada' },
    'agent token',
  ]);
});

/**
 * By default a module is compatible and has no offset; `more` is spread last and so can override
 * anything.
 */
const module = (serialNumber: string, moduleType: string, more = {}) => ({
  id: serialNumber,
  serialNumber,
  moduleType,
  moduleModel: moduleType === 'absorbanceReaderType' ? 'absorbanceReaderV1' : 'temperatureModuleV2',
  compatibleWithRobot: true,
  ...more,
});

// 'reader' has no place on the deck but needs no measuring, so it is listed either way. 'unplaced'
// has an offset but no place, 'unmeasured' a place but no offset; both wait for a calibrated
// pipette.
test.each([
  ['no calibrated pipette', null, ['reader']],
  ['a calibrated pipette', { last_modified: '2026-01-01' }, ['reader', 'unplaced', 'unmeasured']],
])('with %s only some modules can be set up', async (_name, calibratedOffset, serialNumbers) => {
  const pipette = { ok: true, instrumentType: 'pipette', mount: 'right', data: { calibratedOffset } };
  const moduleOffset = { offset: { x: 0, y: 0, z: 0 } };
  const robot = createFakeRobot({
    'GET /instruments': { data: [pipette] },
    'GET /deck_configuration': {
      data: {
        cutoutFixtures: ['placed reader', 'placed vacuum', 'ready', 'unmeasured'].map(serial => ({
          quillmarkModuleSerialNumber: serial,
        })),
      },
    },
    'GET /modules': {
      data: [
        module('placed reader', 'absorbanceReaderType'),
        module('placed vacuum', 'vacuumModuleType'),
        module('reader', 'absorbanceReaderType'),
        module('ready', 'temperatureModuleType', { moduleOffset }),
        module('unplaced', 'temperatureModuleType', { moduleOffset }),
        module('unmeasured', 'temperatureModuleType'),
        module('foreign', 'temperatureModuleType', { compatibleWithRobot: false }),
      ],
    },
  });
  // 'foreign' has neither place nor offset, yet is left out because it isn't compatible. The list
  // is empty until the deck configuration has arrived.
  const { result } = renderHookWithRobot(() => useModulesNeedingCalibration(), { robot });
  await waitFor(() => expect(result.current.map(({ id }) => id)).toEqual(serialNumbers));
});
