import { ignoreElements, merge, type Observable, tap } from 'rxjs';
import type { Action } from '#contract/action.ts';
import { makeAnalyticsEvent } from '../analytics/make-event.ts';
import { initializeAnalytics, setAnalyticsOptIn, trackEvent } from '../analytics/tracking.ts';
import { getAnalyticsConfig, getAnalyticsOptedIn } from '../selectors/analytics.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import type { WindowAction } from '../store/window-action.ts';
import { changeOf, ofType, type Step } from './pipeline.ts';

/** Reports how the application is used, for users who agreed to it. */
export function analyticsEpic(steps: Observable<Step>): Observable<Action> {
  return merge(
    steps.pipe(
      ofType('config:INITIALIZED'),
      tap(({ action }) =>
        initializeAnalytics(action.payload.config.analytics, action.payload.config.isOnDevice),
      ),
    ),
    steps.pipe(
      tap(({ action, state }) => {
        const event = makeAnalyticsEvent(action as WindowAction, state);
        const config = getAnalyticsConfig(state);
        if (event !== null && config !== null) trackEvent(event, config);
      }),
    ),
    steps.pipe(
      changeOf(getAnalyticsOptedIn),
      tap(({ state }) => {
        const config = getAnalyticsConfig(state);
        if (config !== null) setAnalyticsOptIn(config, getIsOnDevice(state));
      }),
    ),
  ).pipe(ignoreElements());
}
