import { useCallback } from 'react';
import { getAnalyticsConfig } from '../selectors/analytics.ts';
import { useAppStore } from '../store/hooks.ts';
import { type AnalyticsEvent, trackEvent } from './tracking.ts';

/** The function by which pages report how they are used. It stays the same. */
export function useTrackEvent(): (event: AnalyticsEvent) => void {
  const store = useAppStore();
  return useCallback(
    event => {
      const config = getAnalyticsConfig(store.getState());
      if (config !== null) trackEvent(event, config);
    },
    [store],
  );
}
