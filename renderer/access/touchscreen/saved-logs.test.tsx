/*
 * Checks how the touchscreen's dialog for saved logs settles, with a fake robot whose deletion
 * record changes between two fetches. The dialog has to stay open on the first record, then
 * resolve or reject on the second and disappear.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createQueryClient } from '#core/data/query-client.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { TOUCHSCREEN_DIALOGS } from './touchscreen-dialogs.tsx';

// Each row holds the record before, the record after and the outcome. The first begins with
// "failed" to show that an earlier attempt's failure doesn't settle the dialog.
test.each([
  ['completed after an attempt that failed', 'failed', 'completed', true],
  ['failed', 'pending', 'failed', 'Failed to delete logs'],
])('the screen waits until a computer has %s', async (_name, before, after, outcome) => {
  const record = (status: string) => ({ data: { logPeriodId: 'p', status } });
  const robot = createFakeRobot({
    'GET /audit/external/logPeriods/p': { data: { id: 'p' } },
    'GET /clientData/qm-log-deletion-v1': record(before),
  });
  const queryClient = createQueryClient();
  renderWithRobot(<ModalHost />, { robot, queryClient });

  let result: unknown;
  await act(async () => {
    // Not awaited, since it settles only after the record changes below. Success stores true and a
    // rejection its message, so one variable tells both outcomes from undefined, which means still
    // waiting.
    TOUCHSCREEN_DIALOGS.showDownloadLogsModal('p').then(
      isSaved => (result = isSaved),
      (error: Error) => (result = error.message),
    );
  });
  await screen.findByTestId('InfoScreen');
  await waitFor(() => expect(robot.calls()).toContain('GET /clientData/qm-log-deletion-v1'));
  // Fetches again with the record unchanged, so that a dialog settling too early would be caught
  // by the next line.
  await act(() => queryClient.refetchQueries());
  expect(result).toBeUndefined();

  robot.answers['GET /clientData/qm-log-deletion-v1'] = record(after);
  await act(() => queryClient.refetchQueries());
  await waitFor(() => expect(result).toBe(outcome));
  expect(screen.queryByTestId('InfoScreen')).toBeNull();
});
