import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createQueryClient } from '#core/data/query-client.ts';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useModuleAddedToast } from './useModuleAddedToast.ts';

const reader = {
  id: 'reader',
  serialNumber: 'R1',
  moduleType: 'absorbanceReaderType',
  moduleModel: 'absorbanceReaderV1',
};

test.each([
  ['is announced until it has gone', {}, 1],
  ['is not announced during a run', { links: { current: { href: '/runs/a' } } }, 0],
])('a module that waits for its set-up %s', async (_name, runs, toasts) => {
  const toaster = { makeToast: vi.fn(() => 'toast'), eatToast: vi.fn(), makeSnackbar: vi.fn() };
  const queryClient = createQueryClient();
  const robot = createFakeRobot({
    'GET /runs': runs,
    'GET /instruments': { data: [] },
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'GET /modules': { data: [] },
  });
  renderHookWithRobot(() => useModuleAddedToast(vi.fn()), {
    robot,
    queryClient,
    around: content => <ToasterContext value={toaster}>{content}</ToasterContext>,
  });
  await waitFor(() => expect(robot.calls()).toContain('GET /modules'));

  robot.answers['GET /modules'] = { data: [reader] };
  await act(() => queryClient.refetchQueries());
  await waitFor(() => expect(robot.calls()).toContain('GET /deck_configuration'));
  await act(() => queryClient.refetchQueries());
  expect(toaster.makeToast).toHaveBeenCalledTimes(toasts);

  robot.answers['GET /modules'] = { data: [] };
  await act(() => queryClient.refetchQueries());
  await waitFor(() => expect(toaster.eatToast).toHaveBeenCalledTimes(toasts));
});
