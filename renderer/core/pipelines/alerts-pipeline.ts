import { getU2EWindowsDriverStatus } from '../robots/usb-devices.ts';
import { getAvailableShellUpdate } from '../selectors/shell.ts';
import {
  ALERT_APP_UPDATE_AVAILABLE,
  ALERT_U2E_DRIVER_OUTDATED,
  alertTriggered,
  ignoreAlert,
} from '../store/alerts-slice.ts';
import { hasChanged, isOfType, type Pipeline } from './pipeline.ts';

/** Announces updates, and has the main process remember the alerts that the user never wants to see again. */
export const alertsEpic: Pipeline = dispatch => step => {
  const hadUpdate = getAvailableShellUpdate(step.previousState) !== null;
  if (!hadUpdate && hasChanged(step, getAvailableShellUpdate)) {
    dispatch(alertTriggered(ALERT_APP_UPDATE_AVAILABLE));
  }
  if (isOfType(step, 'alerts:ALERT_DISMISSED') && step.action.payload.remember) {
    dispatch(ignoreAlert(step.action.payload.alertId));
  }
};

/** Warns of an old driver of the adapter through which the older robot is reached over USB. */
export const u2eAlertEpic: Pipeline = dispatch => step => {
  if (hasChanged(step, getU2EWindowsDriverStatus) && getU2EWindowsDriverStatus(step.state) === 'OUTDATED') {
    dispatch(alertTriggered(ALERT_U2E_DRIVER_OUTDATED));
  }
};
