/*
 * Runs the download handlers against a real HTTP server on the loopback address and then looks at
 * what landed on the disk. The server and the handlers are set up once for all tests, while each
 * test gets a fresh temporary folder and an empty list of held answers. Requests enter through
 * `ask`, as a window would send them, and the path that is asked for decides how the server
 * behaves. Archives are read back with another library than the one that writes them.
 */
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { BrowserWindow, dialog, ipcMain } from 'electron';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { type Entry, fromBuffer, type ZipFile } from 'yauzl';
import { REQUESTS } from '#contract/channels.ts';
import type { ipcMain as testedIpcMain } from '../testing/electron.ts';
import { registerDownloadHandlers } from './downloads.ts';
import { resolveUniqueFilePath } from './file-names.ts';
import { zipDirectory } from './zip.ts';

let folder = '';
let robot: Server;
let address: { hostname: string; port: number };
/**
 * One function for each held request, so its length also tells how many slow requests have reached
 * the server.
 */
let releaseSlowAnswers: Array<() => void> = [];

const ask = (channel: string, payload: object) =>
  (ipcMain as unknown as typeof testedIpcMain).request(channel, payload);

beforeAll(async () => {
  robot = createServer((request, response) => {
    if (request.url === '/nothing') response.writeHead(204).end();
    else if (request.url?.startsWith('/slow')) {
      // The status is chosen here because "/slow-bad" starts with "/slow" too. Nothing is sent,
      // not even headers, until a test calls the function.
      releaseSlowAnswers.push(() => response.writeHead(request.url === '/slow-bad' ? 500 : 200).end('slow'));
    } else if (request.url === '/missing') response.writeHead(404).end();
    else if (request.url === '/empty') response.end();
    else if (request.url === '/short') {
      // Promises 100 bytes, sends three and cuts the connection, so that the client meets a broken
      // answer and not a short file.
      response.setHeader('Content-Length', 100).write('sho', () => response.destroy());
    } else response.end(`contents of ${request.url}`);
  }).listen(0, '127.0.0.1');
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise(listening => robot.once('listening', listening));
  address = { hostname: '127.0.0.1', port: (robot.address() as AddressInfo).port };
  registerDownloadHandlers(new BrowserWindow());
});

afterAll(() => {
  robot.close();
});

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'downloads-'));
  releaseSlowAnswers = [];
});

afterEach(() => rmSync(folder, { recursive: true }));

async function entriesOf(path: string): Promise<Array<[name: string, text: string]>> {
  const archive = await promisify<Buffer, object, ZipFile>(fromBuffer)(readFileSync(path), {});
  // All entries are gathered before any is opened, and `Promise.all` keeps their order, so callers
  // can compare the order inside the archive.
  const entries: Entry[] = [];
  archive.on('entry', entry => entries.push(entry));
  await new Promise(end => archive.on('end', end));
  // `promisify` calls the function without its object, hence the `bind`.
  const openEntry = promisify<Entry, NodeJS.ReadableStream>(archive.openReadStream.bind(archive));
  return Promise.all(
    entries.map(async entry => {
      const chunks: Buffer[] = [];
      for await (const chunk of await openEntry(entry)) chunks.push(chunk as Buffer);
      return [entry.fileName, Buffer.concat(chunks).toString()] as [string, string];
    }),
  );
}

test('the files of a robot that can be had go into one archive', async () => {
  writeFileSync(join(folder, 'robot_logs.zip'), 'kept');
  // "/nothing" answers 204 and is refused, whereas "/empty" answers 200 without a byte: it is kept
  // and also listed in `emptyPaths`. The last entry is fetched with its query, but its name loses
  // each ".." and becomes "run/a.log".
  const paths = [
    '/missing',
    '/short',
    '/empty',
    '/logs/a.log',
    '/nothing',
    { path: '/runs/1/a.log?x=1', name: '../../run/a.log' },
  ];
  const request = { ...address, destination: folder, name: 'robot_logs.zip', paths };
  expect(await ask(REQUESTS.saveLogs, request)).toEqual({
    directory: folder,
    succeededPaths: ['/empty', '/logs/a.log', '/runs/1/a.log?x=1'],
    emptyPaths: ['/empty'],
  });
  expect(readFileSync(join(folder, 'robot_logs.zip'), 'utf8')).toBe('kept');
  expect(await entriesOf(join(folder, 'robot_logs (1).zip'))).toEqual([
    ['empty', ''],
    ['a.log', 'contents of /logs/a.log'],
    ['run/a.log', 'contents of /runs/1/a.log?x=1'],
  ]);

  await expect(ask(REQUESTS.saveLogs, { ...request, paths: ['/missing'] })).rejects.toThrow(
    'Failed to download any of the requested files.',
  );
  // An empty list is no failure: the error needs at least one requested path, so this writes an
  // archive without entries.
  await ask(REQUESTS.saveLogs, { ...request, name: 'empty.zip', paths: [] });
  expect(await entriesOf(join(folder, 'empty.zip'))).toEqual([]);
});

test('two saves of one name at once both keep their own file', async () => {
  const save = (source: string) =>
    ask(REQUESTS.saveFileFromUrl, { ...address, destination: folder, name: 'run.zip', source });
  const saves = Promise.allSettled([save('/slow-bad'), save('/slow')]);
  // Both saves must have chosen their paths before either ends. Neither has received anything to
  // write yet, so only the set of paths in use keeps them apart, and the failure of one can't take
  // the file of the other.
  await vi.waitFor(() => expect(releaseSlowAnswers).toHaveLength(2));
  for (const release of releaseSlowAnswers) release();
  expect((await saves).map(({ status }) => status)).toEqual(['rejected', 'fulfilled']);
  const saved = readdirSync(folder);
  expect(saved).toHaveLength(1);
  expect(readFileSync(join(folder, saved[0]!), 'utf8')).toBe('slow');
});

test('a robot that never answers is not waited for without end', async () => {
  // Only timeouts are faked; the exchange with the server goes on for real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const request = { ...address, destination: folder, name: 'run.zip', source: '/slow' };
  // The expectation is attached before the clock moves, so that the rejection finds a listener.
  const saved = expect(ask(REQUESTS.saveFileFromUrl, request)).rejects.toThrow('stopped sending');
  await vi.waitFor(() => expect(releaseSlowAnswers).toHaveLength(1));
  // No headers have arrived, so the limit for preparation applies, 600,000 ms, and not the 60,000
  // ms of silence allowed after a response.
  vi.advanceTimersByTime(600_000);
  await saved;
  vi.useRealTimers();
  expect(readdirSync(folder)).toEqual([]);
});

test('a name from outside stays in the chosen folder', async () => {
  const inside = join(folder, 'chosen');
  mkdirSync(join(inside, 'taken'), { recursive: true });
  // "taken" is a directory, which occupies a name as a file does. The long name has 1 + 600 + 4 =
  // 605 bytes. With four kept for ".zip", 236 of the 240 remain: "a", 78 letters of three bytes,
  // and one stray byte, which is dropped.
  const cases = {
    '../escaped.json': 'escaped.json',
    '..\\..\\escaped.json': 'escaped.json',
    '/etc/hosts': 'hosts',
    '..': 'download',
    '': 'download',
    taken: 'taken (1)',
    'archive.tar.gz': 'archive.tar.gz',
    '.profile': '.profile',
    [`a${'蛋'.repeat(200)}.zip`]: `a${'蛋'.repeat(78)}.zip`,
  };
  // Nothing is written here and each path is given back at once, so two cases can both yield
  // "escaped.json" without a number.
  for (const [name, fileName] of Object.entries(cases)) {
    expect(await resolveUniqueFilePath(inside, name)).toBe(join(inside, fileName));
  }
  for (let number = 0; number < 3; number++) {
    // The bytes 123 and 125 spell "{}". Only the last extension is split off, so the number goes
    // between "a.b" and ".json".
    const request = { destination: inside, name: '../a.b.json', buffer: [123, 125] };
    expect(await ask(REQUESTS.saveFileFromBuffer, request)).toBe(inside);
  }
  expect(readdirSync(inside).sort()).toEqual(['a.b (1).json', 'a.b (2).json', 'a.b.json', 'taken']);
  expect(readFileSync(join(inside, 'a.b.json'), 'utf8')).toBe('{}');
});

test('without a folder the user is asked, and may cancel', async () => {
  const request = { ...address, name: 'run.json', source: '/runs/1' };
  // No destination is given, so the dialog decides. Until it is replaced below it yields no
  // folder, which counts as canceled.
  await expect(ask(REQUESTS.saveFileFromUrl, request)).rejects.toMatchObject({
    name: 'FileSaveCanceledError',
    message: 'File save canceled',
  });
  vi.spyOn(dialog, 'showOpenDialog').mockResolvedValue({ canceled: false, filePaths: [folder] });
  await ask(REQUESTS.saveFileFromUrl, request);
  expect(readFileSync(join(folder, 'run.json'), 'utf8')).toBe('contents of /runs/1');
  // A download counts as empty when no progress was reported, so both answers end in the same
  // error and leave no file.
  for (const source of ['/nothing', '/empty']) {
    const save = ask(REQUESTS.saveFileFromUrl, { ...request, name: 'none', source });
    await expect(save).rejects.toThrow('Empty download');
  }
  expect(existsSync(join(folder, 'none'))).toBe(false);
});

test('a folder is packed with its subfolders', async () => {
  const source = join(folder, 'source');
  mkdirSync(join(source, 'deep/empty'), { recursive: true });
  writeFileSync(join(source, 'deep/a.txt'), 'a');
  writeFileSync(join(source, 'b.txt'), 'b');
  await zipDirectory(source, join(folder, 'out.zip'));
  // Sorted, as the order in which a directory is read is not fixed. Directories have entries of
  // their own, ending in a slash, which is how the empty one survives.
  expect((await entriesOf(join(folder, 'out.zip'))).sort()).toEqual([
    ['b.txt', 'b'],
    ['deep/', ''],
    ['deep/a.txt', 'a'],
    ['deep/empty/', ''],
  ]);
  await expect(zipDirectory(source, join(folder, 'no/such/out.zip'))).rejects.toThrow('ENOENT');
});
