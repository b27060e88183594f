/*
 * Tests access control from outside, by sending requests to a simulated robot and looking at the
 * replies. Each test starts a robot of its own, which replaces the shared `simulated` and `ask`,
 * and the robot is stopped after the test. Where requests would be a detour, a test reaches into
 * the robot and sets its state directly.
 */
import { createDecipheriv, createHmac, pbkdf2Sync, X509Certificate } from 'node:crypto';
import { connect } from 'node:tls';
import { afterEach, expect, test } from 'vitest';
import {
  type CaCertPassword,
  type EncryptedCerts,
  type LogPeriodsBody,
  OAUTH2_CLIENT_ID,
  type OAuth2TokenResponse,
} from '#contract/robot-api/access.ts';
import { CONTROLS, FIRST_ADMIN } from '../control/controls.ts';
import { type SimulatedRobot, startSimulatedRobot } from '../start.ts';
import { type Ask, createClient } from '../testing/client.ts';

let simulated: SimulatedRobot;
let ask: Ask;

/**
 * Has to come first in a test: `ask` and `simulated` are set only here, and the clean-up relies on
 * the latter.
 */
async function start(options = {}) {
  simulated = await startSimulatedRobot({ speed: 1000, ...options });
  ask = createClient(simulated);
  // A new robot has access control switched off and would let requests without a token pass.
  CONTROLS['switch-access-control']?.act(simulated.robot, { isOn: true });
}

afterEach(() => simulated.stop());

function logIn({ username, password }: { username: string; password: string }) {
  const fields = { grant_type: 'password', username, password, client_id: OAUTH2_CLIENT_ID };
  return ask<OAuth2TokenResponse>('POST /auth/oauth2/token', new URLSearchParams(fields));
}

const withToken = ({ access_token }: OAuth2TokenResponse) => ({ authorization: `Bearer ${access_token}` });

test('changes take a login, the right to make them and a note', async () => {
  await start();
  // Reading works without a login, so this has to succeed while the change after it gets a 401.
  await ask('GET /robot/lights');
  await expect(ask('POST /robot/lights', { on: false })).rejects.toThrow(/^401/);

  const admin = withToken(await logIn(FIRST_ADMIN));
  const user = { username: 'otto', fullName: 'Otto', accountType: 'user' };
  // The request has no password, so the robot makes a temporary one and returns it, which is the
  // only way for the test to learn it.
  const { data } = await ask<{ data: { temporaryPassword: string } }>(
    'POST /auth/users',
    { data: user },
    admin,
  );
  const login = withToken(await logIn({ username: 'otto', password: data.temporaryPassword }));
  expect(await ask('GET /auth/users/self', undefined, login)).toMatchObject({
    data: { ...user, resetPassword: true, passwordResetReason: 'temporaryPassword' },
  });
  // `short` has 5 characters. No minimum is set, so the default of 8 applies and is named in the
  // reply.
  await expect(ask('PATCH /auth/users/self', { data: { password: 'short' } }, login)).rejects.toThrow(
    /passwordTooShort.*"requiredLength":8/,
  );
  await ask('PATCH /auth/users/self', { data: { password: 'long enough' } }, login);
  // The login is valid, so the reply is 403 and not 401, and it names the scope that an ordinary
  // user lacks.
  await expect(ask('POST /auth/users', { data: user }, login)).rejects.toThrow(/^403 .*requiredScopes/);

  await ask('PATCH /audit/external/settings', { data: { requireReasonForInteraction: true } }, admin);
  await expect(ask('POST /robot/lights', { on: false }, login)).rejects.toThrow(/^400 .*UserNotesRequired/);
  // The note arrives as `too bright`. The minimum length is still 0, so any note that is not empty
  // will do.
  await ask('POST /robot/lights', { on: false }, { ...login, 'quillmark-user-notes': 'too%20bright' });
  const command = (commandType: string, params: object) =>
    ask('POST /commands', { data: { commandType, params } }, login);
  // Both commands use the same route, but only `home` is refused without a note: what the body
  // asks for decides, too.
  await expect(command('home', {})).rejects.toThrow(/^400 .*UserNotesRequired/);
  await command('setStatusBar', { animation: 'confirm' });
});

test('an auditor controls nothing, but is served what needs no login', async () => {
  await start();
  const { accounts } = simulated.robot.access;
  const auditor = {
    username: 'ida',
    password: 'long enough',
    fullName: 'Ida',
    accountType: 'auditor',
  } as const;
  // Created with a password, so the auditor starts without a temporary one and can log in with it
  // at once.
  accounts.create(auditor);
  const { refresh_token = '', ...first } = await logIn(auditor);
  const login = withToken(first);
  // A POST that an auditor may send: the method alone does not decide what counts as control.
  await ask('POST /labwareOffsets/searches', { data: { filters: [] } }, login);
  await expect(ask('POST /robot/lights', { on: false }, login)).rejects.toThrow(/^403 .*robot:control/);
  const fields = { grant_type: 'refresh_token', refresh_token, client_id: OAUTH2_CLIENT_ID };
  // Carries the auditor's token along, to show that its lack of rights does not get in the way of
  // a refresh.
  await ask('POST /auth/oauth2/token', new URLSearchParams(fields), login);
});

test('too many wrong passwords lock the account', async () => {
  await start();
  // Set in place, because the accounts hold the same settings object.
  simulated.robot.access.authSettings.maxNumberOfLoginAttempts = 2;
  const tryToLogIn = (password: string) => logIn({ ...FIRST_ADMIN, password });
  // With a limit of 2, the first mistake leaves 2 - 1 = 1 attempt and the second leaves 0, which
  // locks the account.
  await expect(tryToLogIn('?')).rejects.toThrow('"quillmark_login_attempts_remaining":1');
  await expect(tryToLogIn('?')).rejects.toThrow('"quillmark_account_locked":true');
  // The right password no longer helps, because the lock is checked before the password.
  await expect(tryToLogIn(FIRST_ADMIN.password)).rejects.toThrow('"quillmark_account_locked":true');
});

test('stricter rules for passwords ask for a new one at the next login', async () => {
  await start();
  const admin = withToken(await logIn(FIRST_ADMIN));
  const rules = { passwordComplexityMinimumLength: 12 };
  expect(await ask('PATCH /auth/settings', { data: rules }, admin)).toMatchObject({
    meta: { requiresLogout: true },
  });
  // The new rules have ended the running logins, so the old token is worth nothing now.
  await expect(ask('GET /auth/users/self', undefined, admin)).rejects.toThrow(/^401/);
  // The old password still opens a login, since it is only compared with the newest one of the
  // account. That it breaks the rules of now shows in the user's data.
  const login = withToken(await logIn(FIRST_ADMIN));
  expect(await ask('GET /auth/users/self', undefined, login)).toMatchObject({
    data: { resetPassword: true },
  });
});

test('a log period can be deleted by whoever has saved it', async () => {
  await start();
  // The log begins with one period. Turning the page ends it and opens a second, which gives the
  // test one of each kind.
  simulated.robot.access.auditLog.turnPage();
  const admin = withToken(await logIn(FIRST_ADMIN));
  const path = '/audit/external/logPeriods';
  const { data: periods } = await ask<LogPeriodsBody>(`GET ${path}`);
  const [ended, current] = periods;
  expect(periods).toMatchObject([{ endedAt: expect.any(String) }, { endedAt: null }]);

  const getKey = async (id: string | undefined) =>
    (await fetch(`${simulated.url}${path}/${id}/download`)).headers.get('quillmark-log-period-deletion-key');
  // The key comes with the download, but not while the period is still going on.
  expect(await getKey(current?.id)).toBeNull();
  await expect(ask(`DELETE ${path}/${ended?.id}?deletionKey=guess`, undefined, admin)).rejects.toThrow(
    /^403/,
  );
  await ask(`DELETE ${path}/${ended?.id}?deletionKey=${await getKey(ended?.id)}`, undefined, admin);
  await expect(ask(`GET ${path}/${ended?.id}`)).rejects.toThrow(/^404/);
});

test('the password on the screen unlocks the certificate that vouches for the secure connection', async () => {
  await start({ secure: true });
  const { data: key } = await ask<{ data: CaCertPassword }>('GET /keys/internal/ca/password');
  const { data: certificates } = await ask<{ data: EncryptedCerts }>('GET /keys/external/ca/encryptedCerts');
  const { cert_data, key_salt, kdf_iterations } = certificates.current.current;

  // The token consists of 1 byte of version, 8 of time, 16 of initialization vector, the encrypted
  // content and 32 of signature. That is why the vector is at 9 to 25 and the content ends 32
  // bytes before the end.
  const token = Buffer.from(cert_data, 'base64url');
  const salt = Buffer.from(key_salt, 'base64url');
  // The first 16 of the 32 derived bytes sign, the other 16 decrypt.
  const secret = pbkdf2Sync(key.password, salt, kdf_iterations, 32, 'sha256');
  const signature = createHmac('sha256', secret.subarray(0, 16)).update(token.subarray(0, -32)).digest();
  expect(token.subarray(-32)).toEqual(signature);
  const decipher = createDecipheriv('aes-128-cbc', secret.subarray(16), token.subarray(9, 25));
  const authority = new X509Certificate(
    Buffer.concat([decipher.update(token.subarray(25, -32)), decipher.final()]),
  );

  // Node does not know the robot's own authority and would break off the connection. The test
  // compares the certificate with the decrypted authority itself.
  const socket = connect({ port: simulated.ports.https!, host: '127.0.0.1', rejectUnauthorized: false });
  await new Promise(resolve => socket.once('secureConnect', resolve));
  const presented = socket.getPeerX509Certificate();
  socket.destroy();
  // This compares the names of issuer and authority; only the check of the signature after it
  // proves that the authority's key was used.
  expect(presented?.checkIssued(authority)).toBe(true);
  expect(presented?.verify(authority.publicKey)).toBe(true);
});
