import { useEffect } from 'react';
import { APP_VERSION, CRASH_REPORT_DSN } from '../build-settings.ts';
import { createLogger } from '../helpers/logger.ts';

type CrashReportClient = typeof import('./crash-report-client.ts');

const log = createLogger('sentry');

/** This page's reports: loading from when they are first allowed, and then on until the page is left. */
let client: Promise<CrashReportClient | null> | null = null;
let isMissingSettingTold = false;

/** Starts the reports of this page's errors, for users who agreed to them. The page calls it as often as it likes. */
export function initializeCrashReporting(optedIn: boolean): void {
  if (client !== null) {
    log.info('Sentry is already initialized, skipping...');
  } else if (!optedIn) {
    log.info('Analytics disabled. Sentry not initialized.');
  } else if (CRASH_REPORT_DSN !== '') {
    client = startClient();
  } else if (!isMissingSettingTold) {
    isMissingSettingTold = true;
    log.info('This build has no address for crash reports. None are sent.');
  }
}

async function startClient(): Promise<CrashReportClient | null> {
  try {
    const loaded = await import('./crash-report-client.ts');
    loaded.startCrashReportClient({ dsn: CRASH_REPORT_DSN, release: APP_VERSION });
    return loaded;
  } catch (error) {
    client = null;
    log.error(`Error initializing Sentry: ${error}`);
    return null;
  }
}

/** Reports the error that a fallback page shows. */
export function useReportError(error: Error | null): void {
  useEffect(() => {
    if (error !== null) void client?.then(loaded => loaded?.reportError(error));
  }, [error]);
}
