import { createLogger } from '#core/helpers/logger.ts';
import type { TouchedFields } from '../model/autofills.ts';
import type { LabwareField, LabwareFields } from '../model/fields.ts';
import type { LabwareFormErrors } from '../model/validate.ts';

const log = createLogger('labware builder');

/** The builder's events need a consent of their own. As nobody is asked for it here, they stay on this computer. */
export function trackRackwrightEvent(event: { name: string; properties: Record<string, unknown> }): void {
  log.debug('Trackable event', event);
}

// Both outlive the builder: what was told once isn't told again when it is opened anew.
const lastEdits = new Map<string, unknown>();
let lastAlerts: ReadonlyMap<LabwareField, string> = new Map();

export function reportFieldEdit(name: string, value: unknown): void {
  const isNew = !lastEdits.has(name) || lastEdits.get(name) !== value;
  lastEdits.set(name, value);
  if (isNew) trackRackwrightEvent({ name: 'rackwrightFieldEdit', properties: { value, name } });
}

export function reportAlertDisplay(
  values: LabwareFields,
  errors: LabwareFormErrors,
  touched: TouchedFields,
): void {
  const alerts = new Map<LabwareField, string>();
  for (const field of Object.keys(values) as LabwareField[]) {
    const error = errors[field];
    if (touched[field] && error) alerts.set(field, error);
  }
  for (const [field, error] of alerts) {
    if (lastAlerts.get(field) === error) continue;
    trackRackwrightEvent({
      name: 'rackwrightAlertDisplay',
      properties: { alertContent: error, alertField: field, alertValue: values[field] },
    });
  }
  lastAlerts = alerts;
}
