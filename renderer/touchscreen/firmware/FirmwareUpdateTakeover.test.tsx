/*
 * Runs the takeover against a fake robot through a failed update and a second attempt that
 * succeeds. Both updates are reported as done at once, so the test goes from each start straight
 * to its result.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { FirmwareUpdateTakeover } from './FirmwareUpdateTakeover.tsx';

// Permission is granted without a check, so that start always gets to the request.
vi.mock('#renderer/access/useEnsureCanUpdate.ts', () => ({
  useEnsureCanUpdate: () => ({ isLoading: false, ensureCanUpdate: () => true }),
}));

test('a failed update tells what the robot says, and can be tried again', async () => {
  const update = (id: string, updateError?: string) => ({
    data: { id, subsystem: 'pipette_left', updateStatus: 'done', updateError },
  });
  // Each POST takes the next id, which leads to its own result: 'first' fails, 'second' doesn't.
  // An empty list at the end proves that two updates were started.
  const ids = ['first', 'second'];
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /instruments': { data: [{ ok: false, instrumentType: 'pipette', subsystem: 'pipette_left' }] },
    'GET /subsystems/updates/current': { data: [] },
    'GET /subsystems/updates/all/first': update('first', 'The connection broke off.'),
    'GET /subsystems/updates/all/second': update('second'),
    'POST /subsystems/updates/pipette_left': () => ({ data: { id: ids.shift() } }),
  });
  renderWithRobot(<FirmwareUpdateTakeover />, { robot });

  const start = await screen.findByRole<HTMLButtonElement>('button', { name: 'Update firmware' });
  await waitFor(() => expect(start.disabled).toBe(false));
  fireEvent.click(start);
  await screen.findByText('The connection broke off.');
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  await screen.findByText('Update complete');
  expect(ids).toEqual([]);
});
