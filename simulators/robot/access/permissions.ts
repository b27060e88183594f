import type { AccountType, AuthSettings } from '#contract/robot-api/access.ts';
import { UPDATE_SCOPE } from '#contract/robot-api/refusals.ts';

interface Right {
  scope: string;
  routes: RegExp;
  /** Everyone but auditors may do the rest. */
  isForAdmins?: (settings: AuthSettings) => boolean;
  isForAuditors?: boolean;
}

/** The first right that covers a request decides. Nobody needs one for reading. */
const RIGHTS: Right[] = [
  { scope: 'account:write', routes: /\/auth\/users\/self/, isForAuditors: true },
  { scope: 'users:write', routes: /\/auth\/users/, isForAdmins: () => true },
  {
    scope: 'access-control:write',
    routes: /^PATCH \/(auth|audit|accessControl)\/|\/settings\/reset$/,
    isForAdmins: () => true,
  },
  { scope: 'audit-log:write', routes: /\/audit\//, isForAuditors: true },
  {
    scope: UPDATE_SCOPE,
    routes: /\/server\/update|\/subsystems\/updates|\/modules\/:serialNumber\/update/,
    isForAdmins: settings => settings.requireAdminCredsWhenUpdatingRobotSoftware,
  },
  {
    scope: 'protocols:write',
    routes: /^POST \/protocols$/,
    isForAdmins: settings => settings.requireAdminCredsWhenSendingProtocolToRobot,
  },
  { scope: 'robot:control', routes: /./ },
];

/** The right that the account lacks for a request, or null. */
export function getMissingScope(
  route: string,
  accountType: AccountType,
  settings: AuthSettings,
): string | null {
  if (route.startsWith('GET ')) return null;
  const right = RIGHTS.find(({ routes }) => routes.test(route));
  if (right == null || accountType === 'admin' || accountType === 'service') return null;
  const isAllowed = accountType === 'auditor' ? right.isForAuditors : !right.isForAdmins?.(settings);
  return isAllowed ? null : right.scope;
}

/** What the application does before anybody can log in, or without the user's doing. */
const ROUTES_WITHOUT_LOGIN = [
  'POST /auth/oauth2/token',
  'POST /system/register',
  'POST /system/authorize',
  'PUT /clientData/:key',
  'POST /labwareOffsets/searches',
  'POST /protocols/:id/analyses',
  'PUT /system/time',
];

const READS_WITH_LOGIN = ['GET /auth/users', 'GET /auth/users/self'];

export function needsLogin(route: string): boolean {
  if (route.startsWith('GET ')) return READS_WITH_LOGIN.includes(route);
  return !ROUTES_WITHOUT_LOGIN.includes(route);
}

/** Writes of which the robot doesn't ask why. */
const ROUTES_WITHOUT_NOTE = ['POST /auth/users/self/validatePassword', 'POST /system/oem_mode/upload_splash'];

export function needsNote(route: string, body: Buffer): boolean {
  // Its lights show what happens; nobody has asked for it.
  const isLight = route === 'POST /commands' && body.includes('"setStatusBar"');
  return !route.startsWith('GET ') && !isLight && !ROUTES_WITHOUT_NOTE.includes(route);
}
