/*
 * Renders the general settings with a window store and feeds it results of update checks by hand,
 * to see when the text for an up-to-date application appears. The steps share one store and one
 * rendering, so their order matters: no answer yet, a failed check, a check without an update,
 * then one with an update.
 */
import { act, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import type { Config } from '#contract/config.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { GeneralSettings } from './GeneralSettings.tsx';

afterEach(() => void vi.unstubAllGlobals());

test('the application counts as up to date only once a check has found nothing newer', () => {
  // The stubbed send does nothing, so the only check results are those the test dispatches.
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send() {} } });
  const config = { update: {}, alerts: { ignored: [] }, language: {}, analytics: {} } as unknown as Config;
  const store = createWindowStore({ config });
  renderWithRobot(<GeneralSettings />, { store });
  // Wrapped in act so that React has rendered the new state before the next expectation reads the
  // screen.
  const answer = (payload: object) =>
    act(() => void store.dispatch({ type: 'shell:CHECK_UPDATE_RESULT', payload } as Action));
  const isUpToDate = () => screen.queryByText('Up to date') !== null;
  const info = { version: '9.1.0' };

  expect(isUpToDate()).toBe(false);
  answer({ available: false, info: null, error: { name: 'Error', message: 'Offline' } });
  expect(isUpToDate()).toBe(false);
  answer({ available: false, info });
  expect(isUpToDate()).toBe(true);
  answer({ available: true, info });
  expect(isUpToDate()).toBe(false);
  expect(screen.getByText('View software update')).toBeTruthy();
});
