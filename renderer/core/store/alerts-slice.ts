/*
 * Keeps which alerts are up in this window and which have been dismissed in it. A trigger raises
 * an alert unless it is up already or was dismissed before; a dismissal moves it from one list to
 * the other. Lasting dismissals go through the configuration instead, by the two actions made here
 * for its list, which the reducer doesn't read.
 */
import type { ActionOf } from '#contract/action.ts';
import { addUniqueConfigValue, subtractConfigValue } from '#contract/actions/config.ts';

export const ALERT_U2E_DRIVER_OUTDATED = 'u2eDriverOutdated';
export const ALERT_APP_UPDATE_AVAILABLE = 'appUpdateAvailable';
export type AlertId = typeof ALERT_U2E_DRIVER_OUTDATED | typeof ALERT_APP_UPDATE_AVAILABLE;

export const ALERTS_IGNORED_CONFIG_PATH = 'alerts.ignored';

export const ALERT_TRIGGERED = 'alerts:ALERT_TRIGGERED';
export const ALERT_DISMISSED = 'alerts:ALERT_DISMISSED';

export type AlertsAction =
  | ActionOf<typeof ALERT_TRIGGERED, { alertId: AlertId }>
  | ActionOf<typeof ALERT_DISMISSED, { alertId: AlertId; remember: boolean }>;

export function alertTriggered(alertId: AlertId): AlertsAction {
  return { type: ALERT_TRIGGERED, payload: { alertId } };
}

/** With `remember` the alert stays away for good, not only until the window closes. */
export function alertDismissed(alertId: AlertId, remember = false): AlertsAction {
  // The reducer treats both values of `remember` alike; the flag by itself puts nothing into the
  // state.
  return { type: ALERT_DISMISSED, payload: { alertId, remember } };
}

export const ignoreAlert = (alertId: AlertId) => addUniqueConfigValue(ALERTS_IGNORED_CONFIG_PATH, alertId);
export const unignoreAlert = (alertId: AlertId) => subtractConfigValue(ALERTS_IGNORED_CONFIG_PATH, alertId);

export interface AlertsState {
  /** Raised and not dismissed, in the order raised. */
  active: AlertId[];
  /** Dismissed since this window opened; the configuration lists those dismissed for good. */
  ignored: AlertId[];
}

const initialState: AlertsState = { active: [], ignored: [] };

export function alertsReducer(state: AlertsState = initialState, action: AlertsAction): AlertsState {
  switch (action.type) {
    case ALERT_TRIGGERED: {
      const { alertId } = action.payload;
      // After trigger, dismiss and trigger again, `active` is still empty. Returning the same
      // state also spares subscribers a needless change.
      if (state.active.includes(alertId) || state.ignored.includes(alertId)) return state;
      return { ...state, active: [...state.active, alertId] };
    }
    case ALERT_DISMISSED: {
      const { alertId } = action.payload;
      // An alert that isn't up can be dismissed too: it joins `ignored`, which keeps a later
      // trigger from raising it.
      return {
        active: state.active.filter(id => id !== alertId),
        ignored: state.ignored.includes(alertId) ? state.ignored : [...state.ignored, alertId],
      };
    }
    default:
      return state;
  }
}
