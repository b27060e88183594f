/*
 * Runs useIdentifyModule against a fake robot that demands a reason for interactions, with timers
 * moved by hand. It checks that the light's countdown starts once the command is sent and that
 * switching off needs no second note.
 */
import { act } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import {
  type DocumentationDialogs,
  DocumentationRequiredModalContext,
} from '#core/access/documentation-dialogs.ts';
import { logIn } from '#core/access/robot-auth-slice.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useIdentifyModule } from './useIdentifyModule.ts';

// Runs after a failed test too, so fake timers don't reach the next one.
afterEach(() => vi.useRealTimers());

test('one note is for a light that goes on and off again, however long the user writes', async () => {
  vi.useFakeTimers();
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /audit/external/settings': { data: { requireReasonForInteraction: true } },
    'POST /commands': { data: { status: 'queued' } },
  });
  const store = createWindowStore();
  const user = { username: 'ada', fullName: 'Ada L.', accountType: 'user' } as const;
  const login = { accessToken: 'token', refreshToken: null, expiresAt: null };
  store.dispatch(logIn({ robotName: 'otto', user, ...login }));
  // Writing takes 30 seconds, longer than the 10 the light stays on: a countdown begun at the
  // click would end before the light is lit.
  const writeNote = vi.fn(() => new Promise<string>(resolve => setTimeout(resolve, 30_000, 'which one')));
  const dialogs = { showDocumentationRequiredModal: writeNote } as unknown as DocumentationDialogs;
  const { result } = renderHookWithRobot(useIdentifyModule, {
    robot,
    store,
    path: '/devices/otto',
    around: content => (
      <DocumentationRequiredModalContext value={dialogs}>{content}</DocumentationRequiredModalContext>
    ),
  });
  // Wrapped in act, so that promises and state updates settle before the next expectation.
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  const lights = () =>
    robot.requests.filter(({ method }) => method === 'POST').map(({ data }) => JSON.stringify(data));

  await pass(1);
  act(() => result.current.identify({ id: 'a', serialNumber: 'S1' } as AttachedModule));
  // The note is done after 30 of these seconds, so just the start command has gone out.
  await pass(31);
  expect(lights()).toEqual([expect.stringContaining('"start":true')]);
  // The 10 seconds began with the sent command, about one second before this step, so 11 more are
  // enough.
  await pass(11);
  expect(lights()).toEqual([expect.anything(), expect.stringContaining('"start":false')]);
  expect(writeNote).toHaveBeenCalledOnce();
});
