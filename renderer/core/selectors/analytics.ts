import { toggleConfigValue } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import type { State } from '../store/state.ts';

export function getAnalyticsConfig(state: State): Config['analytics'] | null {
  return state.config?.analytics ?? null;
}

/** Counts as agreed until the configuration says otherwise; nothing is sent before it is there. */
export function getAnalyticsOptedIn(state: State): boolean {
  return state.config?.analytics?.optedIn ?? true;
}

export const toggleAnalyticsOptedIn = () => toggleConfigValue('analytics.optedIn');
