import {
  type Breadcrumb,
  browserTracingIntegration,
  captureConsoleIntegration,
  captureException,
  type ErrorEvent,
  type EventHint,
  init,
} from '@sentry/browser';
import { anonymize } from '#contract/anonymous.ts';
import { DOCUMENTED_MUTATION_ERROR_MESSAGES } from '../data/documented-mutation.ts';

/** Requests that failed, the weather of the network and users who think better of it tell nothing about the application. */
const UNREPORTED_ERRORS: readonly string[] = [
  ...Object.values(DOCUMENTED_MUTATION_ERROR_MESSAGES),
  '403',
  '404',
  '502',
  '503',
  'Failed to fetch',
  'Failed to load resource',
  'ERR_NETWORK_IO_SUSPENDED',
  'video-only background media was paused to save power',
];

export function startCrashReportClient(settings: { dsn: string; release: string }): void {
  const folders = getInstallationFolder();
  init({
    ...settings,
    environment: 'production',
    // Otherwise the service is asked to note the address of the computer.
    dataCollection: { userInfo: false },
    tracesSampleRate: 1,
    ignoreSpans: [/^\/$/],
    integrations: [
      // Requests to robots are nobody else's business.
      browserTracingIntegration({ traceFetch: false, traceXHR: false }),
      captureConsoleIntegration({ levels: ['error'] }),
    ],
    beforeSend: (event, hint) =>
      isUnreported(event, hint) ? null : anonymize(withoutArguments(event), folders),
    beforeSendSpan: span => anonymize(span, folders),
    beforeBreadcrumb: withoutDetails,
  });
}

/** As it stands in addresses, and as it stands in messages. */
function getInstallationFolder(): string[] {
  const path = new URL('..', location.href).pathname.replace(/\/$/, '');
  return [path, decodeURI(path)];
}

export function reportError(error: Error): void {
  captureException(error, { level: 'error', extra: { errorId: crypto.randomUUID() } });
}

function isUnreported(event: Pick<ErrorEvent, 'message'>, hint: EventHint): boolean {
  const text = errorText(hint.originalException ?? hint.syntheticException, event);
  return UNREPORTED_ERRORS.some(part => text.includes(part));
}

function errorText(exception: unknown, event: Pick<ErrorEvent, 'message'>): string {
  if (exception == null) return '';
  if (typeof exception === 'string') return exception;
  const { message } = exception as { message?: unknown };
  return typeof message === 'string' && message !== '' ? message : (event.message ?? '');
}

/** What was written to the console may hold whole records, logins among them. Its text says enough. */
function withoutArguments(event: ErrorEvent): ErrorEvent {
  const { arguments: _arguments, ...extra } = event.extra ?? {};
  return { ...event, extra };
}

/** Likewise for what happened before: no records, and no addresses with their questions. */
function withoutDetails({ data, ...breadcrumb }: Breadcrumb): Breadcrumb {
  const { method, status_code, url } = data ?? {};
  if (typeof url !== 'string') return breadcrumb;
  return { ...breadcrumb, data: { method, status_code, url: url.replace(/[?#].*$/, '') } };
}
