/*
 * Drives the touchscreen pages for accounts and access settings as a user would, by typing and
 * tapping, against a fake robot. Each fake answers requests by method and path, and
 * renderWithRobot mounts the page with it. The tests then check the texts on screen, the callbacks
 * and what the robot was asked. Typed keys go to whatever field has the focus, so the order of the
 * keyboard steps matters and text adds up in a field from one step to the next.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { createQueryClient } from '#core/data/query-client.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { ToasterContext } from '#core/frame/toaster-context.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { EditPassword } from './account/EditPassword.tsx';
import { NumericSettingPage } from './settings/NumericSettingPage.tsx';
import { OnDevicePasswordComplexity } from './settings/OnDevicePasswordComplexity.tsx';
import type { AccessSettingsPageProps } from './settings/settings-page.ts';
import { TallyguardSettingsMenu } from './settings/TallyguardSettingsMenu.tsx';
import { AddUserFlow } from './users/AddUserFlow.tsx';

test('nobody leaves a new user without having seen the one-time password', async () => {
  // The fake request stays pending until the test calls this. The empty function is only a start
  // value; the real resolver takes its place once the page sends the POST, so the page can be
  // examined while the robot is still busy.
  let answer = (_body: unknown) => {};
  const robot = createFakeRobot({
    'POST /auth/users': () => new Promise(resolve => (answer = resolve)),
  });
  const onClose = vi.fn();
  renderWithRobot(<AddUserFlow usernames={['ada']} onClose={onClose} />, { robot });

  await userEvent.keyboard('ada{Enter}');
  expect(screen.getByText('This username is taken. Choose another one.')).toBeTruthy();
  // The refused name stays in the field, so the single letter turns "ada" into "adam" before
  // Enter.
  await userEvent.keyboard('m{Enter}Adam Ries{Enter}');
  await userEvent.click(screen.getByText('Auditor'));
  await userEvent.click(screen.getByText('Continue'));
  const confirm = screen.getByRole('button', { name: /Confirm/ }) as HTMLButtonElement;
  // The robot has not answered yet, so there is no password to have seen and the way out stays
  // shut.
  expect(confirm.disabled).toBe(true);
  answer({ data: { temporaryPassword: 'use-me-once' } });
  await screen.findByText('use-me-once');
  await userEvent.click(confirm);
  expect(onClose).toHaveBeenCalledOnce();
  expect(robot.requests.find(({ method }) => method === 'POST')?.data).toEqual({
    data: { username: 'adam', fullName: 'Adam Ries', accountType: 'auditor' },
  });
});

test('the one-time password shows also when the login has ended while the user was being added', async () => {
  let answer = (_body: unknown) => {};
  const robot = createFakeRobot({
    'POST /auth/users': () => new Promise(resolve => (answer = resolve)),
  });
  const { rerender } = renderWithRobot(<AddUserFlow usernames={[]} onClose={() => {}} />, { robot });
  await userEvent.keyboard('adam{Enter}Adam Ries{Enter}');
  await userEvent.click(screen.getByText('Continue'));
  // The request has to be out before the page goes away. Otherwise the answer below would call the
  // empty start function and no password would ever arrive.
  await waitFor(() => expect(robot.calls()).toContain('POST /auth/users'));
  // Takes the whole flow off the screen and leaves only the host of the dialogs, so the password
  // can show only if it does not depend on the page that asked for it.
  rerender(<ModalHost />);
  answer({ data: { temporaryPassword: 'use-me-once' } });
  await userEvent.click(await screen.findByText('Confirm'));
  expect(screen.queryByText('use-me-once')).toBeNull();
});

test("a new password follows the robot's rules and is typed twice", async () => {
  const rules = { passwordComplexityMinimumLength: 10, passwordComplexitySpecialCharacters: true };
  const robot = createFakeRobot({ 'GET /auth/settings': { data: rules } });
  const onSave = vi.fn();
  renderWithRobot(<EditPassword onCancel={() => {}} onSave={onSave} isLoading={false} />, { robot });
  // The rules come from the robot, so typing starts only after they have been asked for.
  await waitFor(() => expect(robot.calls()).toContain('GET /auth/settings'));

  await userEvent.keyboard('secret{Enter}');
  expect(await screen.findByText('Must be at least 10 characters long')).toBeTruthy();
  // Completes the first entry to "secret-1234 ", which has 11 characters without the blank,
  // against a minimum of 10. The second entry is then only "secret", so it does not match.
  await userEvent.keyboard('-1234 {Enter}secret{Enter}');
  expect(screen.getByText('Passwords do not match.')).toBeTruthy();
  // Adds the rest to the second entry. The saved password lacks the blank typed at the end of the
  // first one.
  await userEvent.keyboard('-1234{Enter}');
  expect(onSave).toHaveBeenCalledExactlyOnceWith('secret-1234');
});

test('a setting stays open with what was typed until that is a number for it', async () => {
  const onBack = vi.fn();
  const bounds = { min: 1, max: 3000 };
  renderWithRobot(
    <NumericSettingPage title="Limit" label="Number of days" {...{ bounds, onBack }} value={null} />,
  );
  const field = screen.getByRole<HTMLInputElement>('textbox');
  // Going back is what submits the number. The check in between makes sure that the field leaves
  // unsuitable text as it was typed.
  const enter = async (text: string) => {
    await userEvent.clear(field);
    await userEvent.type(field, text);
    expect(field.value).toBe(text);
    await userEvent.click(screen.getByTestId('ChildNavigation_Back_Button'));
  };
  await enter('1,000');
  screen.getByText('Enter a whole number, without a point or comma');
  // One more than the upper bound.
  await enter('3001');
  expect(onBack).not.toHaveBeenCalled();
  await enter(' 1000 ');
  expect(onBack).toHaveBeenCalledExactlyOnceWith(1000);
});

test('tells why the robot keeps its old rules', async () => {
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /accessControl/settings': { data: { deleteOverMaxOnDiskProtocols: false } },
    'PATCH /accessControl/settings': () => {
      throw refuse(500, { message: 'The disk is full' });
    },
  });
  // Stands in for the real toaster, so the message can be checked without a toast on screen.
  const makeToast = vi.fn(() => '');
  renderWithRobot(
    <ToasterContext value={{ makeToast, eatToast() {}, makeSnackbar() {} }}>
      <TallyguardSettingsMenu onBack={() => {}} />
    </ToasterContext>,
    { robot },
  );
  await userEvent.click(screen.getByText('Robot storage'));
  await waitFor(() => expect(robot.calls()).toContain('GET /accessControl/settings'));
  await userEvent.click(screen.getByText(/^Automatically delete/));
  await waitFor(() => expect(makeToast).toHaveBeenCalledWith('The disk is full', 'error', expect.anything()));
});

test('rules for passwords that others have made stricter meanwhile stay so', async () => {
  const robot = createFakeRobot({
    'GET /auth/settings': {
      data: { passwordComplexityMinimumLength: 8, passwordComplexitySpecialCharacters: false },
    },
  });
  const patchAuthSettings = vi.fn(async () => true);
  const settings = { patchAuthSettings } as unknown as AccessSettingsPageProps['settings'];
  const queryClient = createQueryClient();
  renderWithRobot(<OnDevicePasswordComplexity settings={settings} onClickBack={() => {}} />, {
    robot,
    queryClient,
  });
  // The old rules must be on the page before the user changes one of them; otherwise nothing would
  // be there for the later change to overtake.
  await screen.findByText('8 characters');
  await userEvent.click(screen.getByText('Require special characters'));
  robot.answers['GET /auth/settings'] = {
    data: { passwordComplexityMinimumLength: 12, passwordComplexitySpecialCharacters: false },
  };
  // Makes the page fetch the rules again while the user's own choice is still unsaved.
  await act(() => queryClient.invalidateQueries());
  await screen.findByText('12 characters');
  await userEvent.click(screen.getByText('Confirm'));
  // The page and its dialog both have a button with this text, so the search is limited to the
  // dialog.
  await userEvent.click(within(screen.getByRole('dialog')).getByText('Confirm'));
  // The 12 comes from the others and the special characters from this user. Sending the 8 that was
  // shown first would undo the stricter rule.
  expect(patchAuthSettings).toHaveBeenCalledExactlyOnceWith({
    passwordComplexityMinimumLength: 12,
    passwordComplexitySpecialCharacters: true,
  });
});
