/*
 * Tests how a robot's certificate is unlocked, stored, loaded at the start and then used to judge
 * servers. Two authorities are made once for all tests: one gets installed, the other stays
 * unknown. The tests move a faked Date to reach the limits of time, and go through the same IPC
 * requests and Electron event as the application. Certificates live both in a map and in a folder,
 * so both are emptied after each test.
 */
import { X509Certificate } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:https';
import type { AddressInfo } from 'node:net';
import { basename, join } from 'node:path';
import { app, ipcMain } from 'electron';
import { afterEach, beforeAll, expect, test, vi } from 'vitest';
import { REQUESTS } from '#contract/channels.ts';
import {
  type Authority,
  createAuthority,
  encryptCertificate,
} from '#simulators/robot/access/certificates.ts';
import { fetch } from '../http/requests.ts';
import type { ipcMain as testedIpcMain } from '../testing/electron.ts';
import { decryptFromQMDetails } from './decryption.ts';
import { createRobotHttpsAgent } from './https-agent.ts';
import { registerCertIPC } from './register.ts';
import { getCertDir, getCertificateFilename, knownCertificates, loadCertificatesFromDisk } from './store.ts';

const DAY_S = 24 * 3600;
const YEAR_S = 365 * DAY_S;

let robot: Authority;
let stranger: Authority;

beforeAll(async () => {
  [robot, stranger] = await Promise.all([createAuthority('robot'), createAuthority('stranger')]);
});

// The real clock comes back first, and a certificate left in either place would make later tests
// trust what they never installed.
afterEach(() => {
  vi.useRealTimers();
  knownCertificates.clear();
  rmSync(getCertDir(), { recursive: true, force: true });
});

const ask = (channel: string, payload: object) =>
  (ipcMain as unknown as typeof testedIpcMain).request(channel, payload);

const bytesOf = ({ certificate }: Authority) => Buffer.from(certificate.rawData);

/**
 * Moves on from the present faked time, so several calls add up.
 */
function travel(seconds: number): void {
  vi.setSystemTime(Date.now() + seconds * 1000);
}

// The number is the token's age in seconds when it is opened; a negative one means the robot's
// clock is ahead. An age of 3600 lies between 60 and ten years and is refused; -43,200 is within
// the day allowed ahead, while -172,800 is not. Fifty years either way, 1,576,800,000 seconds,
// lies beyond the ten-year bounds and passes as a clock that was never set.
test.each([
  ['made at this moment', 0, true],
  ['recorded an hour ago', 3600, false],
  ['of a clock that is some hours ahead', -DAY_S / 2, true],
  ['of a clock that is two days ahead', -2 * DAY_S, false],
  ['of a clock that was never set', 50 * YEAR_S, true],
  ['of a clock that is fifty years ahead', -50 * YEAR_S, true],
])('a locked certificate %s', async (_, age, isAccepted) => {
  // Only Date is faked, and it stands still, so the time spent on deriving the key adds nothing to
  // the age.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.UTC(2030, 0) });
  const { cert_data, key_salt, kdf_iterations } = encryptCertificate(robot.certificate, 'key');
  travel(age);
  const decrypted = decryptFromQMDetails('key', key_salt, kdf_iterations, cert_data);
  if (isAccepted) expect(await decrypted).toEqual(bytesOf(robot));
  else await expect(decrypted).rejects.toThrow('Incorrect password');
});

test('a locked certificate opens with nothing but its own key, and only whole', async () => {
  const { cert_data, key_salt, kdf_iterations } = encryptCertificate(robot.certificate, 'key');
  const token = Buffer.from(cert_data, 'base64url');
  // Copies the token with one byte replaced. Position 0 holds the version, and position 100 lies
  // in the encrypted content, which begins at 25.
  const withByte = (position: number, value: number) =>
    Buffer.from(token.map((byte, index) => (index === position ? value : byte))).toString('base64url');
  // Each row spoils one thing. One iteration more derives another key; 2 ** 31 - 1 exceeds the
  // limit of 5,000,000 and must be refused before any deriving, or the test would hang for long.
  // Twenty characters are 15 bytes: enough for version and time, but too short for a signature of
  // 32.
  const attempts: Array<Parameters<typeof decryptFromQMDetails>> = [
    ['Key', key_salt, kdf_iterations, cert_data],
    ['key', Buffer.alloc(16).toString('base64url'), kdf_iterations, cert_data],
    ['key', key_salt, kdf_iterations + 1, cert_data],
    ['key', key_salt, 0, cert_data],
    ['key', key_salt, 2 ** 31 - 1, cert_data],
    ['key', key_salt, kdf_iterations, withByte(0, 0x81)],
    ['key', key_salt, kdf_iterations, withByte(100, token[100]! ^ 1)],
    ['key', key_salt, kdf_iterations, cert_data.slice(0, 20)],
    ['key', key_salt, kdf_iterations, ''],
  ];
  for (const attempt of attempts) {
    // The pattern is anchored at both ends: every fault must give the same message, without a hint
    // at the real cause.
    await expect(decryptFromQMDetails(...attempt)).rejects.toThrow(/^Incorrect password$/);
  }
});

/**
 * Uses the store's own naming, so that files written by the test are named like installed ones.
 */
const fileOf = (authority: Authority) =>
  join(getCertDir(), getCertificateFilename(new X509Certificate(bytesOf(authority))));

test('the start keeps stored certificates, but no broken and no expired ones', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  // Made eleven years back, the certificate has run out once the real clock returns.
  travel(-11 * YEAR_S);
  const expired = await createAuthority('expired');
  vi.useRealTimers();
  // A folder whose name ends like a certificate's must neither stop the loading nor be removed.
  // Making it also makes the certificate folder around it.
  mkdirSync(join(getCertDir(), 'folder.cer'), { recursive: true });
  for (const authority of [expired, robot]) writeFileSync(fileOf(authority), bytesOf(authority));
  writeFileSync(join(getCertDir(), 'broken.cer'), 'no certificate');
  writeFileSync(join(getCertDir(), 'notes.txt'), '');

  await loadCertificatesFromDisk();
  // The broken and the expired file are deleted; what is not a certificate file stays.
  expect(readdirSync(getCertDir()).sort()).toEqual([basename(fileOf(robot)), 'folder.cer', 'notes.txt']);
  expect([...knownCertificates.values()].map(({ raw }) => raw)).toEqual([bytesOf(robot)]);
});

/** Whether a window may go on to a server that shows this certificate. */
function isTrusted(data: string, url = 'https://10.0.0.7:32313/health'): boolean {
  // Plays Electron's certificate-error event. The page may load only if the listener both prevents
  // the default, which is to refuse, and answers true; one without the other counts as no.
  const event = { preventDefault: vi.fn() };
  const answer = vi.fn();
  app.emit('certificate-error', event, null, url, 'net::ERR_CERT_AUTHORITY_INVALID', { data }, answer);
  return event.preventDefault.mock.calls.length > 0 && answer.mock.calls[0]?.[0] === true;
}

/** Asks a server with this certificate as the main process does. */
async function read(certified: { key: string; cert: string }): Promise<string> {
  // A real TLS handshake, as the main process checks certificates through its agent and not
  // through the event above. The agent is made for each call, so it can take in what was installed
  // since the last one.
  const server = createServer(certified, (_request, response) => response.end('healthy'));
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  const { port } = server.address() as AddressInfo;
  return fetch(`https://127.0.0.1:${port}`, { agent: createRobotHttpsAgent() })
    .then(response => response.text())
    .finally(() => server.close());
}

test('a robot is trusted when its authority is installed, as long as both certificates are valid', async () => {
  await registerCertIPC();
  // Both are certified with the same argument, so the authority behind them is what tells them
  // apart.
  const [own, foreign] = await Promise.all([robot.certifyServer('own'), stranger.certifyServer('own')]);
  expect(isTrusted(own.cert)).toBe(false);
  await expect(read(own)).rejects.toThrow('unable to verify');

  await expect(ask(REQUESTS.installPlaintextCertificate, { certificateData: 'bm9uZQ' })).rejects.toThrow();
  const locked = encryptCertificate(robot.certificate, 'key');
  const request = {
    certificateData: locked.cert_data,
    password: 'key',
    salt: locked.key_salt,
    iterations: locked.kdf_iterations,
  };
  // What is stored must be the unlocked certificate, byte for byte.
  expect(await ask(REQUESTS.installEncryptedCertificate, request)).toBe(true);
  expect(readFileSync(fileOf(robot))).toEqual(bytesOf(robot));

  expect(isTrusted(own.cert)).toBe(true);
  // Another port of the same address makes no difference, but a public site does not gain trust
  // through a robot's authority.
  expect(isTrusted(own.cert, 'https://10.0.0.7:8080/health')).toBe(true);
  expect(isTrusted(own.cert, 'https://example.com/')).toBe(false);
  expect(isTrusted(foreign.cert)).toBe(false);
  expect(isTrusted('nonsense')).toBe(false);
  expect(await read(own)).toBe('healthy');
  await expect(read(foreign)).rejects.toThrow('unable to verify');

  // From here on only the event is tried: the TLS layer checks validity by the system's clock,
  // which a faked Date does not move.
  vi.useFakeTimers({ toFake: ['Date'] });
  travel(-2 * DAY_S);
  expect(isTrusted(own.cert)).toBe(false);
  // Counted from two days ago, this ends 728 days from now. The first jump lands before the
  // certificates become valid, this one after the validity has run out.
  travel(2 * YEAR_S);
  expect(isTrusted(own.cert)).toBe(false);
});
