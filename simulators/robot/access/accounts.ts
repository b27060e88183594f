/*
 * Keeps the robot's users with their passwords in memory and decides which names, passwords and
 * logins are accepted. The settings are read anew at each check, so changed rules apply at once,
 * also to passwords that were set earlier. Refusals are thrown: 422 for a faulty name or password,
 * 400 in the form of a token error for a failed login. The user objects handed out are the stored
 * ones, not copies, so a change to them is a change to the account.
 */
import { randomBytes } from 'node:crypto';
import type {
  AuthSettings,
  CreateUserRequest,
  OAuth2ErrorResponse,
  RobotUser,
} from '#contract/robot-api/access.ts';
import type { AccountErrorId } from '#contract/robot-api/refusals.ts';
import { found, Refusal, refuse } from '../http/replies.ts';

const DEFAULT_MIN_LENGTH = 8;
/** What the robot's own keyboard can type. */
const TYPEABLE = /^[ -_a-~\u4e00-\u9fff]*$/;
/**
 * Whatever is not a letter, digit, space or Chinese character of this range counts as special, `_`
 * included.
 */
const SPECIAL = /[^A-Za-z0-9 \u4e00-\u9fff]/;

/**
 * The arguments of a refusal as a tuple. A fault can thus be found without throwing, and be spread
 * into `refuseAccount` where it should throw.
 */
type PasswordFault = Parameters<typeof refuseAccount>;

interface Account {
  user: RobotUser;
  /** Newest last. */
  passwords: string[];
  /**
   * Wrong passwords in a row: a successful login or an unlocking sets it back to 0.
   */
  failedAttempts: number;
}

export interface Accounts {
  list(): RobotUser[];
  find(username: string): RobotUser | undefined;
  create(request: CreateUserRequest): { user: RobotUser; temporaryPassword?: string };
  change(username: string, changes: Partial<RobotUser> & { password?: string }): RobotUser;
  remove(username: string): void;
  resetPassword(username: string): string;
  /** The user, or a refusal in the words of the token request. */
  logIn(username: string, password: string): RobotUser;
  /** Refuses what the user may not take for a new password. */
  checkNewPassword(username: string, password: string): void;
  /** Whether the password meets rules that may be newer than itself. */
  hasValidPassword(username: string): boolean;
}

/** Passwords lie here in the clear: they open nothing but this simulation. */
export function createAccounts(settings: AuthSettings): Accounts {
  const accounts: Account[] = [];
  const find = (username: string) => accounts.find(({ user }) => user.username === username);
  const get = (username: string) => found(find(username), `user ${username}`);

  function checkUsername(username: string): void {
    if (find(username) != null) refuseAccount('userAlreadyExists', `There is a user ${username} already.`);
    if (!TYPEABLE.test(username) || username.includes(' ')) {
      refuseAccount('usernameContainsInvalidCharacters', 'The user name has invalid characters.');
    }
  }

  /** Why the rules of now forbid the password. */
  function findFault(password: string): PasswordFault | null {
    // The checks stop at the first fault, so a password that is both too short and impossible to
    // type is reported as too short.
    const requiredLength = settings.passwordComplexityMinimumLength ?? DEFAULT_MIN_LENGTH;
    if ([...password].length < requiredLength) {
      return ['passwordTooShort', `The password needs ${requiredLength} characters.`, { requiredLength }];
    }
    if (!TYPEABLE.test(password)) {
      return ['passwordContainsInvalidCharacters', 'The password has invalid characters.'];
    }
    if (settings.passwordComplexitySpecialCharacters && !SPECIAL.test(password)) {
      return ['passwordMissingSpecialCharacters', 'The password needs a special character.'];
    }
    return null;
  }

  function checkPassword(account: Account, password: string): void {
    const fault = findFault(password);
    if (fault != null) refuseAccount(...fault);
    // The list includes the current password and earlier temporary ones, so none of them can be
    // chosen again.
    if (account.passwords.includes(password)) {
      refuseAccount('passwordPreviouslyUsed', 'The password was used before.');
    }
  }

  function setPassword(account: Account, password: string): void {
    checkPassword(account, password);
    account.passwords.push(password);
    Object.assign(account.user, { resetPassword: false, passwordResetReason: null });
  }

  function setTemporaryPassword(account: Account): string {
    // Six bytes give 12 hexadecimal characters. They skip the rules, which might ask for a special
    // character, since the user is told to replace the password anyway.
    const password = randomBytes(6).toString('hex');
    account.passwords.push(password);
    Object.assign(account.user, { resetPassword: true, passwordResetReason: 'temporaryPassword' });
    return password;
  }

  return {
    list: () => accounts.map(({ user }) => user),
    find: username => find(username)?.user,
    create({ username, fullName, accountType, password }) {
      checkUsername(username);
      const user: RobotUser = {
        username,
        fullName,
        accountType,
        locked: false,
        createdAt: new Date().toISOString(),
      };
      const account: Account = { user, passwords: [], failedAttempts: 0 };
      // The account joins the list only after its password is settled, so a refused password
      // leaves no half-made user.
      const temporaryPassword = password == null ? setTemporaryPassword(account) : undefined;
      if (password != null) setPassword(account, password);
      accounts.push(account);
      return { user, temporaryPassword };
    },
    change(username, { password, ...changes }) {
      const account = get(username);
      // Name and password are checked before anything is changed, so a refusal leaves the account
      // as it was. The user's own name is left out, as it would be found to be taken.
      if (changes.username != null && changes.username !== username) checkUsername(changes.username);
      if (password != null) setPassword(account, password);
      // Without this, an unlocked user would be locked again by the next single mistake.
      if (changes.locked === false) account.failedAttempts = 0;
      return Object.assign(account.user, changes);
    },
    remove(username) {
      // `get` throws for an unknown name. Otherwise the index would be -1, and the last account
      // would go.
      accounts.splice(accounts.indexOf(get(username)), 1);
    },
    resetPassword: username => setTemporaryPassword(get(username)),
    logIn(username, password) {
      const account = find(username);
      if (account == null) return refuseLogin({});
      const { user } = account;
      if (user.locked) refuseLogin({ quillmark_account_locked: true });
      // Only the newest password opens the account; the older ones are kept to prevent their
      // reuse.
      if (account.passwords.at(-1) !== password) {
        account.failedAttempts += 1;
        // With a limit of 5, the mistakes leave 4, 3, 2, 1 and 0 attempts, and the fifth locks.
        // The lower bound matters when the limit has been reduced below the mistakes already made.
        const left = Math.max(0, settings.maxNumberOfLoginAttempts - account.failedAttempts);
        user.locked = left === 0;
        refuseLogin({ quillmark_login_attempts_remaining: left, quillmark_account_locked: user.locked });
      }
      account.failedAttempts = 0;
      user.lastLoginAt = new Date().toISOString();
      // The password is right but may be older than the rules. The login succeeds, and the user is
      // marked for a change. A mark that is already there keeps its reason.
      if (!user.resetPassword && findFault(password) != null) {
        Object.assign(user, { resetPassword: true, passwordResetReason: 'newRules' });
      }
      return user;
    },
    // Runs the same checks as a real change, but stores nothing.
    checkNewPassword: (username, password) => checkPassword(get(username), password),
    hasValidPassword: username => findFault(get(username).passwords.at(-1) ?? '') == null,
  };
}

function refuseAccount(id: AccountErrorId, detail: string, meta: object = {}): never {
  return refuse(422, id, detail, { meta });
}

/**
 * Its details lie beside `error` at the top level, not under `meta`. Logins use it as well, so a
 * refused refresh looks like a refused password.
 */
export function refuseLogin(details: Omit<OAuth2ErrorResponse, 'error'>): never {
  throw new Refusal(400, 'The login was refused.', { error: 'invalid_grant', ...details });
}
