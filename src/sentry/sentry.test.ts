/*
 * Runs the real client against a local HTTP server that takes the place of the reporting service.
 * The test raises errors and spans, flushes them, and then reads from the collected requests what
 * was sent, what was held back and what was anonymized.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { flush, startSpan } from '@sentry/core';
import { app, crashReporter } from 'electron';
import { expect, test, vi } from 'vitest';

/** The reports that reached the service, each a list of JSON lines. */
async function startService() {
  const reports: string[] = [];
  const server = createServer(async (request, response) => {
    reports.push(`${request.url}\n${Buffer.concat(await request.toArray())}`);
    response.end('{}');
  }).listen(0, '127.0.0.1');
  // Port 0 lets the system choose a free port, which is known only once the server listens.
  await new Promise(listening => server.once('listening', listening));
  const { port } = server.address() as AddressInfo;
  return { reports, dsn: `http://public@127.0.0.1:${port}/42`, stop: () => server.close() };
}

test('errors that nobody caught are reported, but not a missing network', async () => {
  const { reports, dsn, stop } = await startService();
  const startDumps = vi.spyOn(crashReporter, 'start');
  const { startClient } = await import('./client.ts');
  startClient({ dsn, environment: 'production', release: '9.1.0' });

  // Emitting the event by hand reaches the client's handler without an exception that would end
  // the test process.
  (process as NodeJS.EventEmitter).emit(
    'uncaughtExceptionMonitor',
    new Error(`a plain fault in ${app.getAppPath()}/main.js`),
  );
  const offline = Object.assign(new Error('connect EHOSTUNREACH 10.0.0.5'), { code: 'EHOSTUNREACH' });
  (process as NodeJS.EventEmitter).emit('uncaughtExceptionMonitor', offline);
  // This name matches the client's ignoreSpans pattern; "/devices" below does not, and must
  // arrive.
  startSpan({ name: '/' }, () => undefined);
  startSpan({ name: '/devices' }, () => undefined);
  // Reports go out asynchronously, so the server may stop only after they are flushed, for which
  // two seconds are allowed.
  await flush(2000);
  stop();

  const all = reports.join('\n');
  expect(reports[0]).toMatch(/^\/api\/42\/envelope\//);
  expect(all).toContain('a plain fault in /main.js');
  expect(all).toContain('"release":"9.1.0"');
  expect(all).not.toContain('EHOSTUNREACH');
  expect(all).toContain('"/devices"');
  expect(all).not.toContain('"/"');
  expect(startDumps.mock.calls[0]?.[0]).toMatchObject({
    submitURL: dsn.replace('public@', '').replace('/42', '/api/42/minidump/?sentry_key=public'),
  });
});
