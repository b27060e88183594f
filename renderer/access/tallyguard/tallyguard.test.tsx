/*
 * Exercises the Tallyguard settings and the user administration against a fake robot, which
 * answers requests and records them. The first test walks through the software settings and the
 * second through adding a user; both compare the recorded request bodies with what the robot
 * should have received. The last test calls getUserActions directly, without rendering anything.
 * Each rendering test creates its own robot, so the recorded requests of one do not show up in the
 * other.
 */
import { screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import type { AuthSettings, RobotUser } from '#contract/robot-api/access.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { createFakeRobot, type FakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { TallyguardSoftwareSettings } from './settings/TallyguardSoftwareSettings.tsx';
import { AddUserModal } from './users/AddUserModal.tsx';
import { getUserActions } from './users/UserManagementTable.tsx';

/**
 * Takes a call as method and path, such as 'PATCH /auth/settings', and returns the bodies in the
 * order they were sent.
 */
function sentTo(robot: FakeRobot, call: string): unknown[] {
  return robot.requests.filter(({ method, url }) => `${method} ${url}` === call).map(({ data }) => data);
}

test('numbers are sent in seconds, and stricter passwords only after a question', async () => {
  // The PATCH handler merges each change into this same object, so a later GET answers with the
  // saved settings. 5430 seconds are 90.5 minutes, which the field shows as 91.
  const authSettings: Partial<AuthSettings> = { idleLogout: 5430, passwordComplexityMinimumLength: null };
  const robot = createFakeRobot({
    'GET /auth/settings': { data: authSettings },
    'PATCH /auth/settings': ({ data }: { data?: unknown }) => ({
      data: Object.assign(authSettings, (data as { data: object }).data),
    }),
  });
  renderWithRobot(<TallyguardSoftwareSettings />, { robot });
  await userEvent.click(screen.getByText('Tallyguard Software settings'));
  const minutes = screen.getByLabelText('Log out automatically after inactivity') as HTMLInputElement;
  await waitFor(() => expect(minutes.value).toBe('91'));

  // No Save is pressed for this field: leaving it with Tab ends the entry. An empty field and a 0
  // get different messages, and neither may reach the robot.
  await userEvent.clear(minutes);
  await userEvent.tab();
  expect(screen.getByText('Enter a whole number.')).toBeTruthy();
  await userEvent.type(minutes, '0{Tab}');
  expect(screen.getByText('Enter 1 or more minutes.')).toBeTruthy();
  expect(sentTo(robot, 'PATCH /auth/settings')).toEqual([]);
  await userEvent.clear(minutes);
  await userEvent.type(minutes, '90{Tab}');

  await userEvent.click(screen.getByLabelText('Set rules for passwords'));
  const minLength = screen.getByLabelText('Minimum password length');
  // The text is appended to the length already in the field, which leaves no plain whole number,
  // so Save must not bring up the question.
  await userEvent.type(minLength, ',000');
  await userEvent.click(screen.getByText('Save'));
  expect(screen.queryByText('Confirm')).toBeNull();
  await userEvent.clear(minLength);
  await userEvent.type(minLength, '8');
  await userEvent.click(screen.getByText('Save'));
  await userEvent.click(screen.getByText('Confirm'));
  await waitFor(() => expect(screen.queryByText('Save')).toBeNull());
  await userEvent.click(screen.getByLabelText('Set rules for passwords'));
  await waitFor(() => expect(screen.queryByLabelText('Minimum password length')).toBeNull());
  // 90 minutes go out as 90 * 60 = 5400 seconds. Switching the rules on sends nothing until the
  // length is confirmed, while switching them off sends null for both rules without a question.
  expect(sentTo(robot, 'PATCH /auth/settings')).toEqual([
    { data: { idleLogout: 5400 } },
    { data: { passwordComplexityMinimumLength: 8, passwordComplexitySpecialCharacters: true } },
    { data: { passwordComplexityMinimumLength: null, passwordComplexitySpecialCharacters: null } },
  ]);
});

/**
 * ModalHost sits beside the form and not inside it, so a dialog shown through it outlives the
 * form.
 */
function PageThatAddsUser({ onUserCreated }: { onUserCreated: () => void }) {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <>
      <ModalHost />
      {isOpen && <AddUserModal onClose={() => setIsOpen(false)} onUserCreated={onUserCreated} />}
    </>
  );
}

test('a new user stays in the form until the robot takes it, and the one-time password shows even without the form', async () => {
  // Used up one per request: the first gets 500, the second 409, and the third finds the list
  // empty and stays pending until the test calls create.
  const failures = [refuse(500), refuse(409, { errors: [{ id: 'userAlreadyExists' }] })];
  let create = (_answer: object): void => {};
  const robot = createFakeRobot({
    'POST /auth/users': () => {
      const failure = failures.shift();
      if (failure) throw failure;
      return new Promise<object>(resolve => {
        create = resolve;
      });
    },
  });
  const onUserCreated = vi.fn();
  renderWithRobot(<PageThatAddsUser onUserCreated={onUserCreated} />, { robot });
  // Typing without a click relies on the username field having the focus. The space after grace
  // checks that names are trimmed.
  await userEvent.keyboard('grace {Tab}Grace Hopper{Enter}');
  await screen.findByText('Your changes could not be saved. Try again.');
  await userEvent.keyboard('{Enter}');
  await screen.findByText('This username is taken. Choose another one.');
  await userEvent.keyboard('{Enter}');
  // The form is closed while the third request is still pending, so the password has to appear
  // without it.
  await userEvent.click(screen.getByText('Exit'));
  create({ data: { temporaryPassword: 'use-me-once' } });
  await screen.findByText('use-me-once');
  await userEvent.click(screen.getByText('Confirm'));
  await waitFor(() => expect(onUserCreated).toHaveBeenCalledOnce());
  // Index 2 is the attempt after both refusals; its full body shows that the form kept its values.
  // The account type is the form's default.
  expect(sentTo(robot, 'POST /auth/users')[2]).toEqual({
    data: { username: 'grace', fullName: 'Grace Hopper', accountType: 'admin' },
  });
});

// The actions are joined with spaces, so their order is checked too, and an empty string means no
// action at all.
test.each<[string, Partial<RobotUser>, string]>([
  ['oneself', { username: 'ada' }, 'edit'],
  ['a user', {}, 'edit delete resetPassword lock'],
  ['a locked user', { locked: true }, 'edit delete unlock'],
  ['the recovery account', { username: 'recovery', accountType: 'admin' }, 'resetPassword'],
  ['the locked service account', { accountType: 'service', locked: true }, ''],
])('what an administrator can do with %s', (_, user, actions) => {
  // The spread comes last, so each row overrides just the properties that matter to its case.
  const account: RobotUser = { username: 'grace', fullName: '', accountType: 'user', ...user };
  expect(getUserActions(account, 'ada').join(' ')).toBe(actions);
});
