// @vitest-environment node
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { setTimeout as pause } from 'node:timers/promises';
import { gzipSync } from 'node:zlib';
import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { usbRequestor } from '../bridge/robot-requestors.ts';
import { getOAuth2Token } from './access.ts';
import { getAllDataFiles } from './data-files.ts';
import { getLights } from './hardware.ts';
import type { HostConfig, RequestDescription } from './host.ts';
import { GET, mergeHosts, POST } from './host.ts';
import { getWifiList } from './networking.ts';
import { refuseAfterSilence, sendToPresentRobot } from './present-answer.ts';
import { createProtocol, getProtocolAnalysisAsDocument, getProtocols } from './protocols.ts';
import { addRequestErrorListener, request } from './request.ts';
import { getErrorBody, getErrorStatus, hasNoAnswer } from './request-error.ts';
import { createCapturePreviewImageToRun, createRun, createRunAction, getRun, getRuns } from './runs.ts';
import { createSplash } from './system.ts';
import { updateUser } from './users.ts';

let server: Server;
let host: HostConfig;
/**
 * The latest request only: each new one overwrites it, so a test has to look before it sends the
 * next.
 */
let received: { method?: string; url?: string; headers: IncomingMessage['headers']; body: string };

/** The answers that are still owed to whoever asked for "/runs/slow". */
const held: (() => void)[] = [];

/** Only its beginning goes out by itself. */
let longAnswer: ServerResponse | undefined;

/** Answers with what the path asks for, anything else with a record. */
beforeAll(async () => {
  // A real server, so that headers, forms and compressed answers pass through the same code as
  // with a robot.
  server = createServer(async (incoming, response) => {
    const { method, url, headers } = incoming;
    received = { method, url, headers, body: await text(incoming) };
    // No answer ever comes, so only the time limit of whoever asks can end this request.
    if (url === '/runs/silent') return;
    if (url === '/runs/slow') held.push(() => response.end('{}'));
    else if (url === '/runs/long') {
      longAnswer = response;
      // This sends the headers and one byte but leaves the answer open, until a test writes the
      // rest.
      response.write('{');
    } else if (url === '/elsewhere') response.writeHead(307, { Location: '/runs' }).end();
    else if (url === '/robot/lights') response.end('<p>Welcome to our network!</p>');
    else if (url?.startsWith('/refuse')) response.writeHead(403).end('{"requiredScopes":["runs"]}');
    else if (
      ['GET /wifi/list', 'GET /protocols'].includes(`${method} ${url}`) ||
      url?.endsWith('/asDocument')
    ) {
      // Five million equal letters shrink to a few thousand bytes, so only the unpacked length can
      // show that the answer is too long.
      response
        .setHeader('Content-Encoding', 'gzip')
        .end(gzipSync(JSON.stringify({ text: 'x'.repeat(5_000_000) })));
    } else if (url?.endsWith('capturePreviewImage')) response.end(Buffer.from([1, 2, 255]));
    else response.end('{"data":{"id":"1"}}');
  });
  // Port 0 lets the system choose a free one, which `host` then takes over.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  host = { hostname: '127.0.0.1', port: (server.address() as AddressInfo).port, token: 'secret' };
});

afterAll(() => server.close());

test('a robot gets method, path, query, headers and body, and its answer comes back', async () => {
  // A zero in the query has to arrive; a test for truthiness would drop it.
  expect((await getRuns(host, { pageLength: 0 })).data).toEqual({ data: { id: '1' } });
  expect(received).toMatchObject({
    method: 'GET',
    url: '/runs?pageLength=0',
    headers: { 'quillmark-version': '3', authorization: 'Bearer secret' },
  });
  expect(received.headers).not.toHaveProperty('quillmark-user-notes');

  // Letters outside ASCII and line breaks cannot stand in a header as they are. `encodeURI` turns
  // the space into `%20`, ö into `%C3%B6` and the line break into `%0A`, but leaves `/` and `?`
  // alone.
  await createRun(host, undefined, 'why/not? för\nfun');
  expect(received).toMatchObject({
    method: 'POST',
    headers: { 'content-type': 'application/json', 'quillmark-user-notes': 'why/not?%20f%C3%B6r%0Afun' },
    body: '{"data":{}}',
  });

  const offset = { definitionUri: 'a/b/1', location: { slotName: '1' }, vector: { x: 1, y: 0, z: 0 } };
  // The cast lets an id through that the type does not know. It must be gone from the body, as it
  // belongs to another run.
  await createRun(host, { labwareOffsets: [{ ...offset, id: 'of another run' } as typeof offset] }, '');
  // An empty note is sent as an empty header, unlike the missing note above, which sends none.
  expect(received.headers['quillmark-user-notes']).toBe('');
  expect(JSON.parse(received.body)).toEqual({ data: { labwareOffsets: [offset] } });

  await getOAuth2Token(host, { grant_type: 'refresh_token', refresh_token: 'a b', client_id: 'c' });
  expect(received).toMatchObject({
    headers: { 'content-type': 'application/x-www-form-urlencoded;charset=utf-8' },
    body: 'grant_type=refresh_token&refresh_token=a+b&client_id=c',
  });
  // The host has a token, but asking for a new one must not send the old one along.
  expect(received.headers).not.toHaveProperty('authorization');

  // The slash in the name is escaped too; otherwise it would split the path and name something
  // else.
  await updateUser(host, 'a b/c', { data: { locked: true } });
  expect(received.url).toBe('/auth/users/byUsername/a%20b%2Fc');
});

test('files travel in multipart forms, and pictures come back as bytes', async () => {
  await createProtocol(host, { files: [new File(['one'], 'a.py'), new File(['two'], 'b.json')] });
  expect(received.headers['content-type']).toMatch(/^multipart\/form-data; boundary=/);
  // The longer alternative stands first, so that a part with a file name is matched together with
  // it.
  expect(received.body.match(/name="[^"]*"; filename="[^"]*"|name="[^"]*"/g)).toEqual([
    'name="files"; filename="a.py"',
    'name="files"; filename="b.json"',
  ]);
  expect(received.body).toContain('two');

  await createSplash(host, new File(['png'], 'my logo(1).png'));
  // The space and both brackets each become an underscore.
  expect(received.body).toContain('filename="my_logo_1_.png"');

  const { data } = await createCapturePreviewImageToRun(host, 'r', { zoom: 1 });
  // A lone byte 255 is not valid UTF-8, so the picture would come back changed if it were read as
  // text on the way.
  expect(new Uint8Array(await data.arrayBuffer())).toEqual(Uint8Array.of(1, 2, 255));
});

test('a failure tells what the robot said, and nothing of the login', async () => {
  const listener = vi.fn();
  const removeListener = addRequestErrorListener(listener);
  // A picture is asked for, yet the refusal has to be readable as a record. The `catch` turns the
  // rejection into a value to look at.
  const error = await request(POST, '/refuse', host, { responseType: 'blob' }).catch(error => error);
  expect([getErrorStatus(error), getErrorBody(error)]).toEqual([403, { requiredScopes: ['runs'] }]);
  expect(JSON.stringify(error) + error.stack).not.toContain('secret');
  // Listeners get the very error that the caller catches, with the method and host it belongs to.
  expect(listener.mock.calls).toEqual([[error, 'POST', host]]);

  // Also where someone else answers for the robot and sends the login on.
  await expect(request(POST, '/elsewhere', host)).rejects.toThrow('Network Error');
  removeListener();
  // Counts on nobody listening at port 1.
  const unanswered = await request(GET, '/runs', { hostname: '127.0.0.1', port: 1 }).catch(error => error);
  expect([unanswered.message, getErrorStatus(unanswered)]).toEqual(['Network Error', null]);
  // Without a host `request` throws before it sends anything or tells the listeners.
  await expect(getRun(null, '1')).rejects.toThrow();
  // Two calls, for `/refuse` and `/elsewhere`. What failed after the removal is not counted.
  expect(listener).toHaveBeenCalledTimes(2);
});

test('an answer without end is not read on, and not asked for again at once', async () => {
  // A few thousand bytes on the way.
  await expect(getWifiList(host)).rejects.toThrow('Network Error');
  expect(received.url).toBe('/wifi/list');
  // Another read overwrites `received`. If the second `getWifiList` reached the server, the path
  // would be `/wifi/list` again and not `/runs/1`.
  await getRun(host, '1');
  await expect(getWifiList(host)).rejects.toThrow('Network Error');
  expect(received.url).toBe('/runs/1');
  // Long protocols have long analyses, and many runs leave many of them.
  for (const answer of [getProtocolAnalysisAsDocument(host, 'p', 'a'), getProtocols(host)]) {
    // As long as the answer that was refused above, but these two calls ask for documents.
    expect((await answer).data).toEqual({ text: expect.stringMatching(/^x{5000000}$/) });
  }
});

test('the page of whoever answers in place of a robot is no answer', async () => {
  // The page comes with status 200, so the status alone proves nothing: a read has to bring a
  // record.
  await expect(getLights(host)).rejects.toSatisfy(hasNoAnswer);
});

test('a robot that was unplugged from the cable has done nothing', async () => {
  // The bridge returns a status here instead of failing. Taken as it is, the 400 would look like a
  // refusal by the robot, though the robot never answered.
  const invoke = async () => ({ status: 400, statusText: 'USB robot disconnected' });
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke } });
  const failure = createRun({ hostname: 'quillmark-usb', requestor: usbRequestor });
  await expect(failure).rejects.toSatisfy(hasNoAnswer);
});

test('an override keeps the way to the same robot, and takes nothing along to another one', () => {
  const host = { hostname: 'quillmark-usb', token: 't', robotName: 'otto', requestor: vi.fn() };
  // A null token is an override as well: it logs out but keeps name and requestor. With another
  // hostname all of the old host is dropped, above all its token.
  expect(mergeHosts(host, { token: null })).toEqual({ ...host, token: null });
  expect(mergeHosts(host, { hostname: '10.0.0.7' })).toEqual({ hostname: '10.0.0.7' });
  expect(mergeHosts(null, { token: null })).toBeNull();
});

// A token, `secure` or a secret in the request each lead to HTTPS, and port 31950 then becomes
// 32313. A port of one's own, such as 8080, stays. The cable and localhost keep HTTP even with a
// token.
test.each<[string, Omit<HostConfig, 'hostname'>, boolean, string]>([
  ['10.0.0.7', { port: 31950 }, false, 'http://10.0.0.7:31950'],
  ['10.0.0.7', { port: 31950, token: 't' }, false, 'https://10.0.0.7:32313'],
  ['10.0.0.7', { secure: true }, false, 'https://10.0.0.7:32313'],
  ['10.0.0.7', { port: null }, true, 'https://10.0.0.7:32313'],
  ['10.0.0.7', { port: 8080, token: 't' }, false, 'https://10.0.0.7:8080'],
  ['fd00::1', { port: 31950 }, false, 'http://[fd00::1]:31950'],
  ['quillmark-usb', { token: 't' }, true, 'http://quillmark-usb:31950'],
  ['localhost', { token: 't', secure: true }, false, 'http://localhost:31950'],
])('%s with %o, secrets in the request: %s → %s', async (hostname, options, requiresSecureTransport, url) => {
  let sent: RequestDescription | undefined;
  // Takes the place of the network, so none of these addresses has to exist.
  const requestor = async (description: RequestDescription) => {
    sent = description;
    return { data: {}, status: 200, statusText: '' };
  };
  await request(GET, '/runs', { hostname, ...options, requestor }, { requiresSecureTransport });
  expect(sent?.baseURL).toBe(url);
  // Without a token the left side is undefined, and so must the header be.
  expect(sent?.headers.Authorization).toBe(options.token && 'Bearer t');
});

test('reads leave connections free for what must not wait, and take turns', async () => {
  const reads = Promise.all(Array.from({ length: 7 }, () => getRun(host, 'slow')));
  // Four of the seven reads are under way, and the other three wait for a place.
  await vi.waitFor(() => expect(held.length).toBe(4));
  // Were commands to queue with the reads, this one would hang here, as all four places are taken.
  // The next two reads get through as well, since they bring a time limit of their own.
  await createRunAction(host, 'a', 'pause');
  await getRun(host, '1', { timeout: 60_000 });
  await expect(getRun(host, 'silent', { timeout: 50 })).rejects.toMatchObject({ message: 'Network Error' });
  expect(held.length).toBe(4);
  // `splice(0)` empties the list before the answers go out, so the reads that move up collect in
  // it afresh: seven less four leaves three.
  for (const answer of held.splice(0)) answer();
  await vi.waitFor(() => expect(held.length).toBe(3));
  for (const answer of held.splice(0)) answer();
  expect(await reads).toHaveLength(7);
});

test('what a long list asks for row by row holds up no other read', async () => {
  // Fills all four places, so that both reads below have to queue.
  const slow = [1, 2, 3, 4].map(() => getRun(host, 'slow'));
  await vi.waitFor(() => expect(held).toHaveLength(4));
  const answered: string[] = [];
  // The files are asked for first and still have to come second.
  const reads = [
    getAllDataFiles(host, '1').then(() => answered.push('files')),
    getRun(host, '1').then(() => answered.push('run')),
  ];
  // One place for both.
  held.shift()!();
  // Both get done although one place is free: the run's read takes it and hands it on to the
  // files.
  await Promise.all(reads);
  expect(answered).toEqual(['run', 'files']);
  for (const answer of held.splice(0)) answer();
  await Promise.all(slow);
});

test('reads whose answers were lost make room for others, and a long answer may take its time', async () => {
  // Only these two are faked. `pause` comes from Node's own timers and goes on waiting in real
  // time.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const lost = [1, 2, 3].map(() => getRun(host, 'slow').catch(hasNoAnswer));
  // Takes the fourth place, so the read that follows can start only once a lost one gives up its
  // own.
  const long = getRun(host, 'long');
  await vi.waitFor(() => expect([held.length, longAnswer?.headersSent]).toEqual([3, true]));
  const next = getRun(host, '1');
  vi.advanceTimersByTime(20_000);
  // New bytes halfway. The lost reads get none in some forty seconds and end, while this one has
  // been silent for only half of that.
  longAnswer!.write('"data":');
  // Real time for the bytes to arrive before the clock moves on.
  await pause(50);
  vi.advanceTimersByTime(20_000);
  expect(await Promise.all(lost)).toEqual([true, true, true]);
  expect((await next).data).toEqual({ data: { id: '1' } });
  // The three pieces together make `{"data":2}`.
  longAnswer!.end('2}');
  expect((await long).data).toEqual({ data: 2 });
});

test('a robot that was silent gets commands again soon, also when the clock is set back meanwhile', async () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const now = new Date().toISOString();
  await sendToPresentRobot(host, async () => {
    // The command seems to take a minute, while the robot reports a duration of zero. The
    // difference of 60 seconds is over the 20 that count as late, so a silence is noted as ending
    // now.
    vi.setSystemTime(Date.now() + 60_000);
    return { data: { data: { createdAt: now, completedAt: now } } } as never;
  });
  expect(() => refuseAfterSilence(host)).toThrow();
  // An hour back puts the end of the silence in the future. Only the distance counts, and an hour
  // is more than the two seconds of refusal; a plain subtraction would be negative and refuse
  // commands for the whole hour.
  vi.setSystemTime(Date.now() - 3_600_000);
  expect(() => refuseAfterSilence(host)).not.toThrow();
  vi.useRealTimers();
});
