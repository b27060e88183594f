/*
 * Decides whether this process reports its errors, and starts the client at most once at a time.
 * The client module is imported only after the checks pass, so without consent or a DSN it is not
 * loaded from here.
 */
import { app } from 'electron';
import { BUILD_MODE, CRASH_REPORT_DSN } from '../build-settings.ts';
import { createLogger } from '../log/logger.ts';

const log = createLogger('sentry');

let isSentryInitialized = false;

/** Starts the reports of errors and crashes of this process, for users who agreed to them. */
export function initializeSentry(isOptedIn: boolean): void {
  if (isSentryInitialized) {
    log.warn('Sentry is already initialized');
  } else if (!isOptedIn) {
    log.debug('Analytics disabled. Sentry not initialized.');
  } else if (CRASH_REPORT_DSN === '') {
    log.debug('Sentry DSN not found. Sentry is not initialized.');
  } else {
    void start();
  }
}

async function start(): Promise<void> {
  // Set before the first await, so that a second call during the import is turned away; a failure
  // resets it, and a later call can try again.
  isSentryInitialized = true;
  try {
    const { startClient } = await import('./client.ts');
    startClient({ dsn: CRASH_REPORT_DSN, environment: BUILD_MODE, release: app.getVersion() });
    log.info('Sentry initialized successfully.');
  } catch (error) {
    isSentryInitialized = false;
    log.error('Error initializing Sentry:', { error });
  }
}
