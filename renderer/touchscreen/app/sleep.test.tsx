/*
 * Runs useIsAsleep on fake timers and looks at its answer and at the brightness levels sent
 * through a stubbed ipc. Each test fills a store with settings, lets time pass, and brings in
 * touches, an update or a run in recovery. The timers and the stub have to be in place before the
 * hook is rendered, because it starts its timers then.
 */
import { act, fireEvent } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import { robotUpdateClearSession, robotUpdateStart } from '#core/robot-update/actions.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, type FakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useIsAsleep } from './useIsAsleep.ts';

const send = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send } });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  send.mockReset();
});

/**
 * The two kinds of message keep their level under different names, so whichever is there is taken.
 */
const sentLevels = () => send.mock.calls.map(([, { payload }]) => payload.message ?? payload.value);

function renderWithSettings(onDeviceDisplaySettings: object, robot?: FakeRobot) {
  const store = createWindowStore();
  // The recovery test at the end compares with this id: the same one in the robot's client data
  // means that this screen does the recovering.
  const userInfo = { userId: 'this screen' };
  const config = { analytics: { optedIn: false }, update: {}, userInfo, onDeviceDisplaySettings };
  store.dispatch(configInitialized(config as unknown as Config));
  // Forgets whatever the set-up has sent, so that only the messages of the hook are counted.
  send.mockReset();
  return { store, ...renderHookWithRobot(() => useIsAsleep(), { store, robot }) };
}

test('the screen goes dark when nobody touches it, and gets its own brightness back with a touch', () => {
  const { result } = renderWithSettings({ sleepMs: 60_000, brightness: 3 });
  act(() => vi.advanceTimersByTime(59_000));
  // Starts the minute anew: 118 seconds after the beginning the screen is still on, and at 119 it
  // sleeps.
  fireEvent.pointerDown(window);
  act(() => vi.advanceTimersByTime(59_000));
  expect(result.current).toBe(false);
  act(() => vi.advanceTimersByTime(1000));
  expect(result.current).toBe(true);
  fireEvent.pointerDown(window);
  // The brightness is sent only after a pause of 100 ms, which has to pass before the levels are
  // compared.
  act(() => vi.advanceTimersByTime(1000));
  expect(result.current).toBe(false);
  expect(sentLevels()).toEqual([3, '7', 3]);
});

test('without a setting it stays on for a week', () => {
  const { result } = renderWithSettings({ brightness: 3 });
  // One millisecond less than 7 × 24 × 3,600,000 = 604,800,000.
  act(() => vi.advanceTimersByTime(604_799_999));
  expect(result.current).toBe(false);
  act(() => vi.advanceTimersByTime(1));
  expect(result.current).toBe(true);
});

test('it stays on while the robot is being updated: sleep would break that off', () => {
  const { result, store } = renderWithSettings({ sleepMs: 60_000, brightness: 3 });
  act(() => void store.dispatch(robotUpdateStart('otto')));
  // The idle time runs on during the update. That is why the screen sleeps as soon as the session
  // is cleared, without waiting another minute.
  act(() => vi.advanceTimersByTime(120_000));
  expect(result.current).toBe(false);
  act(() => void store.dispatch(robotUpdateClearSession()));
  expect(result.current).toBe(true);
});

test.each([
  ['this screen', false],
  ['a computer', true],
])('while %s recovers a run, its sleep is %s', async (userId, isAsleep) => {
  const robot = createFakeRobot({
    'GET /runs': { data: [], links: { current: { href: '/runs/a' } } },
    'GET /runs/a': { data: { id: 'a', status: 'awaiting-recovery' } },
    'GET /clientData/qm-error-recovery-v1': { data: { userId, intent: 'recovering' } },
  });
  const { result } = renderWithSettings({ sleepMs: 60_000, brightness: 3 }, robot);
  // The asynchronous variant lets the robot's answers arrive between the timers; 70 seconds are
  // past the minute of the setting.
  await act(() => vi.advanceTimersByTimeAsync(70_000));
  expect(result.current).toBe(isAsleep);
});
