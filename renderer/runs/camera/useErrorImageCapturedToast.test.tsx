/*
 * Checks that the toast about an error picture is taken away when the component that uses the hook
 * unmounts.
 */
import { waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useErrorImageCapturedToast } from './useErrorImageCapturedToast.ts';

test('the notice of a picture goes with the page that shows it', async () => {
  const toaster = { makeToast: vi.fn(() => 'toast'), eatToast: vi.fn(), makeSnackbar: vi.fn() };
  // The only picture belongs to a command that has an error, which is what makes the hook raise
  // its toast.
  const robot = createFakeRobot({
    'GET /dataFiles/run/images': { data: [{ id: 'picture', commandId: 'failed' }] },
    'GET /runs/run/commands/failed': { data: { id: 'failed', error: {} } },
  });
  const { unmount } = renderHookWithRobot(() => useErrorImageCapturedToast('run'), {
    robot,
    around: content => <ToasterContext value={toaster}>{content}</ToasterContext>,
  });
  await waitFor(() => expect(toaster.makeToast).toHaveBeenCalledOnce());
  // Checked before unmounting, so that the later call can only come from the cleanup.
  expect(toaster.eatToast).not.toHaveBeenCalled();
  unmount();
  expect(toaster.eatToast).toHaveBeenCalledWith('toast');
});
