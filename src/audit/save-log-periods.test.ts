/*
 * Tests the saving of audit logs from the incoming action to the files on disk and the actions
 * sent back. A local HTTP server plays the robot for all tests, and the id of a log period decides
 * how it answers. Each test gets an empty folder, an empty list of answers and a new handler; it
 * awaits the handler's promise and then compares both the answers and what the folder holds.
 */
import { createHash } from 'node:crypto';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { BrowserWindow, dialog } from 'electron';
import { unzipSync } from 'fflate';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import {
  downloadAuditLog,
  downloadAuditLogs,
  logPeriodDownloadCanceled,
  logPeriodDownloadFailed,
  logPeriodDownloadSucceeded,
} from '#contract/actions/audit.ts';
import * as zip from '../fs/zip.ts';
import { registerAudit } from './register.ts';

let robot: Server;
let address: { hostname: string; port: number };
let folder: string;
let answers: Action[];
let handle: ReturnType<typeof registerAudit>;

/**
 * Content-Digest carries the hash as base64 between colons, after the name of the algorithm.
 */
const digestOf = (text: string) => `sha-256=:${createHash('sha256').update(text).digest('base64')}:`;

/** Log period → how the robot sends it. Every answer brings a key, so that only what arrives can make a difference. */
const SENDING: Record<string, RequestListener> = {
  whole: (_, response) => response.setHeader('Content-Digest', digestOf('log')).end('log'),
  // Sends no digest, and still counts as saved: the hash is compared only where the robot gives
  // one.
  other: (_, response) => response.end('other log'),
  // The body is as long as the one the digest belongs to, so nothing but the hash can tell them
  // apart.
  changed: (_, response) => response.setHeader('Content-Digest', digestOf('log')).end('lag'),
  'broken off': (_, response) => {
    // Promises 100 bytes and cuts the connection once two are written, so the client can tell that
    // the rest is missing.
    response.setHeader('Content-Length', 100).write('lo', () => response.destroy());
  },
  // Never ends the response, which leaves the connection open without an error.
  stalled: (_, response) => void response.write('lo'),
  empty: (_, response) => response.end(),
  refused: (_, response) => response.writeHead(500).end('log'),
};

beforeAll(async () => {
  robot = createServer((request, response) => {
    // The id arrives encoded, "broken off" as "broken%20off", and is decoded below to find its
    // entry in SENDING.
    const [, id = ''] = request.url!.match(/^\/audit\/external\/logPeriods\/(.+)\/download$/) ?? [];
    response.setHeader('Quillmark-Log-Period-Deletion-Key', `key to ${id}`);
    SENDING[decodeURI(id)]!(request, response);
  }).listen(0, '127.0.0.1');
  // Port 0 lets the system pick a free port, which can be read only once the server listens.
  await new Promise(listening => robot.once('listening', listening));
  address = { hostname: '127.0.0.1', port: (robot.address() as AddressInfo).port };
});

afterAll(() => {
  // The stalled response is never finished by the server, so close() alone could wait for its
  // connection.
  robot.closeAllConnections();
  robot.close();
});

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'audit-'));
  answers = [];
  handle = registerAudit(action => answers.push(action), new BrowserWindow());
});

afterEach(() => {
  vi.restoreAllMocks();
  rmSync(folder, { recursive: true });
});

/**
 * Hands on the handler's promise, so that awaiting it means the answer has been dispatched.
 * Without a destination the user is asked for a folder.
 */
const save = (logPeriodId: string, destination?: string) =>
  handle(downloadAuditLog({ ...address, logPeriodId, fileName: 'log.zip', destination }));

const saveAll = (ids: string[], destination?: string) => {
  // All periods share one start, so their file names, which are made from it, collide on purpose.
  const startedAt = '2026-01-31T12:00:00Z';
  const logPeriodSummaries = ids.map(id => ({ id, startedAt }));
  return handle(downloadAuditLogs({ ...address, logPeriodSummaries, robotName: 'bench 2', destination }));
};

test('a log period goes into the folder that the user picks, beside what is there', async () => {
  writeFileSync(join(folder, 'log.zip'), 'kept');
  // The dialog is not yet replaced here and yields no folder, hence the first answer below:
  // canceled, not failed.
  await save('whole');
  vi.spyOn(dialog, 'showOpenDialog').mockResolvedValue({ canceled: false, filePaths: [folder] });
  await save('whole');
  expect(answers).toEqual([
    logPeriodDownloadCanceled('whole'),
    logPeriodDownloadSucceeded('whole', 'key to whole'),
  ]);
  expect(readFileSync(join(folder, 'log.zip'), 'utf8')).toBe('kept');
  expect(readFileSync(join(folder, 'log (1).zip'), 'utf8')).toBe('log');
});

test.each([
  ['changed', 'Downloaded file hash does not match expected hash'],
  ['broken off', 'aborted'],
  ['empty', 'Empty download'],
  ['refused', 'Request error: 500 - Internal Server Error'],
])('a log period that arrives %s is not saved', async (id, message) => {
  await save(id, folder);
  expect(answers).toEqual([logPeriodDownloadFailed(id, message)]);
  // The file was begun before the failure in some of these cases, so this also shows that the
  // remains are cleared away.
  expect(readdirSync(folder)).toEqual([]);
});

test('a robot that falls silent in the middle is not waited for', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const saved = save('stalled', folder);
  // Time may jump only after the first bytes are on disk; otherwise the silence would not fall in
  // the middle of the body.
  await vi.waitFor(() => expect(readFileSync(join(folder, 'log.zip'), 'utf8')).toBe('lo'));
  vi.advanceTimersByTime(60_000);
  await saved;
  vi.useRealTimers();
  expect(answers).toEqual([logPeriodDownloadFailed('stalled', 'The robot has stopped sending.')]);
  expect(readdirSync(folder)).toEqual([]);
});

test('several log periods become one archive of those that arrive, also when they began together', async () => {
  await saveAll(['whole', 'refused', 'other'], folder);
  expect(answers).toHaveLength(3);
  expect(answers).toContainEqual(logPeriodDownloadSucceeded('other', 'key to other'));
  const [archive, ...rest] = readdirSync(folder);
  // Characters outside letters, digits, dot, underscore and hyphen become underscores: "bench 2"
  // turns into "bench_2", and 12:00:00.000Z into 12_00_00.000Z.
  expect(archive).toMatch(/^bench_2-audit-logs-\d{4}-\d\d-\d\dT\d\d_\d\d_\d\d\.\d{3}Z\.zip$/);
  expect(rest).toEqual([]);
  // Contents are compared instead of names, since equal names were made unique on saving. Sorting
  // makes the order in the archive irrelevant.
  const files = Object.values(unzipSync(readFileSync(join(folder, archive!))));
  expect(files.map(file => Buffer.from(file).toString()).sort()).toEqual(['log', 'other log']);
});

test('log periods on a drive that is pulled too early do not count as saved', async () => {
  const drive = join(folder, 'drive');
  // The drive does not exist yet. Both periods fail, and no ordinary folder may appear in its
  // place.
  await saveAll(['whole', 'other'], drive);
  expect(readdirSync(folder)).toEqual([]);

  mkdirSync(drive);
  // Both logs have arrived by now. Packing then fails and takes the saved files along, so the
  // check for each file finds nothing and success must not be reported.
  vi.spyOn(zip, 'zipDirectory').mockImplementation(async () => {
    rmSync(drive, { recursive: true });
    throw new Error('EIO');
  });
  await saveAll(['whole', 'other'], drive);
  // Two failures from the missing drive and two from the one pulled during packing.
  expect(answers.map(({ type }) => type)).toEqual(Array(4).fill('audit/logPeriodDownloadFailed'));
});

test('several log periods leave nothing when none arrives, and one alone needs no archive', async () => {
  // With nothing saved, packing is skipped, but the folder made for the downloads must still go.
  await saveAll(['refused', 'empty'], folder);
  expect(readdirSync(folder)).toEqual([]);
  await saveAll(['whole'], folder);
  expect(readdirSync(folder)).toEqual(['logperiod_2026-01-31T12_00_00Z.zip']);
});

test('each of several log periods is answered for when no folder can be had', async () => {
  // The folder is asked for once, yet its refusal is answered for each period.
  await saveAll(['whole', 'other']);
  // A plain file as destination makes saving fail for another reason than a cancel, so the answers
  // are failures; their wording is left open.
  writeFileSync(join(folder, 'file'), '');
  await saveAll(['whole', 'other'], join(folder, 'file'));
  const failed = expect.objectContaining({ type: 'audit/logPeriodDownloadFailed' });
  expect(answers).toEqual([
    logPeriodDownloadCanceled('whole'),
    logPeriodDownloadCanceled('other'),
    failed,
    failed,
  ]);
});
