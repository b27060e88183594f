/*
 * Renders the hook against a fake robot with access control switched on, once for each row of the
 * table. A row pairs an account, or none, with the robot's setting and the expected answer. The
 * test asks once while the queries are under way and once after them, then looks at the login
 * prompt and at the login left in the store.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { AccountType } from '#contract/robot-api/access.ts';
import { DocumentationRequiredModalContext, NO_DIALOGS } from '#core/access/documentation-dialogs.ts';
import { getRobotAuthState, logIn } from '#core/access/robot-auth-slice.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { useEnsureCanUpdate } from './useEnsureCanUpdate.ts';

const robotName = 'otto';

test.each<[accountType: AccountType | null, isForAdmins: boolean, isAllowed: boolean]>([
  ['admin', true, true],
  ['user', true, false],
  ['user', false, true],
  [null, true, false],
  [null, false, true],
])('account %s, only for administrators: %s, may update: %s', async (accountType, isForAdmins, isAllowed) => {
  const user = { username: 'ada', fullName: 'Ada', accountType: accountType ?? 'user' };
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /auth/settings': { data: { requireAdminCredsWhenUpdatingRobotSoftware: isForAdmins } },
    'GET /auth/users/self': { data: user },
  });
  const store = createWindowStore();
  if (accountType) {
    store.dispatch(logIn({ robotName, user, accessToken: 'abc', refreshToken: null, expiresAt: null }));
  }
  // Resolves to null, like a prompt that ends without a login, so that no new login gets in the
  // way of the last check.
  const dialogs = { ...NO_DIALOGS, showLoginModal: vi.fn(async () => null) };
  const { result } = renderHookWithRobot(() => useEnsureCanUpdate(robotName), {
    robot,
    store,
    around: content => (
      <DocumentationRequiredModalContext value={dialogs}>{content}</DocumentationRequiredModalContext>
    ),
  });

  // Before the robot has answered, the hook refuses even an administrator. This early call must
  // open no prompt either, or the count below would be off by one.
  expect(result.current.ensureCanUpdate()).toBe(false);
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(await act(async () => result.current.ensureCanUpdate())).toBe(isAllowed);
  expect(dialogs.showLoginModal).toHaveBeenCalledTimes(isAllowed ? 0 : 1);
  // A refusal logs a known user out: 'user' with the setting on ends without a login, while
  // 'admin' keeps its own.
  expect(getRobotAuthState(store.getState(), robotName) !== null).toBe(accountType !== null && isAllowed);
});
