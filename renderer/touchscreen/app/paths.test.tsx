/*
 * Covers the two places that choose a page by themselves: useCurrentRunRoute, which turns the
 * state of a run into a path, and the fallback of OnDeviceDisplayAppRoutes, which leads from an
 * unknown address to the unfinished set-up or the dashboard. The hook runs alone against a fake
 * robot, while the routes are rendered with a store that holds the setting.
 */
import { screen, waitFor } from '@testing-library/react';
import { useLocation } from 'react-router';
import { afterEach, expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderHookWithRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { OnDeviceDisplayAppRoutes } from './OnDeviceDisplayAppRoutes.tsx';
import { useCurrentRunRoute } from './useCurrentRunRoute.ts';

afterEach(() => void vi.restoreAllMocks());

/**
 * Only its presence counts, since the hook never reads the time itself.
 */
const startedAt = '2026-05-01T12:00:00Z';

// An open door or a requested stop leads to the setup before the run has started, and to the run
// page afterwards. A stopped run has its summary even if it never started.
test.each([
  ['/runs/a/setup', { status: 'idle' }],
  ['/runs/a/setup', { status: 'blocked-by-open-door' }],
  ['/runs/a/setup', { status: 'stop-requested' }],
  ['/runs/a/run', { status: 'running', startedAt }],
  ['/runs/a/run', { status: 'blocked-by-open-door', startedAt }],
  ['/runs/a/run', { status: 'stop-requested', startedAt }],
  ['/runs/a/summary', { status: 'failed', startedAt }],
  ['/runs/a/summary', { status: 'stopped' }],
])('leads to %s for a run like %o', async (path, run) => {
  const robot = createFakeRobot({ 'GET /runs/a': { data: { id: 'a', ...run } } });
  const { result } = renderHookWithRobot(() => useCurrentRunRoute('a'), { robot });
  await waitFor(() => expect(result.current).toBe(path));
});

// The hook gives null while it is fetching, too, so null alone would prove nothing. The logged
// error shows that the answer has come and that no page fits a paused run without a start time.
test('stays where it is for a run that cannot be', async () => {
  const error = vi.spyOn(console, 'error').mockReturnValue();
  const robot = createFakeRobot({ 'GET /runs/a': { data: { id: 'a', status: 'paused' } } });
  const { result } = renderHookWithRobot(() => useCurrentRunRoute('a'), { robot });
  await waitFor(() => expect(error.mock.lastCall?.join(' ')).toContain('run route found for run a paused'));
  expect(result.current).toBeNull();
});

/**
 * An output element has the role "status", by which the test below finds it. It stands before the
 * routes and so comes first among such elements.
 */
function Address() {
  return <output>{useLocation().pathname}</output>;
}

test.each([
  [null, '/dashboard'],
  ['/emergency-stop', '/emergency-stop'],
  ['/no-such-page', '/dashboard'],
])('with the set-up left at %s it begins at %s', async (unfinishedUnboxingFlowRoute, path) => {
  const store = createWindowStore();
  const config = {
    analytics: { optedIn: false },
    update: {},
    onDeviceDisplaySettings: { unfinishedUnboxingFlowRoute },
  };
  store.dispatch(configInitialized(config as unknown as Config));
  renderWithRobot(
    <>
      <Address />
      <OnDeviceDisplayAppRoutes isTGSEnabled={false} />
    </>,
    { store, robot: createFakeRobot() },
  );
  // The page's code loads first.
  await waitFor(() => expect(screen.getAllByRole('status')[0]!.textContent).toBe(path));
});
