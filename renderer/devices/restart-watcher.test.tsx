/*
 * Plays a robot's restart through a real store and checks what the watcher and useIsRestarting
 * make of it. The first test feeds discovery lists one by one and compares the stored restart
 * status after each. The second lets time pass without any news from the robot.
 */
import { act } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useIsRestarting, useRestartStatusWatcher } from './restart-watcher.ts';
import { getRestartStartActions } from './robot-power.ts';

/**
 * Both health fields get the same status, so a robot is either reachable in full or not. The cast
 * covers the fields left out.
 */
const robot = (name: string, healthStatus: HealthStatus, bootId: string | null) =>
  ({
    name,
    health: { robot_model: 'RU-3 Voziredu' },
    serverHealth: { bootId },
    addresses: [{ ip: '10.0.0.7', port: 31950, healthStatus, serverHealthStatus: healthStatus, seen: true }],
  }) as unknown as DiscoveryClientRobot;

// Each step holds the health status, the boot id the robot reports and the restart status expected
// afterwards. In the first case only an absence proves the restart, and a later 'notOk' must not
// reopen it. In the second the robot never goes missing, so a new boot id has to prove it; a null
// id proves nothing.
test.each([
  [
    'is gone and comes back, without a boot id',
    null,
    [
      ['ok', null, 'restart-pending'],
      ['notOk', null, 'restart-in-progress'],
      ['unreachable', null, 'restart-in-progress'],
      ['ok', null, 'restart-succeeded'],
      ['notOk', null, 'restart-succeeded'],
    ],
  ],
  [
    'is back before anybody has missed it',
    'old',
    [
      ['ok', 'old', 'restart-pending'],
      ['ok', null, 'restart-pending'],
      ['ok', 'new', 'restart-succeeded'],
    ],
  ],
] as const)('a restart is followed of a robot that %s', (_name, bootId, steps) => {
  const store = createWindowStore();
  renderHookWithRobot(useRestartStatusWatcher, { store });
  const find = (status: HealthStatus, bootId: string | null) =>
    act(
      () =>
        void store.dispatch(updateDiscoveryList([robot('ada', status, bootId), robot('bob', 'notOk', null)])),
    );

  // The robot is seen once before its restart starts, with the boot id it has at that time.
  find('ok', bootId);
  act(() => getRestartStartActions('ada', bootId).forEach(action => void store.dispatch(action)));
  for (const [status, currentBootId, expected] of steps) {
    find(status, currentBootId);
    // The stored boot id must remain the one from before the restart, since later ids are compared
    // with it.
    expect(store.getState().robotAdmin).toMatchObject({ ada: { restart: { status: expected, bootId } } });
  }
  // The second robot was unreachable in every list, but nobody restarted it, so the watcher must
  // not make an entry for it.
  expect(store.getState().robotAdmin).not.toHaveProperty('bob');
});

test('a robot that does not come back is no longer said to restart', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const store = createWindowStore();
  const { result } = renderHookWithRobot(() => useIsRestarting('ada'), { store });
  act(() => getRestartStartActions('ada', 'old').forEach(action => void store.dispatch(action)));
  expect(result.current).toBe(true);
  // Twenty minutes are past the fifteen that a restart may take. The fake clock moves Date.now
  // along with the timers, and the hook relies on both.
  act(() => void vi.advanceTimersByTime(20 * 60_000));
  expect(result.current).toBe(false);
});
