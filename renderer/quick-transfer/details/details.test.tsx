/*
 * Renders the details page with a fake robot and a window store, then clicks through deleting and
 * pinning. The shared setup seeds the pins, waits until the transfer's name is on screen, and
 * returns the robot's call log together with a reader for pin lists sent to the store. The tests
 * judge the page by these records and by what it displays.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { Route, Routes } from 'react-router';
import { expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { QuickTransferDetails } from './QuickTransferDetails.tsx';

async function openDetails(pinnedQuickTransferIds: string[]) {
  const store = createWindowStore();
  const config = { analytics: { optedIn: false }, update: {}, protocols: { pinnedQuickTransferIds } };
  store.dispatch(configInitialized(config as unknown as Config));
  // The spy comes after the config has been dispatched, so it records what the page does and not
  // the seeding.
  const dispatch = vi.spyOn(store, 'dispatch');
  const robot = createFakeRobot({
    'GET /protocols/one': {
      data: {
        id: 'one',
        files: [{ name: 'Fill.py' }],
        metadata: { protocolName: 'Fill' },
        analysisSummaries: [],
      },
      links: { referencingRuns: [{ id: 'run' }] },
    },
    'GET /instruments': { data: [] },
    'DELETE /runs/run': {},
    'DELETE /protocols/one': {},
  });
  renderWithRobot(
    <Routes>
      <Route path="/protocols" element="All protocols" />
      <Route path="/quick-transfer/:quickTransferId" element={<QuickTransferDetails />} />
    </Routes>,
    { robot, store, path: '/quick-transfer/one' },
  );
  await screen.findByRole('heading', { name: 'Fill' });
  // Gives one entry for each dispatched change of the pins, and each entry is the whole new list.
  const getStoredPins = () =>
    dispatch.mock.calls
      .map(([action]) => (action as { payload?: { path?: string; value?: unknown } }).payload)
      .filter(payload => payload?.path === 'protocols.pinnedQuickTransferIds')
      .map(payload => payload?.value);
  return { robot, getStoredPins };
}

test('a deleted quick transfer takes its runs and its pin along', async () => {
  const { robot, getStoredPins } = await openDetails(['one', 'two']);
  fireEvent.click(screen.getByText('Delete quick transfer'));
  fireEvent.click(within(screen.getByRole('dialog')).getByText('Delete'));
  await screen.findByText('All protocols');
  expect(robot.calls().filter(call => call.startsWith('DELETE'))).toEqual([
    'DELETE /runs/run',
    'DELETE /protocols/one',
  ]);
  // The outer array counts the writes: exactly one, whose value is the list with 'one' taken out.
  await waitFor(() => expect(getStoredPins()).toEqual([['two']]));
});

test('a ninth pin is refused', async () => {
  // Eight pins, none of them this transfer, so the button offers to pin it and not to unpin it.
  const { getStoredPins } = await openDetails(['2', '3', '4', '5', '6', '7', '8', '9']);
  fireEvent.click(screen.getByText('Pin quick transfer'));
  expect(screen.getByText('Unpin a quick transfer before you pin another one.')).toBeTruthy();
  expect(getStoredPins()).toEqual([]);
});
