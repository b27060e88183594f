import type { Config } from '#contract/config.ts';
import { ANALYTICS_PROJECT_TOKEN, ANALYTICS_URL, APP_VERSION } from '../build-settings.ts';
import { createLogger } from '../helpers/logger.ts';
import { type AnalyticsClient, createAnalyticsClient } from './client.ts';
import { ANALYTICS_APP_OPEN } from './event-names.ts';

export type AnalyticsConfig = Config['analytics'];

export interface AnalyticsEvent {
  /** An event without a name only adds its super properties to those that follow. */
  name?: string;
  properties?: Record<string, unknown>;
  superProperties?: Record<string, unknown>;
}

const log = createLogger('analytics');

/** One for each window; null where the build names no analytics project. */
let client: AnalyticsClient | null | undefined;

function getClient(): AnalyticsClient | null {
  if (client === undefined) {
    const isConfigured = ANALYTICS_PROJECT_TOKEN !== '' && ANALYTICS_URL !== '';
    log.debug(
      isConfigured ? 'Initializing Mixpanel' : 'This build has no analytics project. Nothing is sent.',
    );
    client = isConfigured
      ? createAnalyticsClient({ token: ANALYTICS_PROJECT_TOKEN, url: ANALYTICS_URL })
      : null;
  }
  return client;
}

export function initializeAnalytics(config: AnalyticsConfig, isOnDevice: boolean): void {
  setAnalyticsOptIn(config, isOnDevice);
  trackEvent({ name: ANALYTICS_APP_OPEN, properties: {} }, config);
}

/** Follows the user's choice at once: opted out, nothing more is sent, and who it was is forgotten. */
export function setAnalyticsOptIn({ optedIn, appId }: AnalyticsConfig, isOnDevice: boolean): void {
  const analytics = getClient();
  if (optedIn) {
    log.debug('User has opted into analytics; tracking with Mixpanel');
    analytics?.identify(appId);
    analytics?.optIn();
    analytics?.register({ appVersion: APP_VERSION, appId, appMode: isOnDevice ? 'ODD' : 'Desktop' });
  } else {
    log.debug('User has opted out of analytics; stopping tracking');
    analytics?.optOut();
    analytics?.reset();
  }
}

/** Sends nothing unless the user has agreed to it. Never fails. */
export function trackEvent(event: AnalyticsEvent, { optedIn }: AnalyticsConfig): void {
  const { name, properties, superProperties } = event;
  log.debug(`Trackable event: ${name ?? 'unknown event'}`, { event, optedIn });
  if (!optedIn) return;
  const analytics = getClient();
  if (superProperties) analytics?.register(superProperties);
  if (name !== undefined) {
    analytics?.track(name, properties).catch(error => log.warn(`Failed to track event: ${error}`));
  }
}
