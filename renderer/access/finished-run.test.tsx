/*
 * Tests what has to happen after a run under access control: signing it, and saving its log before
 * the log is deleted. A stubbed fetch plays the robot and keeps its state in the variables below,
 * which the tests read and also change between clicks to imitate events elsewhere. Dialogs are
 * opened through DESKTOP_DIALOGS and appear in the ModalHost rendered by beforeEach; the last test
 * renders the touchscreen's screen instead. Log downloads are answered by a stubbed ipc that
 * dispatches their outcome into the store.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import {
  logPeriodDownloadCanceled,
  logPeriodDownloadFailed,
  logPeriodDownloadSucceeded,
} from '#contract/actions/audit.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { robotMassStorageDeviceAdded, robotMassStorageDeviceRemoved } from '#contract/actions/shell.ts';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { logIn, logOut } from '#core/access/robot-auth-slice.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DESKTOP_DIALOGS } from './desktop-dialogs.tsx';
import { OnDeviceSaveLogsScreen } from './touchscreen/OnDeviceSaveLogsScreen.tsx';

/**
 * Keyed by user name, which is also the token, so the owner of a token can be looked up directly.
 */
const USERS: Record<string, object> = {
  ada: { username: 'ada', fullName: 'Ada L.', accountType: 'admin' },
  eve: { username: 'eve', fullName: 'Eve M.', accountType: 'user' },
};
/**
 * The default for openSigning: access control is on and no reason is asked for. A test that needs
 * something else spreads it and overrides single fields.
 */
const DOCUMENTATION_STATE: DocumentationState = {
  isLoading: false,
  accessControlEnabled: true,
  loginExpired: false,
  reasonForInteractionRequired: false,
  askForLogin: async () => null,
};

let store: WindowStore;
let isAdminRequired: boolean;
/** User names: they serve as tokens as well. */
let validTokens: string[];
/**
 * "by" is the owner of the token and "signedBy" the name in the request, so comparing both reveals
 * a name left over from another user.
 */
let signature: { by: string; signedBy: string } | null;
let note: string | null;
let period: 'there' | 'deleted';
/**
 * Kept in order of arrival, because the tests check the sequence and not just the last status.
 */
let deletionStatuses: string[];

/** A robot whose current run has ended. */
async function answer(address: string, { method, headers, body }: RequestInit): Promise<Response> {
  const { pathname, searchParams } = new URL(address);
  const data = (value: unknown) => Response.json({ data: value });
  const refuse = (status: number) => Response.json({}, { status });
  const user = new Headers(headers).get('Authorization')?.replace('Bearer ', '') ?? '';
  const isLoggedIn = validTokens.includes(user);
  switch (`${method} ${pathname}`) {
    case 'GET /auth/settings/accessControlEnabled':
      return data({ accessControlEnabled: true });
    case 'GET /auth/settings':
      return data({ requireAdminCredsForSignoffProtocol: isAdminRequired });
    case 'GET /audit/external/settings':
      return data({ requireReasonForInteraction: false });
    // A login succeeds with whatever password, and its token is valid from then on.
    case 'POST /auth/oauth2/token': {
      const username = new URLSearchParams(String(body)).get('username')!;
      validTokens.push(username);
      return Response.json({ access_token: username, token_type: 'Bearer' });
    }
    case 'GET /auth/users/self':
      return isLoggedIn ? data(USERS[user]) : refuse(401);
    case 'GET /runs':
      // The list is empty, so the current run can be found only through the link.
      return Response.json({ data: [], links: { current: { href: '/runs/a' } } });
    case 'GET /runs/a':
      return data({ id: 'a', signedBy: signature?.signedBy });
    case 'PATCH /runs/a':
      // Refused before anything is stored, so a signing with an ended token leaves both note and
      // signature as they were.
      if (!isLoggedIn) return refuse(401);
      note = new Headers(headers).get('Quillmark-User-Notes');
      signature = { by: user, signedBy: JSON.parse(String(body)).data.signedBy };
      return data({ id: 'a', signedBy: signature.signedBy });
    case 'GET /audit/external/logPeriods/p':
      return period === 'there' ? data({ id: 'p', startedAt: '2026-01-31T12:00:00Z' }) : refuse(404);
    case 'DELETE /audit/external/logPeriods/p':
      // Only the key that comes with a successful download opens the deletion; otherwise the
      // period stays "there".
      if (searchParams.get('deletionKey') !== 'key') return refuse(403);
      period = 'deleted';
      return data({});
    case 'PUT /clientData/qm-log-deletion-v1':
      deletionStatuses.push(JSON.parse(String(body)).data.status);
      return data({});
    default:
      return refuse(404);
  }
}

beforeEach(() => {
  store = createWindowStore();
  isAdminRequired = false;
  // Matches the access token of the login below, so each test begins with eve logged in both in
  // the window and on the robot.
  validTokens = ['eve'];
  signature = null;
  period = 'there';
  deletionStatuses = [];
  vi.stubGlobal('fetch', answer);
  // Has to follow the creation of the store, since it dispatches the robot into it.
  setHealth('ok');
  store.dispatch(
    logIn({
      robotName: 'otto',
      user: { username: 'eve', fullName: 'Eve M.', accountType: 'user' },
      accessToken: 'eve',
      refreshToken: null,
      expiresAt: null,
    }),
  );
  // The dialogs are opened by plain function calls, not by a component, so a ModalHost must be
  // mounted before a test begins.
  renderWithRobot(
    <DocumentationRequiredModalContext value={DESKTOP_DIALOGS}>
      <ToasterOven>
        <ModalHost />
      </ToasterOven>
    </DocumentationRequiredModalContext>,
    { store, path: '/devices/otto/protocol-runs/a' },
  );
});
afterEach(() => vi.unstubAllGlobals());

/**
 * Sets the robot's only address to the given health for both of its status fields. Calling it
 * again during a test changes the robot's reachability.
 */
function setHealth(healthStatus: HealthStatus): void {
  const address = { ip: '10.0.0.7', port: 31950, healthStatus, serverHealthStatus: healthStatus };
  const robot = { name: 'otto', health: {}, addresses: [address] };
  store.dispatch(updateDiscoveryList([robot as unknown as DiscoveryClientRobot]));
}

const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }));

/**
 * The promise is wrapped in an object because an async function would otherwise wait for it, and
 * it settles only when the dialog is done. The caller can thus work in the dialog first and await
 * isSigned later.
 */
async function openSigning(state = DOCUMENTATION_STATE): Promise<{ isSigned: Promise<boolean> }> {
  let isSigned = Promise.resolve(false);
  await act(async () => {
    isSigned = DESKTOP_DIALOGS.showSignRunModal(state);
  });
  return { isSigned };
}

async function logInAs(username: string): Promise<void> {
  await userEvent.type(await screen.findByLabelText('Username'), username);
  // {Enter} is user-event's notation for the key and submits the form. Waiting for the field to
  // vanish keeps the next steps from meeting the login dialog.
  await userEvent.type(screen.getByLabelText('Password'), 'secret{Enter}');
  await waitFor(() => expect(screen.queryByLabelText('Username')).toBeNull());
}

test('a run is signed with the name of an administrator where the robot wants one', async () => {
  // eve is a plain user, so the login of an administrator has to come before the signature.
  isAdminRequired = true;
  const { isSigned } = await openSigning();
  expect(await screen.findByText('Additional permissions required')).toBeTruthy();
  await logInAs('ada');
  await screen.findByText('Ada L.');
  // Submitting without a name has to give an alert and leave the dialog open; only after "Legal
  // name" is pressed does it sign.
  await press('Submit');
  expect(screen.getByRole('alert').textContent).toBe('Signature required');
  await press('Legal name');
  await press('Submit');
  expect(await isSigned).toBe(true);
  expect(signature).toEqual({ by: 'ada', signedBy: 'Ada L.' });
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
});

test('nobody signs with the name of the user before', async () => {
  const { isSigned } = await openSigning();
  await screen.findByText('Eve M.');
  await press('Legal name');
  // Ends eve's token after she has chosen her name, so the robot refuses her signature with 401
  // and a new login is asked for.
  validTokens = [];
  await press('Submit');
  await logInAs('ada');
  expect(signature).toBeNull();
  await screen.findByText('Ada L.');
  // Pressed without choosing a name again: eve's choice must not survive the change of user, so
  // nothing may be signed yet.
  await press('Submit');
  expect(signature).toBeNull();
  await press('Legal name');
  await press('Submit');
  expect(await isSigned).toBe(true);
  expect(signature).toEqual({ by: 'ada', signedBy: 'Ada L.' });
});

test('nobody signs with the reason of a user whom the robot has logged out', async () => {
  // The state already holds a reason from eve, and asking again would give "ada". The note sent
  // with the signature shows which of the two was used.
  const { isSigned } = await openSigning({
    ...DOCUMENTATION_STATE,
    reasonForInteractionRequired: true,
    docreport: 'eve',
    askForDocumentation: async () => 'ada',
  });
  await screen.findByText('Eve M.');
  // Logs eve out in the window alone; the robot would still accept her token.
  act(() => void store.dispatch(logOut({ robotName: 'otto' })));
  await logInAs('ada');
  await screen.findByText('Ada L.');
  await press('Legal name');
  await press('Submit');
  expect(await isSigned).toBe(true);
  expect(note).toBe('ada');
});

test('a signature stands when somebody at another screen is still signing', async () => {
  const { isSigned } = await openSigning();
  await screen.findByText('Eve M.');
  await press('Legal name');
  // Plays a signature given at another screen while this dialog is open. A PATCH from here would
  // put eve's name in its place, so the unchanged value shows that none was accepted.
  signature = { by: 'ada', signedBy: 'Ada L.' };
  await press('Submit');
  expect(await isSigned).toBe(true);
  expect(signature).toEqual({ by: 'ada', signedBy: 'Ada L.' });
});

test('only a robot that is away lets the user go without a signature', async () => {
  const { isSigned } = await openSigning();
  await screen.findByText('Eve M.');
  // While the robot answers, the dialog offers no way to close it.
  expect(screen.queryByLabelText('close')).toBeNull();
  // Once the robot is unreachable, Escape closes the dialog and the promise gives false instead of
  // staying open.
  act(() => setHealth('unreachable'));
  await userEvent.keyboard('{Escape}');
  expect(await isSigned).toBe(false);
});

// Each row gives the outcome of the download, a text to be shown, what becomes of the period and
// the last status reported. Only a success with a key leads to deletion; a success with a null key
// counts as failed.
test.each([
  ['is saved', logPeriodDownloadSucceeded('p', 'key'), 'Files downloaded', 'deleted', 'completed'],
  ['is still written', logPeriodDownloadSucceeded('p', null), 'Deletion key not found', 'there', 'failed'],
  ['is not saved', logPeriodDownloadFailed('p', 'disk full'), 'Disk full', 'there', 'failed'],
  ['has no folder', logPeriodDownloadCanceled('p'), 'Download canceled by user', 'there', 'failed'],
])('a log that %s', async (_, outcome, notice, expectedPeriod, lastStatus) => {
  // The outcome is in the store before send returns. Other actions sent this way are ignored.
  const send = vi.fn((_channel: string, action: Action) => {
    if (action.type === 'audit:DOWNLOAD_AUDIT_LOG') store.dispatch(outcome);
  });
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send } });
  let result: Promise<unknown> = Promise.resolve();
  await act(async () => {
    // The catch turns a rejection into a value, so one expectation can cover success and failure.
    result = DESKTOP_DIALOGS.showDownloadLogsModal('p').catch(() => 'failure');
  });
  const button = await screen.findByRole<HTMLButtonElement>('button', { name: 'Download now' });
  // The button may be disabled at first, and a click on it would then do nothing.
  await waitFor(() => expect(button.disabled).toBe(false));
  await userEvent.click(button);

  expect(await result).toBe(expectedPeriod === 'deleted' ? true : 'failure');
  expect(await screen.findByText(notice, { exact: false })).toBeTruthy();
  expect(period).toBe(expectedPeriod);
  // "pending" has to be reported before the end is known, and then exactly one final status.
  await waitFor(() => expect(deletionStatuses).toEqual(['pending', lastStatus]));
  expect(screen.queryByText('Downloading log periods...')).toBeNull();
});

test('a log stays on the robot when the drive is pulled on which it was to be saved', async () => {
  const drive = '/media/LABDATA-sdb1';
  // Announced with false, unlike the drive after it. The destination checked in send shows that
  // the drive is chosen and not this one.
  store.dispatch(robotMassStorageDeviceAdded('/media/printer', false));
  store.dispatch(robotMassStorageDeviceAdded(drive));
  const send = vi.fn((_channel: string, action: Action) => {
    if (action.type !== 'audit:DOWNLOAD_AUDIT_LOG') return;
    expect(action).toMatchObject({ payload: { destination: drive } });
    // The order matters: the drive is gone before the success arrives, so even a success with a
    // valid key must not lead to deletion.
    store.dispatch(robotMassStorageDeviceRemoved(drive));
    store.dispatch(logPeriodDownloadSucceeded('p', 'key'));
  });
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send } });
  renderWithRobot(
    <ApiHostProvider robotName="otto">
      <ToasterOven>
        <OnDeviceSaveLogsScreen logPeriodId="p" />
      </ToasterOven>
    </ApiHostProvider>,
    { store },
  );
  const button = await screen.findByRole<HTMLButtonElement>('button', { name: 'Download now' });
  await waitFor(() => expect(button.disabled).toBe(false));
  await userEvent.click(button);
  expect(await screen.findByText(/Check the USB drive/)).toBeTruthy();
  // Still "there", because a deletion request with this key would have been accepted and have
  // changed it.
  expect(period).toBe('there');
  expect(screen.queryByRole('button', { name: 'Download now' })).toBeNull();
});
