/*
 * Tests logging in and out on the touchscreen against a fake robot and a real window store. The
 * first test walks through the locked screen with a one-time password that has to be replaced,
 * trying a wrong entry at each step. The second drags a finger down from the top edge and checks
 * who is still logged in. Both read the outcome from the store under the name "otto", which
 * therefore has to match the robot put into the discovery list.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { Config } from '#contract/config.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { getLoggedInUsername, logIn } from '#core/access/robot-auth-slice.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DragToLogOutOverlay } from './DragToLogOutOverlay.tsx';
import { LoggedOutOverlayMount } from './LoggedOutOverlay.tsx';

const ada = { username: 'ada', fullName: 'Ada L.', accountType: 'user' as const };

/**
 * Makes a store that knows it runs on the robot's own screen and has one discovered robot. Config
 * and robot hold just the fields given here, hence the casts.
 */
function createStore() {
  const store = createWindowStore();
  const config = { isOnDevice: true, language: {}, analytics: { optedIn: false }, update: {} };
  store.dispatch(configInitialized(config as unknown as Config));
  const addresses = [{ ip: 'localhost', port: 31950 }];
  store.dispatch(updateDiscoveryList([{ name: 'otto', addresses } as DiscoveryClientRobot]));
  return store;
}

test('a user gets past the locked screen with a one-time password, after choosing another one', async () => {
  // The fake robot's whole memory: the token request compares with it, the user has to reset the
  // password while it is still "once", and the PATCH replaces it.
  let password = 'once';
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /auth/settings': { data: { passwordComplexityMinimumLength: 6 } },
    'GET /auth/users/byUsername/ada/loginStatus': { data: { reason: 'temporaryPassword' } },
    'POST /auth/oauth2/token': ({ data }: { data: unknown }) => {
      // The token request carries its data as a form-encoded string, not as an object like the
      // other requests.
      const isRight = new URLSearchParams(String(data)).get('password') === password;
      if (!isRight) throw refuse(400, { error: 'invalid_grant' });
      return { access_token: 'token', token_type: 'Bearer' };
    },
    'GET /auth/users/self': () => ({ data: { ...ada, resetPassword: password === 'once' } }),
    'POST /auth/users/self/validatePassword': ({ data }: { data: { data: { password: string } } }) => {
      // Stands for a rule that only the robot can check, unlike the minimum length, which the
      // settings above announce.
      if (data.data.password === 'used before')
        throw refuse(422, { errors: [{ id: 'passwordPreviouslyUsed' }] });
      return {};
    },
    'PATCH /auth/users/self': ({ data }: { data: { data: { password: string } } }) => {
      // From here on "once" is refused, and the user no longer counts as having to reset the
      // password.
      password = data.data.password;
      return { data: ada };
    },
  });
  robot.host.token = 'token';
  const store = createStore();
  renderWithRobot(
    <>
      <LoggedOutOverlayMount />
      <ModalHost />
    </>,
    { robot, store },
  );

  await userEvent.click(await screen.findByRole('dialog', { name: 'Logged out' }));
  // A blank counts as no username. Typing without choosing a field first also relies on the focus
  // being in it already.
  await userEvent.keyboard(' {Enter}');
  expect(screen.getByText('Username required')).toBeTruthy();
  await userEvent.keyboard('ada{Enter}');
  // The label shows that the login status "temporaryPassword" has been taken into account. The
  // wrong password is refused with `invalid_grant`, and the field stays for another try.
  await userEvent.type(await screen.findByLabelText('One-time password'), 'wrong{Enter}');
  await screen.findByText('Incorrect username or password.');
  await userEvent.clear(screen.getByLabelText('One-time password'));
  await userEvent.keyboard('once{Enter}');

  const field = await screen.findByLabelText('New password', { selector: 'input' });
  // Five characters, one fewer than the six that the settings demand.
  await userEvent.type(field, 'short{Enter}');
  expect(await screen.findByText('Must be at least 6 characters long')).toBeTruthy();
  await userEvent.clear(field);
  // Long enough at eleven characters, so it gets as far as the robot's own refusal.
  await userEvent.type(field, 'used before{Enter}');
  expect(await screen.findByText(/used/)).toBeTruthy();
  await userEvent.clear(field);
  await userEvent.type(field, 'better{Enter}');
  // As long as "better", so only the comparison of the two entries can object.
  await userEvent.type(await screen.findByLabelText('Confirm password'), 'bitter{Enter}');
  expect(screen.getByText('Passwords do not match.')).toBeTruthy();
  await userEvent.clear(screen.getByLabelText('Confirm password'));
  await userEvent.keyboard('better{Enter}');

  // The overlay and the modals are all gone only once the login with the new password is through.
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(getLoggedInUsername(store.getState(), 'otto')).toBe('ada');
});

beforeEach(() => {
  // The test DOM may lack this method, and a drag calls it as soon as it starts.
  Element.prototype.setPointerCapture = vi.fn();
});
// Runs after a failed test too, so fake timers don't leak into the next one.
afterEach(() => void vi.useRealTimers());

// The values lie on either side of the limits in useCurtainDrag. A press counts down to 150
// pixels, so 149 works and 151 doesn't; it has to last 800 ms, so 700 is too short. Slipping from
// 20 to 31 is 11 pixels, one more than a resting finger may move. `to` is a share of the window's
// height: 0.8 is beyond the threshold of 0.75, and 0.7 falls short.
test.each<[string, { from: number; slipTo?: number; heldMs: number; to: number }, string | null]>([
  ['held at the top and let go low enough', { from: 149, heldMs: 800, to: 0.8 }, null],
  ['let go too early', { from: 149, heldMs: 800, to: 0.7 }, 'ada'],
  ['begun below the top', { from: 151, heldMs: 800, to: 0.8 }, 'ada'],
  ['not held', { from: 20, heldMs: 700, to: 0.8 }, 'ada'],
  ['moved while it was held', { from: 20, slipTo: 31, heldMs: 800, to: 0.8 }, 'ada'],
])('a finger %s leaves %o logged in: %s', (_name, { from, slipTo = from, heldMs, to }, username) => {
  // Faked before rendering, so that the timers set by the overlay are under the test's control.
  vi.useFakeTimers();
  const store = createStore();
  store.dispatch(
    logIn({ robotName: 'otto', user: ada, accessToken: 'token', refreshToken: null, expiresAt: null }),
  );
  renderWithRobot(<DragToLogOutOverlay />, { store, robot: createFakeRobot() });
  // A mouse event supplies `clientY`; the pointer's fields are added by hand, because a press that
  // isn't primary is ignored and moves are matched by `pointerId`.
  function touch(type: string, clientY: number): void {
    const event = new MouseEvent(type, { bubbles: true, clientY });
    fireEvent(document.body, Object.assign(event, { pointerId: 1, isPrimary: true }));
  }

  touch('pointerdown', from);
  // Without a slip this repeats the starting position, which is within the tolerance and leaves
  // the hold running.
  touch('pointermove', slipTo);
  // The hold has to be over before the long move: moving that far earlier would cancel it instead
  // of dragging.
  act(() => vi.advanceTimersByTime(heldMs));
  touch('pointermove', to * window.innerHeight);
  touch('pointerup', to * window.innerHeight);
  // No transition ends here by itself, so the fall is finished by its fallback after 3000 ms, and
  // only then is the user logged out.
  act(() => vi.advanceTimersByTime(3000));
  expect(getLoggedInUsername(store.getState(), 'otto')).toBe(username);
});
