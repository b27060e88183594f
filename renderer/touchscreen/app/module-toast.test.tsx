/*
 * Drives useModuleAddedToast against a fake robot whose list of modules changes between refetches.
 * Each case starts without modules, gets one and then a second, and ends either by following the
 * link of the last notice or by emptying the list. The ids of the notices taken away must then
 * equal those of the notices made, in the same order.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { createQueryClient } from '#core/data/query-client.ts';
import { type Toaster, ToasterContext } from '#core/frame/toaster-context.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useModuleAddedToast } from './useModuleAddedToast.ts';

const reader = {
  id: 'reader',
  serialNumber: 'R1',
  moduleType: 'absorbanceReaderType',
  moduleModel: 'absorbanceReaderV1',
};

test.each([
  ['are announced until they have gone, with one notice at a time', {}, ['toast 1', 'toast 2'], false],
  ['are announced until their set-up is opened', {}, ['toast 1', 'toast 2'], true],
  ['are not announced during a run', { links: { current: { href: '/runs/a' } } }, [], false],
])('modules that wait for their set-up %s', async (_name, runs, toasts, isFollowed) => {
  // Numbers the notices, so that the ids given to eatToast show which one went, and when.
  let count = 0;
  const makeToast = vi.fn<Toaster['makeToast']>(() => `toast ${++count}`);
  const toaster = { makeToast, eatToast: vi.fn(), makeSnackbar: vi.fn() };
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
  // The empty list has to be asked for first, so that the reader comes as an addition.
  await waitFor(() => expect(robot.calls()).toContain('GET /modules'));

  robot.answers['GET /modules'] = { data: [reader] };
  await act(() => queryClient.refetchQueries());
  await waitFor(() => expect(robot.calls()).toContain('GET /deck_configuration'));
  await act(() => queryClient.refetchQueries());
  // The hook compares serial numbers, so another id alone would not make this a new module.
  robot.answers['GET /modules'] = { data: [reader, { ...reader, id: 'other', serialNumber: 'R2' }] };
  await act(() => queryClient.refetchQueries());
  await waitFor(() => expect(makeToast).toHaveBeenCalledTimes(toasts.length));

  // 'toast 1' went when 'toast 2' was made; either way on from here takes 'toast 2'. During a run
  // none was made, so none is taken away.
  if (isFollowed) makeToast.mock.lastCall?.[2]?.onLinkClick?.();
  else robot.answers['GET /modules'] = { data: [] };
  await act(() => queryClient.refetchQueries());
  await waitFor(() => expect(toaster.eatToast.mock.calls.flat()).toEqual(toasts));
});
