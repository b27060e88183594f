/*
 * Tests the setup against a fake robot whose answers can be changed between tries, and the
 * password generator on its own. The setup tests let a run fail at a chosen point, repeat it on
 * the same setup object, and compare the requests or accounts that result.
 */
import { expect, test, vi } from 'vitest';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { RequestDescription } from '#core/api/host.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { RESTART_SUCCEEDED_STATUS, restartStatusChanged } from '#core/store/robot-admin-slice.ts';
import { createFakeRobot, refuse } from '#renderer/testing/fake-robot.tsx';
import { createTallyguardSetup } from './enable-tallyguard.ts';
import { generateAccountPassword } from './generate-account-password.ts';

test('a setup spares a run that others have begun, and goes on with the login after access control was on', async () => {
  // The reset is refused at first, so the run breaks off after access control has been switched
  // on.
  const robot = createFakeRobot({
    'POST /auth/users': {},
    'PATCH /auth/settings/accessControlEnabled': {},
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'POST /auth/oauth2/token': { access_token: 'token' },
    'POST /settings/reset': () => {
      throw refuse(500);
    },
    'POST /server/restart': {},
  });
  const store = createWindowStore();
  const setup = createTallyguardSetup(store, createQueryClient());
  const accounts = {
    username: ' ada ',
    fullName: 'Ada King',
    password: 'secret12',
    servicePassword: 'service password',
    recoveryPassword: 'recovery password',
  };
  // A run that somebody else has started is current and still going.
  robot.answers['GET /runs'] = { data: [], links: { current: { href: '/runs/theirs' } } };
  robot.answers['GET /runs/theirs'] = { data: { status: 'running' } };
  await expect(setup.run(robot.host, accounts)).rejects.toThrow('Robot is busy');
  // Leaves out the look at the runs, so that what remains is what the setup itself asks for.
  const changes = () => robot.calls().filter(call => !/^GET .*runs/.test(call));
  expect(changes()).toEqual([]);

  robot.answers['GET /runs/theirs'] = { data: { status: 'succeeded' } };
  await expect(setup.run(robot.host, accounts)).rejects.toThrow();
  // Each account is deleted before it is made, the administrator first. The name ' ada ' arrives
  // without its blanks.
  expect(changes()).toEqual([
    'DELETE /auth/users/byUsername/ada',
    'POST /auth/users',
    'DELETE /auth/users/byUsername/recovery',
    'POST /auth/users',
    'DELETE /auth/users/byUsername/service',
    'POST /auth/users',
    'PATCH /auth/settings/accessControlEnabled',
    'POST /auth/oauth2/token',
    'POST /settings/reset',
  ]);

  // Emptied in place, so that the next comparison covers the second try alone.
  robot.requests.length = 0;
  robot.answers['POST /settings/reset'] = {};
  const isDone = vi.fn();
  // The different password must have no effect, because the robot already has the administrator
  // with the first one. Not awaited yet: the promise can't resolve before the restart is reported
  // below.
  const done = setup.run(robot.host, { ...accounts, password: 'another one' }).then(isDone);
  // The entry appears when the run has dispatched its restart actions, after its last request.
  await vi.waitFor(() => expect(store.getState().robotAdmin.otto).toBeDefined());
  expect(changes()).toEqual([
    'GET /auth/settings/accessControlEnabled',
    'POST /auth/oauth2/token',
    'POST /settings/reset',
    'POST /server/restart',
  ]);
  // The login comes first; the other two are the reset and the restart, and both must carry its
  // token.
  const [login, ...rest] = robot.requests.filter(({ method }) => method === 'POST');
  expect(String(login?.data)).toContain('username=ada&password=secret12');
  expect(rest.map(({ headers }) => headers.Authorization)).toEqual(['Bearer token', 'Bearer token']);
  // The robot has accepted the restart, but the setup has to wait until it is over.
  expect(isDone).not.toHaveBeenCalled();
  store.dispatch(restartStatusChanged('otto', RESTART_SUCCEEDED_STATUS));
  await done;
});

test('an administrator who got another name after a failure is not left on the robot', async () => {
  const users = new Set<string>();
  // Makes the first try fail at the second account: ada exists by then, recovery is refused, and
  // service is never reached.
  let isFull = true;
  const robot = createFakeRobot({
    'POST /auth/users': ({ data }: RequestDescription) => {
      const { username } = (data as DataBody<{ username: string }>).data;
      if (username === 'recovery' && isFull) throw refuse(507);
      users.add(username);
    },
    'DELETE /auth/users/byUsername/ada': () => void users.delete('ada'),
  });
  const setup = createTallyguardSetup(createWindowStore(), createQueryClient());
  const accounts = { fullName: 'Ada King', password: 'a', servicePassword: 'b', recoveryPassword: 'c' };
  await expect(setup.run(robot.host, { ...accounts, username: 'ada' })).rejects.toThrow();
  isFull = false;
  // Fails as well, since no answer is given for switching access control on, but by then the three
  // accounts are made.
  await expect(setup.run(robot.host, { ...accounts, username: 'grace' })).rejects.toThrow();
  // A set keeps the order of insertion, so this also checks the order of creation. ada is gone
  // because the new name differs from the one tried before.
  expect([...users]).toEqual(['grace', 'recovery', 'service']);
});

test('generated passwords are easy to write down', () => {
  const passwords = Array.from({ length: 50 }, generateAccountPassword);
  // Comparing the misfits with an empty list makes a failure print the passwords concerned. The
  // pattern admits 18 letters in four groups of three.
  expect(passwords.filter(password => !/^([a-hjkpqstw-z]{3}-){3}[a-hjkpqstw-z]{3}$/.test(password))).toEqual(
    [],
  );
  // With 18 letters in 12 places there are about 10^15 passwords, so a repeat among 50 points to a
  // broken generator, not to chance.
  expect(new Set(passwords).size).toBe(50);
});
