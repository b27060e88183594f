/*
 * Feeds each step of the store to the analytics, which are set up from the config in the action
 * itself and afterwards read from the state.
 */
import { makeAnalyticsEvent } from '../analytics/make-event.ts';
import { initializeAnalytics, setAnalyticsOptIn, trackEvent } from '../analytics/tracking.ts';
import { getAnalyticsConfig, getAnalyticsOptedIn } from '../selectors/analytics.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import type { WindowAction } from '../store/window-action.ts';
import { hasChanged, isOfType, type Pipeline } from './pipeline.ts';

/** Reports how the application is used, for users who agreed to it. */
export const analyticsEpic: Pipeline = () => step => {
  if (isOfType(step, 'config:INITIALIZED')) {
    const { analytics, isOnDevice } = step.action.payload.config;
    initializeAnalytics(analytics, isOnDevice);
  }

  const config = getAnalyticsConfig(step.state);
  // Without an analytics config in the state, neither events nor a changed consent are passed on.
  if (config === null) return;
  const event = makeAnalyticsEvent(step.action as WindowAction, step.state);
  if (event !== null) trackEvent(event, config);
  // Comes after the tracking, so the action that changes the consent is itself handled first.
  if (hasChanged(step, getAnalyticsOptedIn)) setAnalyticsOptIn(config, getIsOnDevice(step.state));
};
