import { filter, map, merge, type Observable } from 'rxjs';
import type { Action } from '#contract/action.ts';
import { getU2EWindowsDriverStatus } from '../robots/usb-devices.ts';
import { getAvailableShellUpdate } from '../selectors/shell.ts';
import {
  ALERT_APP_UPDATE_AVAILABLE,
  ALERT_U2E_DRIVER_OUTDATED,
  alertTriggered,
  ignoreAlert,
} from '../store/alerts-slice.ts';
import { changeOf, ofType, type Step } from './pipeline.ts';

/** Announces updates, and has the main process remember the alerts that the user never wants to see again. */
export function alertsEpic(steps: Observable<Step>): Observable<Action> {
  return merge(
    steps.pipe(
      changeOf(getAvailableShellUpdate),
      filter(({ previousValue }) => previousValue === null),
      map(() => alertTriggered(ALERT_APP_UPDATE_AVAILABLE)),
    ),
    steps.pipe(
      ofType('alerts:ALERT_DISMISSED'),
      filter(({ action }) => action.payload.remember),
      map(({ action }) => ignoreAlert(action.payload.alertId)),
    ),
  );
}

/** Warns of an old driver of the adapter through which the older robot is reached over USB. */
export function u2eAlertEpic(steps: Observable<Step>): Observable<Action> {
  return steps.pipe(
    changeOf(getU2EWindowsDriverStatus),
    filter(({ value }) => value === 'OUTDATED'),
    map(() => alertTriggered(ALERT_U2E_DRIVER_OUTDATED)),
  );
}
