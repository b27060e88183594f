import type { AccountType, AuthSettings } from '#contract/robot-api/access.ts';

/* The rules that administrators set for a robot, and their limits. */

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

// --- Times ---

/** How many seconds, which robots count in, make the unit that users see. */
const SECONDS_PER_UNIT = { idleLogout: 60, passwordResetTime: 86_400 } as const;

/** Whole minutes or days; null for a rule that is off. */
export function toDisplaySettingValue(
  key: keyof typeof SECONDS_PER_UNIT,
  settings: AuthSettings | undefined,
): number | null {
  const seconds = settings?.[key];
  return seconds == null ? null : Math.round(seconds / SECONDS_PER_UNIT[key]);
}

export function toAuthSettingsPatch(
  key: keyof typeof SECONDS_PER_UNIT,
  shownValue: number,
): Partial<AuthSettings> {
  return { [key]: shownValue * SECONDS_PER_UNIT[key] };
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

export function isPasswordComplexityOn(settings: PasswordComplexitySettings): boolean {
  return Boolean(settings.passwordComplexityMinimumLength) || requiresSpecialCharacters(settings);
}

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
