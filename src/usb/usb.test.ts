/*
 * Sends plug and unplug actions and window requests through the real USB code, down to an HTTP
 * server in the same process. The two meet in a TestSerialLine, whose robot end the server takes
 * for a network connection, so the cable needs neither hardware nor a listening port. Tests swap
 * `robot` to decide how the server behaves. The agent, the request handler and the record of sent
 * actions live on from test to test: the first test must run before any cable was plugged in, and
 * the others begin with plugIn for a fresh line.
 */
import { createServer, type RequestListener } from 'node:http';
import { text } from 'node:stream/consumers';
import { setTimeout as pause } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';
import { BrowserWindow, ipcMain } from 'electron';
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { initialized, usbDeviceAdded, usbDeviceRemoved } from '#contract/actions/system-info.ts';
import type { UsbRequestConfig } from '#contract/usb.ts';
import { fetchAndParse } from '../discovery-client/health.ts';
import { setMainWindow } from '../secondary-windows/main-window.ts';
import type { ipcMain as TestIpcMain, BrowserWindow as TestWindow } from '../testing/electron.ts';
import { TestSerialLine } from '../testing/serial-line.ts';
import { getAgentForHost } from './agent.ts';
import { registerUsb } from './register.ts';

/**
 * Looked up anew at each request, so a test can change the robot's behaviour while the line stays
 * open.
 */
let robot: RequestListener;
/**
 * The line made last, kept so that a test can close the port from below.
 */
let line: TestSerialLine;
const server = createServer((request, response) => robot(request, response));

// Vitest lifts this call above the imports. That works because `line` and `server` are touched
// only when a port is made, long after both exist.
vi.mock('../usb-bridge/serial-port.ts', () => ({
  // The first port has no ids, which parse to NaN and match nothing. The second reports 1B67 in
  // capitals, which must still equal 0x1b67.
  fetchSerialPortList: async () => [
    { path: '/dev/other' },
    { path: '/dev/robot', vendorId: '1B67', productId: '4037' },
  ],
  createSerialPort: () => {
    line = new TestSerialLine(robotEnd => server.emit('connection', robotEnd));
    return line;
  },
}));

const device = { vendorId: 0x1b67, productId: 0x4037, identifier: 'a' };
const mainWindow = new BrowserWindow();
setMainWindow(mainWindow);
const handle = registerUsb(() => undefined);

const request = (url: string, config: Partial<UsbRequestConfig> = {}) =>
  (ipcMain as unknown as typeof TestIpcMain).request('usb:request', {
    method: 'GET',
    baseURL: 'http://quillmark-usb:31950',
    url,
    ...config,
  });
/**
 * The start and stop of USB requests are announced to the main window, not through the dispatch
 * given to registerUsb, so they are read from what that window was sent.
 */
const sentActions = () =>
  (mainWindow as unknown as TestWindow).sent.map(([, action]) => (action as Action).type);

/**
 * Removal drops the agent of an earlier test; otherwise a line that still works would keep a new
 * one from being made. Removal also announces a stop at once, so the count is taken after it and
 * only the start can raise it. By then the request handler is in place.
 */
async function plugIn(): Promise<void> {
  handle(usbDeviceRemoved(device));
  const startsBefore = sentActions().length;
  handle(usbDeviceAdded(device));
  await vi.waitFor(() => expect(sentActions().length).toBeGreaterThan(startsBefore));
}

// The quotes make the path a JSON string, which the client parses back to the bare path.
beforeEach(() => {
  robot = (request, response) => response.end(`"${request.url}"`);
});

test('the robot on the cable is there while its device is', async () => {
  // No handler exists until a line has opened for the first time, so the call itself fails.
  await expect(request('/health')).rejects.toThrow();
  // A wrong product id opens nothing at once, but it does start the polling, whose first round
  // comes only after ten seconds.
  handle(initialized([{ ...device, productId: 1 }], []));
  expect(sentActions()).toEqual([]);
  handle(initialized([device], []));
  await vi.waitFor(() => expect(sentActions()).toEqual(['shell:USB_HTTP_REQUESTS_START']));
  const ok = { error: null, status: 200, statusText: 'OK' };
  expect(await request('/health')).toEqual({ ...ok, data: '/health' });

  handle(usbDeviceRemoved(device));
  expect(sentActions()).toEqual(['shell:USB_HTTP_REQUESTS_START', 'shell:USB_HTTP_REQUESTS_STOP']);
  expect(await request('/health')).toEqual({ status: 400, statusText: 'USB robot disconnected' });
  // The name of the cable is nobody's name on the network.
  const options = { timeout: 1000, headers: {}, agent: getAgentForHost('quillmark-usb')! };
  expect(await fetchAndParse('http://quillmark-usb:31950/health', options)).toEqual({
    ok: false,
    status: -1,
    body: 'Request failed, reason: Underlying USB port is closed',
  });
  await plugIn();
  expect(await request('/again')).toEqual({ ...ok, data: '/again' });
  // HEAD has no entry in LONGEST_SILENCE, so this also takes the way of requests without a limit.
  expect(await request('/head', { method: 'HEAD' })).toEqual({ ...ok, data: '' });
  // Each of these settings would lead the client away from the cable if sendForWindow passed it
  // on.
  const elsewhere = { baseURL: 'https://127.0.0.1:1', adapter: 'fetch', socketPath: '/none' };
  expect(await request('/cable', elsewhere)).toEqual({ ...ok, data: '/cable' });
  // Robots name some of their paths themselves.
  expect(await request('https://127.0.0.1:1/a')).toEqual({ ...ok, data: '/https://127.0.0.1:1/a' });
});

test('an endless answer is not read on, and the cable is free again', async () => {
  await plugIn();
  // Packs down to a few kilobytes, so the limit has to count the unpacked bytes to stop this
  // answer.
  const packed = gzipSync('x'.repeat(5_000_000));
  robot = ({ url }, response) => {
    if (url === '/long') response.setHeader('Content-Encoding', 'gzip').end(packed);
    else response.end('"short"');
  };
  expect(await request('/long')).toMatchObject({
    error: { isAxiosError: true, code: 'ERR_ANSWER_TOO_LONG' },
  });
  expect(await request('/short')).toHaveProperty('data', 'short');
  expect(await request('/long', { isDocument: true })).toHaveProperty('data.length', 5_000_000);
});

test('requests and answers of every kind cross the cable whole', async () => {
  await plugIn();
  robot = async (request, response) => {
    const body = await text(request);
    // 0xff can't occur in UTF-8, so reading the answer as text anywhere on the way would spoil it.
    if (request.url === '/logs?page=2') response.end(Buffer.from([0, 0x7f, 0xff]));
    if (request.url === '/token') response.writeHead(401).end('{"error":"invalid_grant"}');
    if (request.url === '/protocols') response.end(JSON.stringify(body));
  };
  // The three requests are started together and have to take turns on the one line.
  const logs = request('/logs', { params: { page: 2 }, responseType: 'blob' });
  const token = request('/token', { method: 'POST', data: { password: 'secret' } });
  const bytes = new TextEncoder().encode('x'.repeat(1_000_000));
  const upload = request('/protocols', {
    method: 'POST',
    headers: { 'Content-Type': 'multipart/form-data' },
    data: {
      proxiedFormData: [
        { type: 'file', name: 'files', value: bytes, filename: 'protocol.py' },
        { type: 'string', name: 'kind', value: 'standard' },
      ],
    },
  });

  expect(await logs).toMatchObject({ error: null, data: [0, 0x7f, 0xff] });
  const refusal = (await token) as { error: object };
  expect(refusal.error).toMatchObject({
    isAxiosError: true,
    status: 401,
    response: { status: 401, data: { error: 'invalid_grant' } },
  });
  // The password was in the request, which cloneError leaves out of the error.
  expect(JSON.stringify(refusal)).not.toContain('secret');
  const { data: form } = (await upload) as { data: string };
  // Shortens the million bytes and the line ends so that the pattern can show both parts of the
  // form.
  expect(form.replace(/x{1000000}/, '(bytes)').replace(/\r\n/g, '\n')).toMatch(
    /name="files"; filename="protocol.py"\n.*\n\n\(bytes\)\n.*name="kind"\n\nstandard\n/s,
  );
});

test('an exchange that goes wrong leaves nothing behind for the next one', async () => {
  await plugIn();
  robot = async (request, response) => {
    if (request.url === '/slow') await pause(100);
    response.end(`"${request.url}"`);
  };
  // The answer comes after the patience has ended.
  expect(await request('/slow', { timeout: 30 })).toHaveProperty('error.message', 'timeout of 30ms exceeded');
  // Had the late answer to /slow stayed on the line, this request would receive it as its own.
  expect(await request('/1')).toHaveProperty('data', '/1');
  // Waiting for the line is no silence of the robot.
  const long = request('/slow');
  // /health waits up to 100 ms behind /slow, twice its own limit, and must still succeed.
  const options = { timeout: 50, headers: {}, agent: getAgentForHost('quillmark-usb')! };
  expect(await fetchAndParse('http://quillmark-usb:31950/health', options)).toHaveProperty('ok', true);
  await long;

  // Given up in the middle of an upload that the robot doesn't take in.
  robot = (request, response) => {
    if (request.url !== '/upload') response.end(`"${request.url}"`);
  };
  const file = { type: 'file', name: 'files', value: new Uint8Array(100_000), filename: 'protocol.py' };
  // Two megabytes, of which the robot reads nothing, so the upload stalls halfway. Waiting for an
  // answer is pointless then: the robot would take the next request for the rest of this body, so
  // the line is reset.
  const data = { proxiedFormData: Array(20).fill(file) };
  const upload = request('/upload', { method: 'POST', data, timeout: 50 });
  expect(await upload).toHaveProperty('error.message', 'timeout of 50ms exceeded');
  expect(await request('/2')).toHaveProperty('data', '/2');

  robot = () => line.close();
  const messages = (await Promise.all([request('/a'), request('/b'), request('/c')])).map(
    answer => (answer as { error: Error }).error.message,
  );
  const closed = 'Underlying USB port is closed';
  // Only /a had the line when the port closed; the other two were still waiting for it.
  expect(messages).toEqual(['Underlying serial port closed', closed, closed]);
  robot = (_request, response) => response.setHeader('Connection', 'close').end('"last"');
  await plugIn();
  expect(await request('/3')).toHaveProperty('data', 'last');
});

test('a lost answer holds up the others only for a while, and a press that waits too long is never sent', async () => {
  await plugIn();
  // setInterval stays real, as it drives the faked clock below: a second passes every 5 ms.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const received: (string | undefined)[] = [];
  robot = ({ url }, response) => {
    received.push(url);
    if (url !== '/lost') response.end('"done"');
  };
  const lost = request('/lost');
  // With `expires` the 5 seconds include the wait for the line, which /lost holds for its 10
  // seconds of allowed silence, so /resume fails unsent. The time of /stop begins only when it
  // gets the line, so it outlasts the same wait.
  const resume = request('/resume', { method: 'POST', timeout: 5000, expires: true });
  const stop = request('/stop', { method: 'POST', timeout: 5000 });
  const read = request('/read');
  await vi.waitFor(() => expect(received).toEqual(['/lost']));
  const time = setInterval(() => void vi.advanceTimersByTime(1000), 5);
  onTestFinished(() => clearInterval(time));
  expect(await resume).toHaveProperty('error.code', 'ECONNABORTED');
  expect(await lost).toHaveProperty('error.code', 'ECONNABORTED');
  expect([await stop, await read]).toMatchObject([{ data: 'done' }, { data: 'done' }]);
  expect(received).toEqual(['/lost', '/stop', '/read']);

  // A command may take minutes, but holds up nobody who wants to stop the robot.
  const commands = [1, 2].map(() => request('/lost', { method: 'POST' }));
  // Both commands may come first, and each gives way 3 seconds after it is hurried. Together that
  // can exceed the 5 seconds of /stop, which don't run while it waits.
  const urgent = request('/stop', { method: 'POST', timeout: 5000, isUrgent: true });
  expect(await urgent).toHaveProperty('data', 'done');
  expect(await Promise.all(commands)).toMatchObject([1, 2].map(() => ({ error: { isAxiosError: true } })));

  // Those that waited behind the urgent one have their time again.
  robot = async ({ url }, response) => {
    if (url === '/home') await pause(50);
    response.end('"done"');
  };
  // /home may get the line while /stop still counts as urgent and so be hurried; when that timer
  // ends, no urgent request is left and /home goes on.
  const press = request('/stop', { method: 'POST', timeout: 5000, isUrgent: true });
  const home = request('/home', { method: 'POST' });
  expect([await press, await home]).toMatchObject([{ data: 'done' }, { data: 'done' }]);
});
