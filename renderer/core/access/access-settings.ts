import type {
  AccessControlSettings,
  AccountType,
  AuditSettings,
  AuthSettings,
} from '#contract/robot-api/access.ts';

/*
 * The rules that administrators set for a robot: which endpoint keeps which of them, and their limits.
 */

export const TALLYGUARD_AUTH_SETTING_KEYS = [
  'maxNumberOfLoginAttempts',
  'passwordResetTime',
  'passwordComplexityMinimumLength',
  'passwordComplexitySpecialCharacters',
  'idleLogout',
  'requireAdminCredsWhenUpdatingRobotSoftware',
  'requireAdminCredsWhenSendingProtocolToRobot',
  'requireAdminCredsForSignoffProtocol',
] as const satisfies ReadonlyArray<keyof AuthSettings>;

export const TALLYGUARD_REASON_SETTING_KEYS = [
  'requireReasonForInteraction',
  'minLengthOfReasonForInteraction',
] as const satisfies ReadonlyArray<keyof AuditSettings>;

export const TALLYGUARD_STORAGE_SETTING_KEYS = [
  'requireSignoffForProtocolLog',
  'requireLogsToBeSavedInApp',
  'deleteOverMaxOnDiskProtocols',
] as const satisfies ReadonlyArray<keyof AccessControlSettings>;

/** Switches that no robot knows: each is on while its rule has a value. */
const ENABLE_TOGGLES = ['passwordResetEnabled', 'passwordComplexityEnabled'] as const;

function isOneOf<Key extends string>(keys: readonly Key[]) {
  return (key: string): key is Key => keys.includes(key as Key);
}

export const isAuthSettingKey = isOneOf(TALLYGUARD_AUTH_SETTING_KEYS);
export const isReasonSettingKey = isOneOf(TALLYGUARD_REASON_SETTING_KEYS);
export const isStorageSettingKey = isOneOf(TALLYGUARD_STORAGE_SETTING_KEYS);
export const isSettingEnableToggle = isOneOf(ENABLE_TOGGLES);

/** The roles that administrators can give, in the order in which forms offer them. */
export const USER_ROLES = ['admin', 'user', 'auditor'] as const satisfies readonly AccountType[];

// --- Limits, both ends included ---

interface Bounds {
  min: number;
  max: number;
}

/** Failed logins before an account is locked. */
export const MAX_LOGIN_ATTEMPTS_BOUNDS: Bounds = { min: 1, max: 5 };
/** Days before a password must be changed. */
export const PASSWORD_RESET_DAYS_BOUNDS: Bounds = { min: 1, max: 3000 };
export const PASSWORD_MIN_LENGTH_BOUNDS: Bounds = { min: 1, max: 256 };
/** Minutes of inactivity before a user is logged out. */
export const IDLE_LOGOUT_MINUTES_BOUNDS: Bounds = { min: 1, max: 30_000_000 };
/** Characters of a note. The upper end is also the highest number that any setting on a touchscreen takes. */
export const REASON_MIN_LENGTH_BOUNDS: Bounds = { min: 1, max: 2_147_483_647 };

export function isValidPasswordMinLength(text: string): boolean {
  const { min, max } = PASSWORD_MIN_LENGTH_BOUNDS;
  return /^\d+$/.test(text) && Number(text) >= min && Number(text) <= max;
}

// --- Password complexity ---

export type PasswordComplexitySettings = Pick<
  AuthSettings,
  'passwordComplexityMinimumLength' | 'passwordComplexitySpecialCharacters'
>;

export const PASSWORD_COMPLEXITY_ENABLED_DEFAULTS: PasswordComplexitySettings = {
  passwordComplexitySpecialCharacters: true,
  passwordComplexityMinimumLength: 8,
};

export const PASSWORD_COMPLEXITY_DISABLED_VALUES: PasswordComplexitySettings = {
  passwordComplexitySpecialCharacters: false,
  passwordComplexityMinimumLength: null,
};

export function isSamePasswordComplexity(
  a: PasswordComplexitySettings,
  b: PasswordComplexitySettings,
): boolean {
  return (
    a.passwordComplexityMinimumLength === b.passwordComplexityMinimumLength &&
    requiresSpecialCharacters(a) === requiresSpecialCharacters(b)
  );
}

/** Whether passwords that were good enough may no longer be. */
export function isPasswordComplexityTightened(
  current: PasswordComplexitySettings,
  next: PasswordComplexitySettings,
): boolean {
  const currentLength = current.passwordComplexityMinimumLength ?? 0;
  const nextLength = next.passwordComplexityMinimumLength ?? 0;
  return (
    nextLength > currentLength || (requiresSpecialCharacters(next) && !requiresSpecialCharacters(current))
  );
}

/** Robots say null as well as false. */
function requiresSpecialCharacters(settings: PasswordComplexitySettings): boolean {
  return settings.passwordComplexitySpecialCharacters === true;
}
