/*
 * Serves and changes the access control switch, the login rules, the audit rules and the general
 * access settings. The handlers change the objects that `access` holds, in place, so the rest of
 * the robot works with the new values at once. Login and audit changes pass a bounds check first,
 * and a change of the login rules can also end the caller's own login.
 */
import type { AccessControlSettings, AuditSettings, AuthSettings } from '#contract/robot-api/access.ts';
import { refuse } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

const DAY = 24 * 3600;
const BOUNDS: Record<string, [least: number, most: number]> = {
  maxNumberOfLoginAttempts: [1, 5],
  passwordResetTime: [0, 3000 * DAY],
  passwordComplexityMinimumLength: [1, 256],
  idleLogout: [60, 30_000_000 * 60],
  minLengthOfReasonForInteraction: [0, 2 ** 31 - 1],
};

/**
 * Hands the settings back unchanged so that it can wrap the value on its way into `Object.assign`.
 */
function checkBounds<Settings extends object>(settings: Settings): Settings {
  for (const [name, value] of Object.entries(settings)) {
    const [least, most] = BOUNDS[name] ?? [];
    // Names without bounds and settings that are null pass unchecked.
    if (least == null || most == null || value === null) continue;
    // The bounds themselves are allowed: an `idleLogout` of 60 passes, while 59 and 60.5 are
    // refused. A number sent as a string is refused too.
    if (!Number.isInteger(value) || value < least || value > most) {
      refuse(422, 'InvalidRequest', `${name} is a whole number from ${least} to ${most}.`);
    }
  }
  return settings;
}

/** The demands that a robot makes on its users. */
export function accessSettingsRoutes({ access }: Robot): Routes {
  const { authSettings, auditSettings, settings } = access;
  return routes({
    'GET /auth/settings/accessControlEnabled': () => ({ data: { accessControlEnabled: access.isOn } }),
    'PATCH /auth/settings/accessControlEnabled': request => {
      access.isOn = data<{ accessControlEnabled: boolean }>(request, {
        accessControlEnabled: 'boolean',
      }).accessControlEnabled;
      return { data: { accessControlEnabled: access.isOn } };
    },
    'GET /auth/settings': () => ({ data: authSettings }),
    'PATCH /auth/settings': request => {
      // The check runs before anything is copied, so one value out of bounds leaves all settings
      // as they were. The copy has to come before the password check below, which judges by the
      // new rules.
      Object.assign(authSettings, checkBounds(data<Partial<AuthSettings>>(request)));
      const username = request.user?.username;
      // Whoever needs a new password under the new rules chooses it at the next login.
      const requiresLogout = username != null && !access.accounts.hasValidPassword(username);
      if (requiresLogout) access.logins.end(username);
      return { data: authSettings, meta: { requiresLogout } };
    },
    'GET /accessControl/settings': () => ({ data: settings }),
    'PATCH /accessControl/settings': request => ({
      data: Object.assign(settings, data<Partial<AccessControlSettings>>(request)),
    }),
    'GET /audit/external/settings': () => ({ data: auditSettings }),
    'PATCH /audit/external/settings': request => ({
      data: Object.assign(auditSettings, checkBounds(data<Partial<AuditSettings>>(request))),
    }),
  });
}
