/*
 * Runs the download and upload functions against a real HTTP server on the local machine. Each
 * test gets a fresh folder and server, and sets the shared `answer` to decide how the server
 * replies to its next requests. The cases cover digests, broken connections, refusals and the
 * exact bytes of an uploaded form.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type IncomingMessage, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fetchJson, fetchToFile, parseSha256ContentDigest, postFile } from './requests.ts';

let folder = '';
let server: Server;
let answer: RequestListener;
let url = '';

beforeEach(async () => {
  folder = mkdtempSync(join(tmpdir(), 'http-test-'));
  // The arrow function reads `answer` at each request, so a test can change it without a new
  // server. Port 0 lets the system pick a free one, which is known only once the server listens.
  server = createServer((request, response) => answer(request, response)).listen(0, '127.0.0.1');
  await new Promise(listening => server.once('listening', listening));
  url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/file`;
});

afterEach(() => {
  // Closing the server alone would leave connections open that are still in use.
  server.closeAllConnections();
  server.close();
  rmSync(folder, { recursive: true });
});

async function bodyOf(request: IncomingMessage): Promise<string> {
  return Buffer.concat(await request.toArray()).toString();
}

const digestOf = (text: string) => createHash('sha256').update(text).digest('base64');

test('a download reports its progress and keeps only what matches its digest', async () => {
  const body = 'a log of a robot';
  // Without a digest nothing is checked. The name of the algorithm may be in capitals and follow
  // another one. A header that has only md5 yields no SHA-256 digest, and that counts as a
  // mismatch, not as a missing header.
  const cases: Array<[digest: string | undefined, isKept: boolean]> = [
    [undefined, true],
    [`md5=:AAAA:, SHA-256=:${digestOf(body)}:`, true],
    [`sha-256=:${digestOf('another')}:`, false],
    ['md5=:AAAA:', false],
  ];
  for (const [digest, isKept] of cases) {
    answer = (request, response) => {
      if (digest) response.setHeader('Content-Digest', digest);
      response.setHeader('Content-Length', body.length);
      // A request without the version header gets another body, so the kept cases fail.
      response.end(request.headers['quillmark-version'] === '3' ? body : 'no version');
    };
    const path = join(folder, 'download');
    const onProgress = vi.fn();
    const download = fetchToFile(url, path, { onProgress });
    if (isKept) {
      expect(await download).toBe(path);
      expect(readFileSync(path, 'utf8')).toBe(body);
      expect(onProgress).toHaveBeenLastCalledWith({ downloaded: body.length, size: body.length });
    } else {
      await expect(download).rejects.toThrow('Downloaded file hash does not match expected hash');
      // All cases share one path, so the file kept by the second case must be gone after the
      // third.
      expect(existsSync(path)).toBe(false);
    }
  }
  expect(parseSha256ContentDigest(null)).toBeNull();
});

test('a failed download leaves no file', async () => {
  const path = join(folder, 'download');
  answer = (_request, response) => {
    // The status is fine and 4 of the 1000 promised bytes arrive, so the failure comes while the
    // file is being written.
    response.writeHead(200, { 'Content-Length': 1000 });
    response.write('half', () => response.destroy());
  };
  await expect(fetchToFile(url, path)).rejects.toThrow();
  answer = (_request, response) => response.writeHead(500).end('sorry');
  await expect(fetchToFile(url, path)).rejects.toThrow('Request error: 500 - Internal Server Error');
  answer = (_request, response) => response.writeHead(204).end();
  const onResponse = () => {
    throw new Error('nothing there');
  };
  await expect(fetchToFile(url, path, { onResponse })).rejects.toThrow('nothing there');
  expect(existsSync(path)).toBe(false);
  // Nobody reads the answer then, and it must not keep its connection.
  const dropped = new Promise<void>(resolve => {
    // The answer is never ended, so it closes only when its connection does. That happens because
    // the body is destroyed once the file can't be opened.
    answer = (_request, response) => response.on('close', resolve).write('x'.repeat(5_000_000));
  });
  await expect(fetchToFile(url, join(folder, 'no/such/folder'))).rejects.toThrow('ENOENT');
  await dropped;
  answer = (_request, response) => response.end('{');
  await expect(fetchJson(url)).rejects.toThrow(/JSON/);
});

test('an upload streams one file as a form and tells how far it is', async () => {
  const path = join(folder, 'system "7".zip');
  writeFileSync(path, 'x'.repeat(200_000));
  let form: { type: string | undefined; text: string } | null = null;
  answer = async (request, response) => {
    form = { type: request.headers['content-type'], text: await bodyOf(request) };
    response.end('{}');
  };
  const fractions: number[] = [];
  await postFile(url, 'zip', path, {}, fraction => fractions.push(fraction));
  const { type, text } = form!;
  const boundary = type!.split('boundary=')[1];
  const [head, contents] = text.split('\r\n\r\n') as [string, string];
  expect(head).toBe(
    `--${boundary}\r\n` +
      'Content-Disposition: form-data; name="zip"; filename="system %227%22.zip"\r\n' +
      'Content-Type: application/octet-stream',
  );
  expect(contents).toBe(`${'x'.repeat(200_000)}\r\n--${boundary}--\r\n`);
  // Sorting a copy matters: sorted in place, the list would be compared with itself.
  expect(fractions).toEqual([...fractions].sort((a, b) => a - b));
  // Read in chunks of 64 KiB, the file is at 196,608 of 200,000 bytes, or 0.983, before the last
  // chunk. The remaining step of 0.017 is above 0.01 and so is reported; a smaller one would not
  // be.
  expect(fractions.at(-1)).toBe(1);
});

test('an upload that cannot go on fails instead of waiting', async () => {
  const path = join(folder, 'system.zip');
  // The file is opened before the request is made, so the server is not asked here.
  await expect(postFile(url, 'zip', path)).rejects.toMatchObject({ code: 'ENOENT' });
  writeFileSync(path, 'x'.repeat(5_000_000));
  answer = request => request.destroy();
  await expect(postFile(url, 'zip', path)).rejects.toThrow();
  answer = (_request, response) => response.writeHead(413).end();
  await expect(postFile(url, 'zip', path)).rejects.toThrow();
  const unreachable = url.replace(/:\d+/, ':1');
  await expect(postFile(unreachable, 'zip', path)).rejects.toMatchObject({ code: 'ECONNREFUSED' });
});

test('a robot that turns uploads down and hangs up does no harm', async () => {
  const path = join(folder, 'system.zip');
  writeFileSync(path, 'small');
  answer = ({ socket }, response) => {
    response.writeHead(404).end();
    setImmediate(() => socket.destroy());
  };
  // Whether the connection breaks before or after the request has ended is a matter of timing, so
  // one attempt could miss an error that nobody catches.
  for (let attempt = 0; attempt < 100; attempt++) await expect(postFile(url, 'zip', path)).rejects.toThrow();
});
