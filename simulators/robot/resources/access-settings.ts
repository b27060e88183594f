import type { AccessControlSettings, AuditSettings, AuthSettings } from '#contract/robot-api/access.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** The demands that a robot makes on its users. */
export function accessSettingsRoutes({ access }: Robot): Routes {
  const { authSettings, auditSettings, settings } = access;
  return routes({
    'GET /auth/settings/accessControlEnabled': () => ({ data: { accessControlEnabled: access.isOn } }),
    'PATCH /auth/settings/accessControlEnabled': request => {
      access.isOn = data<{ accessControlEnabled: boolean }>(request).accessControlEnabled;
      return { data: { accessControlEnabled: access.isOn } };
    },
    'GET /auth/settings': () => ({ data: authSettings }),
    'PATCH /auth/settings': request => {
      Object.assign(authSettings, data<Partial<AuthSettings>>(request));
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
      data: Object.assign(auditSettings, data<Partial<AuditSettings>>(request)),
    }),
  });
}
