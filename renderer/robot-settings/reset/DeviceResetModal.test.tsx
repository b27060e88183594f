/*
 * Checks what DeviceResetModal does once its reset has been sent: where it leads, whether the
 * robot is restarted and what a lost answer brings. confirmReset takes each test to that point and
 * holds the answer back. The test then calls answer or fallSilent, with leave before it to take
 * the modal off the page.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { useLocation } from 'react-router';
import { expect, test, vi } from 'vitest';
import { noAnswerError } from '#core/api/request-error.ts';
import { type Toaster, ToasterContext } from '#core/frame/toaster-context.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DeviceResetModal } from './DeviceResetModal.tsx';

/**
 * An output element has the implicit role "status", by which getPath finds it. It stays when the
 * children are gone, so the path can be read after the modal has left.
 */
function Page({ children }: { children?: ReactNode }) {
  return (
    <>
      <output>{useLocation().pathname}</output>
      {children}
    </>
  );
}

const getPath = () => screen.getByRole('status').textContent;

/** Confirms a reset whose answer comes when the test gives it. */
async function confirmReset() {
  // Assigned only when the fake robot gets the request, which is why confirmReset waits for that
  // call before it returns.
  let settle: { resolve: (answer: object) => void; reject: (error: Error) => void };
  const robot = createFakeRobot({
    'POST /settings/reset': () =>
      new Promise((resolve, reject) => {
        settle = { resolve, reject };
      }),
    'POST /server/restart': {},
  });
  const makeToast = vi.fn();
  const closeModal = vi.fn();
  const resetOptions = { settingsResets: { runsHistory: true }, resetLabwareOffsets: false };
  const modal = <DeviceResetModal robotName="otto" {...{ resetOptions, closeModal }} />;
  const { rerender } = renderWithRobot(<Page>{modal}</Page>, {
    robot,
    path: '/devices/otto/robot-settings/advanced',
    around: content => <ToasterContext value={{ makeToast } as unknown as Toaster}>{content}</ToasterContext>,
  });
  // The button isn't enabled at once, and a click on a disabled one would do nothing.
  await waitFor(() =>
    expect(screen.getByRole('button', { name: 'Confirm' })).toHaveProperty('disabled', false),
  );
  fireEvent.click(screen.getByRole('button', { name: 'Confirm' }));
  await waitFor(() => expect(robot.calls()).toContain('POST /settings/reset'));
  return {
    // act lets React work through the updates that follow from the answer before the test goes on.
    answer: () => act(async () => settle.resolve({})),
    fallSilent: () => act(async () => settle.reject(noAnswerError())),
    // Renders the page without its child, which unmounts the modal while the request is still
    // open.
    leave: () => rerender(<Page />),
    hasRestarted: () => robot.calls().includes('POST /server/restart'),
    makeToast,
    closeModal,
  };
}

test('a reset that is under way offers no way back, and leads to the list of robots', async () => {
  const { answer, hasRestarted, closeModal } = await confirmReset();
  expect(screen.queryByRole('button', { name: /cancel|close/i })).toBeNull();
  await answer();
  await waitFor(() => expect(getPath()).toBe('/devices'));
  expect(hasRestarted()).toBe(true);
  expect(closeModal).toHaveBeenCalledOnce();
});

test('a reset leaves users where they have gone meanwhile', async () => {
  const { answer, leave, hasRestarted } = await confirmReset();
  leave();
  await answer();
  // The restart has to follow even though the modal is gone.
  await waitFor(() => expect(hasRestarted()).toBe(true));
  // A navigation that mustn't happen can't be waited for, so a late one gets 20 ms to show itself
  // before the path is read.
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));
  expect(getPath()).toBe('/devices/otto/robot-settings/advanced');
});

test('a robot that is lost during its reset is told of, and not restarted when it comes back', async () => {
  const { fallSilent, hasRestarted, makeToast } = await confirmReset();
  await fallSilent();
  await waitFor(() => expect(makeToast).toHaveBeenCalledOnce());
  expect(makeToast.mock.calls[0]?.[0]).toContain('may still receive this');
  // Unlike during the reset, there is a way back again once the answer is lost.
  expect(screen.getByRole('button', { name: /cancel/i })).toBeTruthy();
  expect(hasRestarted()).toBe(false);
});
