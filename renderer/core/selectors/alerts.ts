import { createSelector } from '@reduxjs/toolkit';
import type { AlertId } from '../store/alerts-slice.ts';
import type { State } from '../store/state.ts';

/** The alerts that the user has dismissed for good; null until the configuration is there. */
export function getIgnoredAlerts(state: State): string[] | null {
  return state.config?.alerts.ignored ?? null;
}

/** Empty until the configuration is there. */
export const getActiveAlerts = createSelector(
  (state: State) => state.alerts,
  getIgnoredAlerts,
  ({ active, ignored }, ignoredForGood): AlertId[] =>
    ignoredForGood === null
      ? []
      : active.filter(alertId => !ignored.includes(alertId) && !ignoredForGood.includes(alertId)),
);

/** Null until the configuration is there. */
export function getAlertIsPermanentlyIgnored(state: State, alertId: AlertId): boolean | null {
  return getIgnoredAlerts(state)?.includes(alertId) ?? null;
}
