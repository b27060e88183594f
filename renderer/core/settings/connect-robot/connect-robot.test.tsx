/*
 * Renders the slideout on a window store whose configuration each test supplies, then reads the
 * listed addresses and messages from the page. What the page sends to the main process lands in an
 * array by way of a stubbed APP_SHELL_REMOTE. Nothing answers by itself: a test plays the main
 * process by dispatching the configuration update, the robot list and the end of the search in the
 * order it wants to see.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { configValueUpdated } from '#contract/actions/config.ts';
import { finishDiscovery, updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { Config } from '#contract/config.ts';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ConnectRobotSlideout } from './ConnectRobotSlideout.tsx';

/** A robot with the addresses at which it is polled, the best one first. */
function robot(name: string, statusByIp: Record<string, HealthStatus>): DiscoveryClientRobot {
  // One status serves for both health checks, so 'notOk' still counts as an answer, and only
  // 'unreachable' does not.
  const addresses = Object.entries(statusByIp).map(([ip, healthStatus]) => ({
    ip,
    healthStatus,
    serverHealthStatus: healthStatus,
  }));
  return { name, addresses } as DiscoveryClientRobot;
}

afterEach(() => void vi.unstubAllGlobals());

function open(candidates: string[] | string) {
  const sent: Action[] = [];
  // Stubbed before the store is made, because createWindowStore registers for the main process's
  // actions at once.
  vi.stubGlobal('APP_SHELL_REMOTE', {
    ipc: { on() {}, send: (_channel: string, action: Action) => sent.push(action) },
  });
  // The cast is needed as only a few sections are filled in, and because `candidates` may be a
  // bare string.
  const config = { discovery: { candidates }, update: {}, analytics: {} } as unknown as Config;
  const store = createWindowStore({ config });
  renderWithRobot(<ConnectRobotSlideout isExpanded onCloseClick={() => {}} />, { store });
  const rows = () => screen.queryAllByRole('listitem').map(row => row.textContent);
  // Without `act` the page might not be redrawn yet when the next expectation reads it.
  const dispatch = (action: Action) => act(() => void store.dispatch(action));
  return { sent, rows, dispatch };
}

test('an address counts as available where a robot answers, by whichever of its addresses', () => {
  const { rows, dispatch } = open(['gone', 'otto.lab', 'nonsense', '::1']);
  dispatch(
    updateDiscoveryList([
      robot('otto', { '10.0.0.1': 'ok', 'otto.lab': 'notOk', '::1': 'ok' }),
      robot('ada', { gone: 'unreachable' }),
    ]),
  );
  // 'otto.lab' counts although it is 'notOk'. Sorting keeps the given order within each group, so
  // 'gone' stays before 'nonsense'.
  expect(rows()).toEqual(['goneNot found', 'nonsenseNot found', 'otto.labAvailable', '::1Available']);
});

test('a single address from outside of the settings is a list of one', () => {
  expect(open('10.0.0.5').rows()).toEqual(['10.0.0.5Not found']);
});

test('a new address is stored, searched for, and told to be missing only while it is', () => {
  const { sent, rows, dispatch } = open([]);
  const field = screen.getByLabelText('Add IP address or hostname');
  const add = (text: string) => {
    fireEvent.change(field, { target: { value: text } });
    fireEvent.click(screen.getByText('Add'));
  };
  // Forgets what was sent while rendering, so that the comparisons below see only what Add causes.
  sent.length = 0;
  add('  ');
  expect(sent).toEqual([]);
  expect(screen.getByRole('alert').textContent).toBe('Enter an IP address or hostname');

  add(' 10.0.0.5 ');
  expect(screen.queryByRole('alert')).toBeNull();
  expect(sent).toMatchObject([
    { type: 'config:ADD_UNIQUE_VALUE', payload: { path: 'discovery.candidates', value: '10.0.0.5' } },
    { type: 'discovery:START', payload: { timeout: null } },
  ]);
  dispatch(configValueUpdated('discovery.candidates', ['10.0.0.5']));
  // Add has started a search that is still running, so the row doesn't say "Not found" yet.
  expect(rows()).toEqual(['10.0.0.5']);

  dispatch(finishDiscovery());
  expect(rows()).toEqual(['10.0.0.5Not found']);
  expect(screen.getByRole('status').textContent).toBe('The robot was not found.Try again');

  dispatch(updateDiscoveryList([robot('otto', { '10.0.0.5': 'ok' })]));
  expect(screen.getByRole('status').textContent).toBe('Refresh');
});
