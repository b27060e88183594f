/*
 * Drives the desktop dialogs against a fake robot that takes the place of fetch. A button plays a
 * run, which opens the login and note dialogs, and the tests fill these in as a user would. The
 * fake keeps the password, the user's own record and the notes it received in module variables;
 * they are set anew before each test, because a password change rewrites the first two. The notes
 * array shows which documented requests got through and with what reason.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { getLoggedInUsername, logIn, logOut } from '#core/access/robot-auth-slice.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { usePlayRunMutation } from '#core/data/run-writes.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DESKTOP_DIALOGS } from './desktop-dialogs.tsx';

const user = { username: 'ada', fullName: 'Ada L.', accountType: 'user' };

/** A robot that lets nobody do anything without a login and a note. */
let password: string;
/**
 * Answered as the logged-in user's own record. The optional fields turn that user into one who
 * must choose another password.
 */
let self: typeof user & { resetPassword?: boolean; passwordResetReason?: string };
let notes: string[];

/**
 * The cases that return are answered without a look at the token. The password change and requests
 * not listed here go on to the check below: 401 without the token, otherwise the decoded note is
 * recorded unless the request is a GET.
 */
async function answer(address: string, { method, headers: given, body }: RequestInit): Promise<Response> {
  const headers = new Headers(given);
  const { pathname } = new URL(address);
  const data = (value: object) => Response.json({ data: value });
  switch (`${method} ${pathname}`) {
    case 'GET /auth/settings/accessControlEnabled':
      return data({ accessControlEnabled: true });
    case 'GET /audit/external/settings':
      return data({ requireReasonForInteraction: true, minLengthOfReasonForInteraction: 5 });
    // The username is not compared; the password alone decides between a token and the 400.
    case 'POST /auth/oauth2/token':
      return new URLSearchParams(String(body)).get('password') === password
        ? Response.json({ access_token: 'token', token_type: 'Bearer' })
        : Response.json({ error: 'invalid_grant' }, { status: 400 });
    case 'GET /auth/users/self':
      return data(self);
    case 'GET /auth/users/byUsername/ada/loginStatus':
      return data({ reason: self.passwordResetReason ?? null });
    case 'PATCH /auth/users/self':
      ({ password } = JSON.parse(body as string).data);
      // A plain user again, so the next login does not ask for another password.
      self = user;
      break;
  }
  if (headers.get('Authorization') !== 'Bearer token') return Response.json({}, { status: 401 });
  if (method !== 'GET') notes.push(decodeURIComponent(headers.get('Quillmark-User-Notes') ?? ''));
  return data({});
}

beforeEach(() => {
  password = 'secret';
  self = user;
  notes = [];
  vi.stubGlobal('fetch', answer);
});
afterEach(() => vi.unstubAllGlobals());

function PlayButton() {
  const documentationState = useDocumentationState();
  const { playRun } = usePlayRunMutation(documentationState);
  return (
    <button type="button" disabled={documentationState.isLoading} onClick={() => playRun('a')}>
      Play
    </button>
  );
}

/**
 * Leaves the login dialog open with the focus in the username field, so a test can go on typing at
 * once. The button is disabled while the documentation state loads, hence the wait before the
 * click.
 */
async function pressPlay(): Promise<WindowStore> {
  const store = createWindowStore();
  const addresses = [{ ip: '10.0.0.7', port: 31950 }];
  store.dispatch(updateDiscoveryList([{ name: 'otto', addresses } as DiscoveryClientRobot]));
  renderWithRobot(
    <DocumentationRequiredModalContext value={DESKTOP_DIALOGS}>
      <ApiHostProvider robotName="otto">
        <PlayButton />
      </ApiHostProvider>
      <ModalHost />
    </DocumentationRequiredModalContext>,
    { store },
  );
  const button = screen.getByText<HTMLButtonElement>('Play');
  await waitFor(() => expect(button.disabled).toBe(false));
  await userEvent.click(button);
  await waitFor(() => expect(document.activeElement).toBe(screen.getByLabelText('Username')));
  return store;
}

test('a user logs in and writes a note that is long enough, and the robot does it', async () => {
  await pressPlay();
  await userEvent.keyboard('{Enter}');
  expect(screen.getByText('Username required')).toBeTruthy();
  await userEvent.keyboard(' ada {Tab}wrong{Enter}');
  expect(await screen.findByText('Incorrect username or password.')).toBeTruthy();
  // Going to the hint and back must keep the username, as just the password is typed again below.
  await userEvent.click(screen.getByText('Forgot password?'));
  await userEvent.click(screen.getByText('Back'));
  await userEvent.clear(screen.getByLabelText('Password'));
  await userEvent.keyboard('secret{Enter}');

  const note = await screen.findByLabelText('Note for robot audit log by ada');
  expect(document.activeElement).toBe(note);
  // With its blank, 'why ' has four characters, one below the five the robot asks for; 'not'
  // brings the note to seven.
  await userEvent.type(note, 'why ');
  await userEvent.click(screen.getByText('Confirm'));
  expect(screen.getByText('Must be at least 5 characters long')).toBeTruthy();
  await userEvent.type(note, 'not');
  await userEvent.click(screen.getByText('Confirm'));
  await waitFor(() => expect(notes).toEqual(['why not']));
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a note that is too long to be sent says how much of it can be', async () => {
  await pressPlay();
  await userEvent.keyboard('ada{Tab}secret{Enter}');
  const note = await screen.findByLabelText('Note for robot audit log by ada');
  // This character takes nine once percent-encoded, so 888 of them come to 7992 and 889 would come
  // to 8001. The change event sets the text in one go instead of by 900 key presses.
  fireEvent.change(note, { target: { value: '因'.repeat(900) } });
  await userEvent.click(screen.getByText('Confirm'));
  expect(screen.getByText('Must be at most 888 characters long')).toBeTruthy();
  fireEvent.change(note, { target: { value: '因'.repeat(888) } });
  await userEvent.click(screen.getByText('Confirm'));
  await waitFor(() => expect(notes).toEqual(['因'.repeat(888)]));
});

test('a login whose dialog is closed before the answer leaves nobody logged in', async () => {
  const store = await pressPlay();
  const askedForSelf = vi.fn<(goOn: () => void) => void>();
  vi.stubGlobal('fetch', async (address: string, request: RequestInit) => {
    // The mock serves as the promise's executor, so its first argument is the resolve function.
    // The answer hangs until the test calls that.
    if (address.endsWith('/auth/users/self')) await new Promise<void>(askedForSelf);
    return answer(address, request);
  });
  await userEvent.keyboard('ada{Tab}secret{Enter}');
  await waitFor(() => expect(askedForSelf).toHaveBeenCalled());
  await userEvent.click(screen.getByLabelText('close'));
  askedForSelf.mock.lastCall![0]();
  // Nothing visible marks the end of a login that must not happen, so the late answer gets 50 ms
  // to take effect before the store is read.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(getLoggedInUsername(store.getState(), 'otto')).toBeNull();
});

test('nobody goes on with the note that another user has begun', async () => {
  const store = await pressPlay();
  await userEvent.keyboard('ada{Tab}secret{Enter}');
  await userEvent.type(await screen.findByLabelText('Note for robot audit log by ada'), 'my reason');
  const eve = { username: 'eve', fullName: 'Eve M.', accountType: 'user' } as const;
  // Logging out leaves the dialog and its text in place; it is the login of somebody else that
  // closes it, without anything being sent.
  act(() => void store.dispatch(logOut({ robotName: 'otto' })));
  expect(screen.getByDisplayValue('my reason')).toBeTruthy();
  const login = { robotName: 'otto', accessToken: 'token', refreshToken: null, expiresAt: null };
  act(() => void store.dispatch(logIn({ ...login, user: eve })));
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(notes).toEqual([]);
});

test('a user with a one-time password chooses another one and logs in with that', async () => {
  self = { ...user, resetPassword: true, passwordResetReason: 'temporaryPassword' };
  await pressPlay();
  await userEvent.keyboard('ada{Tab}');
  await userEvent.type(await screen.findByLabelText('One-time password'), 'secret{Enter}');
  await userEvent.type(await screen.findByLabelText('New password'), 'better one');
  await userEvent.type(screen.getByLabelText('Confirm password'), 'better{Tab}');
  expect(screen.getByText('Passwords do not match.')).toBeTruthy();
  // Appended to the 'better' already in the field, this makes 'better one', which matches the new
  // password.
  await userEvent.type(screen.getByLabelText('Confirm password'), ' one{Enter}');
  await userEvent.type(await screen.findByLabelText('Note for robot audit log by ada'), 'first login');
  // Several elements may read 'Confirm' at this point, so the last one in the document is pressed.
  await userEvent.click(screen.getAllByText('Confirm').at(-1)!);

  // The password change took a note of its own, and playing the run needs a new login and a second
  // note. That is why two notes are expected below, in this order.
  await userEvent.type(await screen.findByLabelText('Password'), 'better one{Enter}');
  await userEvent.type(await screen.findByLabelText('Note for robot audit log by ada'), 'as planned');
  await userEvent.click(screen.getByText('Confirm'));
  await waitFor(() => expect(notes).toEqual(['first login', 'as planned']));
});
