/*
 * Decides for one robot whether a request may go ahead, and records what was let through. The
 * token leads to a user name by way of the logins, and the name to a user by way of the accounts.
 * While access control is on, the login, the user's right and the note are checked in this order,
 * and any of them can end the request by throwing.
 */
import type {
  AccessControlSettings,
  AuditSettings,
  AuthSettings,
  RobotUser,
} from '#contract/robot-api/access.ts';
import { Refusal, refuse } from '../http/replies.ts';
import type { RobotRequest } from '../http/routes.ts';
import { type Accounts, createAccounts } from './accounts.ts';
import { type AuditLog, createAuditLog } from './audit-log.ts';
import { createKeys, type Keys } from './keys.ts';
import { createLogins, type Logins } from './logins.ts';
import { getMissingScope, needsLogin, needsNote } from './permissions.ts';

/** The regulated-use edition: who may do what, and the record of what was done. */
export interface AccessControl {
  isOn: boolean;
  authSettings: AuthSettings;
  auditSettings: AuditSettings;
  settings: AccessControlSettings;
  accounts: Accounts;
  logins: Logins;
  auditLog: AuditLog;
  keys: Keys;
  /** Fills in who sent the request, and refuses what that user may not do. */
  authorize(request: RobotRequest, route: string): void;
}

export function createAccessControl(robotName: string): AccessControl {
  // Accounts, logins and the check of rights share this one object. Change its fields in place:
  // they would not notice a new object put into `access.authSettings`.
  const authSettings: AuthSettings = {
    maxNumberOfLoginAttempts: 5,
    passwordResetTime: null,
    passwordComplexityMinimumLength: null,
    passwordComplexitySpecialCharacters: null,
    idleLogout: 900,
    requireAdminCredsWhenUpdatingRobotSoftware: true,
    requireAdminCredsWhenSendingProtocolToRobot: false,
    requireAdminCredsForSignoffProtocol: false,
  };
  const accounts = createAccounts(authSettings);
  const logins = createLogins(authSettings);

  function checkRight({ accountType }: RobotUser, route: string): void {
    const scope = getMissingScope(route, accountType, authSettings);
    if (scope != null) throw new Refusal(403, `${scope} is missing.`, { requiredScopes: [scope] });
  }

  function checkNote(note: string, isNeeded: boolean): void {
    const { requireReasonForInteraction, minLengthOfReasonForInteraction: minLength } = access.auditSettings;
    // Counts characters, not UTF-16 units. Even with a minimum of 0, one character is needed, so
    // an empty note does not pass once reasons are required.
    if (requireReasonForInteraction && isNeeded && [...note].length < Math.max(1, minLength)) {
      refuse(400, 'UserNotesRequired', 'The robot wants to know why.');
    }
  }

  const access: AccessControl = {
    isOn: false,
    authSettings,
    auditSettings: { requireReasonForInteraction: false, minLengthOfReasonForInteraction: 0 },
    settings: {
      requireSignoffForProtocolLog: false,
      requireLogsToBeSavedInApp: false,
      deleteOverMaxOnDiskProtocols: false,
    },
    accounts,
    logins,
    auditLog: createAuditLog(),
    keys: createKeys(robotName),
    authorize(request, route) {
      const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
      const username = token == null ? null : logins.getUsername(token);
      // A token can outlive its account; the user is then null, as without a token.
      request.user = (username != null && accounts.find(username)) || null;
      // The user is filled in even while access control is off, but nothing is checked or recorded
      // then.
      if (!access.isOn) return;

      // Read before the login is checked, so a badly encoded note is refused on any route while
      // access control is on.
      const note = readNote(request);
      if (needsLogin(route)) {
        if (request.user == null) return refuse(401, 'NotAuthenticated', 'Log in first.');
        checkRight(request.user, route);
        checkNote(note, needsNote(route, request.bytes));
      }
      // The refusals above throw, so only requests that passed get an entry. Without a valid token
      // its user name is null.
      if (!route.startsWith('GET ')) access.auditLog.write({ username, action: route, note });
    },
  };
  return access;
}

/** Notes travel percent-encoded. */
function readNote({ headers }: RobotRequest): string {
  // A missing header counts as an empty note. `too%20bright` becomes `too bright`, while a lone
  // `%` cannot be decoded and leads to the 400 below.
  const note = String(headers['quillmark-user-notes'] ?? '');
  try {
    return decodeURIComponent(note).trim();
  } catch {
    return refuse(400, 'InvalidUserNotes', 'The note is not encoded as it should be.');
  }
}
