/*
 * Checks that useRunButtons takes two quick taps as one. The status is switched to 'paused'
 * between the taps, so the second would send play if it were let through; a tap after the waiting
 * time must then do so.
 */
import { act, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { RobotRun, RunStatus } from '#contract/robot-api/runs.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useRunButtons } from './useRunButtons.ts';

afterEach(() => void vi.useRealTimers());

test('a double tap on pause does not resume the run', async () => {
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /runs/a': { data: { id: 'a', status: 'paused' } },
    'POST /runs/a/actions': { data: {} },
  });
  const sent = () => robot.requests.filter(({ method }) => method === 'POST').map(({ data }) => data);
  const pause = { data: { actionType: 'pause' } };
  const play = { data: { actionType: 'play' } };
  const { result, rerender } = renderHookWithRobot(
    (status: RunStatus) => useRunButtons({ id: 'a', status } as RobotRun, 'otto'),
    { robot, initialProps: 'running' },
  );
  // Lets the first requests finish on real timers before the clock is replaced.
  await waitFor(() => expect(robot.calls()).toContain('GET /auth/settings/accessControlEnabled'));
  await act(async () => {});

  vi.useFakeTimers({ shouldAdvanceTime: true });
  act(() => result.current.togglePlayPause());
  await waitFor(() => expect(sent()).toEqual([pause]));
  rerender('paused');
  act(() => result.current.togglePlayPause());
  // Goes past the 700 ms of ONE_TAP_MS, which shows that the second tap was dropped and not merely
  // delayed, and frees the button for the third.
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(sent()).toEqual([pause]);

  act(() => result.current.togglePlayPause());
  await waitFor(() => expect(sent()).toEqual([pause, play]));
});
