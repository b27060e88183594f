/*
 * Runs the login code of a window against a fresh store and a fake clock: how logins end by time,
 * by log-out, by a refused refresh or by a change of robot, and how they come about from a
 * password. Some tests dispatch actions and read the store back, while others render the hooks
 * with a fake robot or a stubbed `fetch` whose answers the test releases itself. Time moves when a
 * test advances it, so the exact millisecond of an expiry can be checked. Store, clock and logins
 * are set up anew for each test.
 */
import { act, fireEvent } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { renameDiscoveredRobot, updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import type { OAuth2TokenResponse, RobotUser } from '#contract/robot-api/access.ts';
import { translate } from '#renderer/localization/translate.ts';
import { createFakeRobot, refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { GET, POST } from '../api/host.ts';
import { request } from '../api/request.ts';
import { useSelfQuery } from '../data/access-queries.ts';
import { showModal } from '../frame/modals.tsx';
import { ToasterContext } from '../frame/toaster-context.ts';
import { createWindowStore } from '../store/create-window-store.ts';
import type { WindowStore } from '../store/state.ts';
import { LOGIN_SCREEN } from './documentation-dialogs.ts';
import { getLoginErrorMessage, usePasswordLogin, useStoreLogin } from './password-login.ts';
import { useAuthErrorLogout } from './permissions.ts';
import {
  getLoggedInUsername,
  getRobotAuthState,
  logIn,
  logOut,
  refreshLogin,
  updateLoggedInUserProfile,
} from './robot-auth-slice.ts';
import { useAccessTokenRefresh } from './token-refresh.ts';

const DAY = 24 * 60 * 60 * 1000;
const self: RobotUser = { username: 'ada', fullName: 'Ada L.', accountType: 'admin' };
const token: OAuth2TokenResponse = { access_token: 'one', token_type: 'Bearer', refresh_token: 'again' };

let store: WindowStore;

beforeEach(() => {
  // The clock starts at 0, so an `expiresAt` of 1000 is reached once the timers have advanced by
  // 1000 ms.
  vi.useFakeTimers({ now: 0 });
  store = createWindowStore();
});

afterEach(() => void vi.useRealTimers());

/**
 * An `expiresAt` of null stands for a login without a known end, which no timer ends.
 */
const logInTo = (robotName: string, expiresAt: number | null, refreshToken: string | null = 'again') =>
  store.dispatch(logIn({ robotName, user: self, accessToken: 'one', refreshToken, expiresAt }));

/**
 * The names come in the order in which the logins were added, which the exact comparisons below
 * rely on.
 */
const loggedIn = () => Object.keys(store.getState().robotAuth.perRobotAuthStates);

// `constructor` is a name that plain objects inherit, so this login also shows that robots are
// looked up by their own entries. Sixty days are more than one timer can wait, so the wait for
// `late` has to be made of several timers.
test('each login ends when its time is up', () => {
  logInTo('constructor', null);
  logInTo('late', 60 * DAY);
  logInTo('early', 1000);
  vi.advanceTimersByTime(999);
  expect(loggedIn()).toEqual(['constructor', 'late', 'early']);
  vi.advanceTimersByTime(1);
  expect(loggedIn()).toEqual(['constructor', 'late']);
  // 999 + 1 + (60 days - 1001) puts the clock one millisecond before the end of `late`.
  vi.advanceTimersByTime(60 * DAY - 1001);
  expect(loggedIn()).toContain('late');
  // A new time counts from when it is known.
  store.dispatch(
    refreshLogin({ robotName: 'late', ...getRobotAuthState(store.getState(), 'late')!, expiresAt: 61 * DAY }),
  );
  // Now it is one millisecond before day 61. The old end at day 60 has passed, so a timer left
  // over from it would have ended the login by now.
  vi.advanceTimersByTime(DAY);
  expect(loggedIn()).toContain('late');
  vi.advanceTimersByTime(1);
  expect(loggedIn()).toEqual(['constructor']);
  // Every object inherits `toString`; a lookup that didn't guard against that would find a
  // function here instead of no login.
  expect(getLoggedInUsername(store.getState(), 'toString')).toBeNull();
});

test('whoever renames the robot stays logged in to it', () => {
  store.dispatch(updateDiscoveryList([{ name: 'otto', addresses: [] } as unknown as DiscoveryClientRobot]));
  logInTo('otto', null);
  store.dispatch(renameDiscoveredRobot('otto', 'ida'));
  expect(loggedIn()).toEqual(['ida']);
  // The discovered robot moves to the new name as well, both as the key and inside the entry.
  expect(store.getState().discovery.robotsByName).toEqual({ ida: { name: 'ida', addresses: [] } });
});

test('a login ends with the robot that has given it', () => {
  const discover = (name: string, robot_serial: string | null) =>
    store.dispatch(
      updateDiscoveryList([
        { name, health: { robot_serial }, addresses: [] } as unknown as DiscoveryClientRobot,
      ]),
    );
  // The login starts without a serial number, and a discovery that reports null tells nothing new.
  // A1 is the first number seen for `otto`, so a later B2 under the same name means another robot.
  logInTo('otto', null);
  discover('otto', null);
  discover('otto', 'A1');
  // This list holds another robot and leaves `otto` out. Being away doesn't end a login, and
  // neither does coming back with the same serial number.
  discover('ida', 'B2');
  discover('otto', 'A1');
  expect(loggedIn()).toEqual(['otto']);
  discover('otto', 'B2');
  expect(loggedIn()).toEqual([]);
});

test('a password login reads the user with the new login and is remembered only when the token is known', async () => {
  const robot = createFakeRobot({
    'POST /auth/oauth2/token': token,
    'GET /auth/users/self': ({ headers }: { headers: Record<string, string> }) => {
      // Reading the user succeeds with the new access token alone, so the login fails here if the
      // request goes out without it.
      if (headers.Authorization !== 'Bearer one') throw refuse(401);
      return { data: { ...self, locked: false } };
    },
  });
  const onSuccess = vi.fn();
  const onError = vi.fn();
  const discovered = { name: 'otto', serverHealth: { serialNumber: 'A1' }, addresses: [] };
  store.dispatch(updateDiscoveryList([discovered as unknown as DiscoveryClientRobot]));
  const { result } = renderHookWithRobot(
    () => ({
      ...usePasswordLogin({ onSuccess, onError }),
      storeLogin: useStoreLogin(),
      self: useSelfQuery(),
    }),
    { robot, store },
  );
  await act(() => result.current.submitPassword('ada', 'secret'));
  expect(robot.requests.find(({ method }) => method === 'POST')).toMatchObject({
    baseURL: 'https://10.0.0.7:32313',
    data: 'grant_type=password&username=ada&password=secret&client_id=vqpynxwfz_nex',
  });
  // Succeeding hands over the user and the token but stores nothing, as the empty list of logins
  // below confirms.
  const [username, user, answer] = onSuccess.mock.calls[0]!;
  expect(username).toBe('ada');

  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // The token type is compared exactly, so the lower-case spelling is refused, as is a missing
  // robot name. Both log a warning, which is why the console is muted.
  expect(result.current.storeLogin('otto', user, { ...answer, token_type: 'bearer' })).toBe(false);
  expect(result.current.storeLogin(null, user, answer)).toBe(false);
  expect(loggedIn()).toEqual([]);
  act(() => void result.current.storeLogin('otto', user, answer));
  // `locked` is gone from the stored user, the serial number comes from the discovered robot, and
  // the end is null because the token names no `expires_in`.
  expect(getRobotAuthState(store.getState(), 'otto')).toEqual({
    user: self,
    accessToken: 'one',
    refreshToken: 'again',
    expiresAt: null,
    serialNumber: 'A1',
  });

  robot.answers['POST /auth/oauth2/token'] = () => {
    throw refuse(400, { error: 'invalid_grant', quillmark_login_attempts_remaining: 2 });
  };
  await act(() => result.current.submitPassword('ada', 'wrong'));
  expect(onError.mock.calls[0]![0]).toMatch(/2 attempts remaining/);
});

// No attempts left counts as locked even without the flag, and an error that isn't from a request
// gets the general message.
test.each([
  [refuse(400, { error: 'invalid_grant', quillmark_login_attempts_remaining: 0 }), 'login_error_locked'],
  [refuse(400, { error: 'invalid_grant', quillmark_account_locked: true }), 'login_error_locked'],
  [refuse(400, { error: 'invalid_grant' }), 'login_error_incorrect'],
  [new Error('?'), 'login_error_unknown'],
] as const)('%s is told as %s', (error, key) => {
  expect(getLoginErrorMessage(error, translate)).toBe(translate(`access_control:${key}`));
});

test('a login in use is refreshed, but never brought back after a log-out', async () => {
  const address = { ip: '10.0.0.7', port: 31950 };
  store.dispatch(updateDiscoveryList([{ name: 'otto', addresses: [address] } as DiscoveryClientRobot]));
  const answers: Array<(response: Response) => void> = [];
  // Each request stays open until `answer` resolves it, so the test can change the store while a
  // refresh is under way.
  const fetch = vi.fn((..._request: unknown[]) => new Promise<Response>(resolve => answers.push(resolve)));
  vi.stubGlobal('fetch', fetch);
  // Takes the latest open request. It throws if there is none, so each call also proves that a
  // refresh was asked for.
  const answer = (body: object, status = 200) =>
    act(async () => answers.pop()!(new Response(JSON.stringify(body), { status })));
  const use = (seconds: number) => {
    act(() => vi.advanceTimersByTime(seconds * 1000));
    fireEvent.keyDown(window);
  };

  logInTo('otto', 60_000);
  renderHookWithRobot(() => useAccessTokenRefresh(), { store });
  // Keys are pressed at 0, 5 and 11 seconds, and together they lead to one request.
  use(0);
  use(5);
  use(6);
  expect(fetch).toHaveBeenCalledTimes(1);
  const newName = { username: 'grace', fullName: 'Grace H.' };
  // The profile changes while the refresh is open; the answer must replace the tokens and keep the
  // new name.
  act(() => void store.dispatch(updateLoggedInUserProfile({ robotName: 'otto', ...newName })));
  // The clock stands at 11 seconds, so 60 more make an end of 71,000 ms.
  await answer({ access_token: 'two', token_type: 'Bearer', refresh_token: 'and again', expires_in: 60 });
  expect(getRobotAuthState(store.getState(), 'otto')).toMatchObject({
    user: newName,
    accessToken: 'two',
    expiresAt: Date.now() + 60_000,
  });

  use(11);
  // The answer comes after the log-out and must not create the login again.
  act(() => void store.dispatch(logOut({ robotName: 'otto' })));
  await answer({ access_token: 'three', token_type: 'Bearer' });
  expect(loggedIn()).toEqual([]);

  act(() => void logInTo('otto', null));
  use(11);
  // A robot that can't answer just now says nothing about the login, so it stays and the next use
  // tries again. `invalid_grant` is a real refusal and ends it.
  await answer({}, 503);
  expect(loggedIn()).toEqual(['otto']);
  use(11);
  await answer({ error: 'invalid_grant' }, 400);
  expect(loggedIn()).toEqual([]);
  vi.unstubAllGlobals();
});

test('a write without the right to it logs the user out and says so once, until the login begins', async () => {
  const forbid = () => {
    throw refuse(403, { requiredScopes: ['runs:write'] });
  };
  const robot = createFakeRobot({ 'POST /runs': forbid, 'GET /runs': forbid });
  const toasts: string[] = [];
  const toaster = {
    // The id is the toast's position counted from 1, so `eatToast` can remove it by index.
    makeToast: (message: string) => String(toasts.push(message)),
    eatToast: (id: string) => void toasts.splice(Number(id) - 1, 1),
    makeSnackbar: () => {},
  };
  act(() => void logInTo('otto', null));
  renderHookWithRobot(() => useAuthErrorLogout(), {
    store,
    around: content => <ToasterContext value={toaster}>{content}</ToasterContext>,
  });

  // The rejection is swallowed because the effects on logins and toasts are what counts.
  const attempt = (...[method, host]: [typeof GET | typeof POST, typeof robot.host]) =>
    act(() => request(method, '/runs', host).catch(() => {}));
  // Neither a refused read nor a write marked as automatic logs anybody out.
  await attempt(GET, robot.host);
  await attempt(POST, { ...robot.host, isAutomatic: true });
  expect([loggedIn(), toasts]).toEqual([['otto'], []]);
  await attempt(POST, robot.host);
  expect(loggedIn()).toEqual([]);
  // Nobody is logged in any more, so a second refusal adds no second toast.
  await attempt(POST, robot.host);
  expect(toasts).toHaveLength(1);
  act(() => void logInTo('otto', null));
  expect(toasts).toEqual([]);

  await attempt(POST, robot.host);
  expect(toasts).toHaveLength(1);
  // It would lie on the buttons there.
  act(() => void showModal(() => <p />, LOGIN_SCREEN));
  expect(toasts).toEqual([]);
});
