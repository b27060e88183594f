import { existsSync, mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { app } from 'electron';
import { strToU8, zipSync } from 'fflate';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import type { BridgeAction } from '#contract/actions/all.ts';
import { robotUpdateReadSystemFile, robotUpdateReadUserFile } from '#contract/actions/robot-update.ts';
import { REQUESTS } from '#contract/channels.ts';
import { ipcMain } from '../testing/electron.ts';
import { registerRobotUpdate } from './register.ts';

const SYSTEM = Buffer.from(
  zipSync(
    {
      'system.img': new Uint8Array(100_000),
      'VERSION.json': strToU8('{"quillmark_api_version":"9.1.0"}'),
    },
    { level: 0 },
  ),
);
const cache = join(app.getPath('userData'), 'robot-update-cache/zevo');
const systemFile = join(cache, '9.1.0/system.zip');

let server: Server;
let url: string;
let answers: Record<string, RequestListener>;

beforeAll(async () => {
  server = createServer((request, response) => {
    const answer = answers[`${request.method} ${request.url}`];
    if (answer) answer(request, response);
    else response.writeHead(404).end();
  }).listen(0, '127.0.0.1');
  await new Promise(listening => server.once('listening', listening));
  url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  vi.stubEnv('QUILLMARK_RELEASE_SERVER', url);
});

afterAll(() => {
  server.closeAllConnections();
  server.close();
});

/** The main process anew. Its answers are named by their types without the area. */
function start() {
  const sent: Action[] = [];
  const handle = registerRobotUpdate(action => sent.push(action));
  return async (action: BridgeAction) => {
    sent.length = 0;
    await handle(action);
    return sent.map(({ type, payload }) => [type.replace('robotUpdate:', ''), payload]);
  };
}

test('a release counts only once all of it is there, and then also without the server', async () => {
  const release = { system: `${url}/files/system.zip`, releaseNotes: `${url}/files/notes.md` };
  const sendSystem: Record<string, RequestListener> = {
    'breaks off': (_, response) => {
      response.setHeader('Content-Length', SYSTEM.length);
      response.write(SYSTEM.subarray(0, 50_000), () => response.destroy());
    },
    'is a log-in page': (_, response) => response.end('<p>Welcome to our hotel'),
    'is whole': (_, response) => response.end(SYSTEM),
  };
  answers = {
    'GET /robots/zevo/releases.json': (_, response) =>
      response.end(JSON.stringify({ productionV2: { '9.1.0': release } })),
    'GET /files/notes.md': (_, response) => response.end('# New'),
  };
  mkdirSync(join(cache, '9.0.0'), { recursive: true });
  mkdirSync(join(cache, 'download-broken'));

  const ask = start();
  for (const [name, send] of Object.entries(sendSystem)) {
    answers['GET /files/system.zip'] = send;
    const outcome = (await ask(robotUpdateReadSystemFile('zevo'))).at(-1)!;
    const isWhole = name === 'is whole';
    expect(outcome[0], name).toBe(isWhole ? 'DOWNLOAD_DONE' : 'DOWNLOAD_ERROR');
    expect(existsSync(systemFile), name).toBe(isWhole);
    expect(readdirSync(cache).sort(), name).toEqual(['9.1.0', 'releases.json']);
  }
  const info = { systemFile, version: '9.1.0', isManualFile: false };
  expect(await ask(robotUpdateReadSystemFile('zevo'))).toEqual([['FILE_INFO', info]]);

  answers = {};
  const askLater = start();
  expect((await askLater(robotUpdateReadSystemFile('zevo'))).at(-1)).toEqual(['DOWNLOAD_DONE', 'zevo']);
  expect(await askLater(robotUpdateReadSystemFile('zevo'))).toEqual([['FILE_INFO', info]]);
  writeFileSync(systemFile, 'damaged');
  expect((await askLater(robotUpdateReadSystemFile('zevo'))).at(-1)![0]).toBe('DOWNLOAD_ERROR');
  expect(existsSync(systemFile)).toBe(false);
});

test('a file that the user picks must be a system file', async () => {
  const file = join(app.getPath('userData'), 'picked.zip');
  writeFileSync(file, zipSync({ 'notes.txt': strToU8('none') }));
  expect(await start()(robotUpdateReadUserFile(file))).toEqual([
    ['UNEXPECTED_ERROR', { message: 'VERSION.json not in archive' }],
  ]);
});

test('a file is sent as the robot wants it, with the login and the note', async () => {
  start();
  const systemFile = join(app.getPath('userData'), 'small.zip');
  writeFileSync(systemFile, 'new system');
  const payload = {
    ip: '127.0.0.1',
    port: Number(new URL(url).port),
    name: 'otto',
    path: '/session/file',
    systemFile,
  };
  const received: unknown[] = [];
  answers = {
    'POST /session/file': async (request, response) => {
      const body = Buffer.concat(await request.toArray()).toString();
      const { authorization, 'quillmark-user-notes': note } = request.headers;
      received.push([body.match(/ name="(.*?)"/)?.[1], body.includes('new system'), authorization, note]);
      response.end();
    },
    'POST /moved/file': (_, response) => response.writeHead(303, { Location: '/health' }).end(),
    'GET /health': ({ headers }, response) => {
      received.push(headers['quillmark-user-notes']);
      response.end();
    },
  };
  const upload = (more: object) => ipcMain.request(REQUESTS.uploadRobotUpdate, { ...payload, ...more });
  await upload({ robotModel: 'RU-3 Voziredu', token: 'abc', userNotes: 'für später' });
  await upload({ robotModel: null, token: null, userNotes: '' });
  await expect(upload({ path: '/moved/file', userNotes: 'note' })).rejects.toThrow('303 - See Other');
  expect(received).toEqual([
    ['system-update.zip', true, 'Bearer abc', 'f%C3%BCr%20sp%C3%A4ter'],
    ['qm2-system.zip', true, undefined, undefined],
  ]);
  answers = {};
  const failure = 'Error uploading update to robot: ';
  await expect(upload({})).rejects.toThrow(`${failure}Request error: 404 - Not Found`);
  await expect(upload({ systemFile: '/none' })).rejects.toThrow(`${failure}ENOENT`);
});
