/*
 * Sends errors that nobody caught to Sentry, and memory dumps of the runtime through Electron's
 * crashReporter, both to the address in one DSN. startClient builds the client and makes it
 * current before it registers the process handlers, because report passes errors to
 * captureException, which finds its client that way. On the way out, beforeSend drops an event
 * that isUnreported recognises and anonymizes the others; spans are anonymized too.
 */
import { release as osRelease, type as osType } from 'node:os';
import { pathToFileURL } from 'node:url';
import {
  captureException,
  createStackParser,
  createTransport,
  type DsnComponents,
  dedupeIntegration,
  type ErrorEvent,
  type EventHint,
  eventFiltersIntegration,
  functionToStringIntegration,
  linkedErrorsIntegration,
  makeDsn,
  setContext,
  setCurrentClient,
} from '@sentry/core';
import { nodeStackLineParser, ServerRuntimeClient } from '@sentry/core/server';
import { app, crashReporter } from 'electron';
import { anonymize } from '#contract/anonymous.ts';
import { readDeviceModel } from './device-model.ts';

interface ClientSettings {
  dsn: string;
  environment: string;
  release: string;
}

/** What a computer without a network says all the time. */
const UNREPORTED_ERRORS = ['ERR_INTERNET_DISCONNECTED', 'EHOSTUNREACH'];

export function startClient(settings: ClientSettings): void {
  const dsn = makeDsn(settings.dsn);
  // makeDsn gives undefined for an address it can't parse. Throwing here comes before a client or
  // a handler exists, so a failed start leaves nothing behind.
  if (!dsn) throw new Error('The address of the crash reports is not valid');
  const appPath = app.getAppPath();
  // As it stands in addresses, and as it stands in messages.
  const folders = [pathToFileURL(appPath).pathname, appPath];
  const client = new ServerRuntimeClient({
    ...settings,
    platform: 'node',
    runtime: { name: 'node', version: process.version },
    dataCollection: { userInfo: false },
    tracesSampleRate: 1,
    ignoreSpans: [/^\/$/],
    // Returning null makes Sentry drop the event.
    beforeSend: (event, hint) => (isUnreported(event, hint) ? null : anonymize(event, folders)),
    beforeSendSpan: span => anonymize(span, folders),
    integrations: [
      eventFiltersIntegration(),
      functionToStringIntegration(),
      linkedErrorsIntegration(),
      dedupeIntegration(),
    ],
    stackParser: createStackParser(nodeStackLineParser()),
    // The transport reads the status and these two headers to hold back further reports while the
    // service limits the rate; without them it would keep sending.
    transport: options =>
      createTransport(options, async ({ body }) => {
        const response = await fetch(options.url, { method: 'POST', body: body as Uint8Array });
        return {
          statusCode: response.status,
          headers: {
            'x-sentry-rate-limits': response.headers.get('x-sentry-rate-limits'),
            'retry-after': response.headers.get('retry-after'),
          },
        };
      }),
  });
  setCurrentClient(client);
  client.init();

  setContext('app', { app_name: app.getName(), app_version: settings.release });
  setContext('os', { name: osType(), version: osRelease() });
  // Not awaited, so that startup goes on; a report sent before the answer comes lacks the device
  // context. readDeviceModel turns its failures into an empty record, which leaves just the
  // architecture.
  void readDeviceModel().then(model => setContext('device', { arch: process.arch, ...model }));

  // A monitor listener only observes: the exception then takes its usual course, as if nobody had
  // listened.
  process.on('uncaughtExceptionMonitor', report);
  process.on('unhandledRejection', report);
  // Crashes of the runtime itself leave memory dumps, which it sends by itself.
  crashReporter?.start({ submitURL: minidumpUrl(dsn), ignoreSystemCrashHandler: true });
}

function report(error: unknown): void {
  captureException(error, { mechanism: { type: 'generic', handled: false } });
}

export function isUnreported(event: Pick<ErrorEvent, 'message'>, hint: EventHint): boolean {
  const text = errorText(hint.originalException ?? hint.syntheticException, event);
  return UNREPORTED_ERRORS.some(code => text.includes(code));
}

function errorText(exception: unknown, event: Pick<ErrorEvent, 'message'>): string {
  // Without an exception the text is empty, matches no code, and the event is reported.
  if (exception == null) return '';
  if (typeof exception === 'string') return exception;
  const { message } = exception as { message?: unknown };
  return typeof message === 'string' ? message : (event.message ?? '');
}

function minidumpUrl({ protocol, host, port, path, projectId, publicKey }: DsnComponents): string {
  const origin = `${protocol}://${host}${port && `:${port}`}${path && `/${path}`}`;
  return `${origin}/api/${projectId}/minidump/?sentry_key=${publicKey}`;
}
