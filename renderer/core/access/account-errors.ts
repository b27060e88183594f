/*
 * Turns failed account requests into the texts that users see. getPasswordServerError picks one
 * record from the robot's answer, and both message functions build on it: mapUserFormServerError
 * adds the form field to show it at, while getPasswordErrorMessage returns a text alone and also
 * takes problems that were found before sending. Ids without an entry in the tables end in a
 * general text.
 */
import type { RobotErrorBody } from '#contract/robot-api/bodies.ts';
import type { AccountErrorId } from '#contract/robot-api/refusals.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { getErrorBody } from '../api/request-error.ts';
import { isDocumentedMutationError } from '../data/documented-mutation.ts';
import { DEFAULT_PASSWORD_MIN_LENGTH, type PasswordProblem } from './password-complexity.ts';

export type AccountError = NonNullable<RobotErrorBody['errors']>[number];

/** Of several errors, the first of these says most. */
const PASSWORD_ERROR_IDS: readonly AccountErrorId[] = [
  'passwordTooShort',
  'passwordContainsInvalidCharacters',
  'passwordMissingSpecialCharacters',
];

/** The one of the robot's errors to show for a refused account request. */
export function getPasswordServerError(error: unknown): AccountError | null {
  const { errors } = getErrorBody(error);
  // The answer's shape isn't relied on: anything but an array counts as no errors, and entries
  // such as null or a string are dropped before their ids are read.
  const records = Array.isArray(errors) ? errors.filter(record => typeof record === 'object' && record) : [];
  // The outer loop runs over the ids, so their order decides and not the robot's: of a missing
  // special character followed by a short password, the short one is returned.
  for (const id of PASSWORD_ERROR_IDS) {
    const found = records.find(record => record.id === id);
    if (found) return found;
  }
  // Reached for other refusals too, such as a username that is taken; null when there is no
  // record.
  return records[0] ?? null;
}

/**
 * Undefined unless the robot sent a real number; a string such as "12" doesn't count, and the
 * callers then use their fallback.
 */
function getRequiredLength(error: AccountError | null): number | undefined {
  const { requiredLength } = (error?.meta ?? {}) as { requiredLength?: unknown };
  return typeof requiredLength === 'number' ? requiredLength : undefined;
}

// --- In forms that make or change accounts ---

export interface UserFormError {
  field: 'username' | 'password' | 'confirmPassword';
  error: { type: 'server'; message: string };
}

const SAVE_ERROR = 'device_settings:desktop_personal_account_settings_save_error';

/**
 * The type check demands an entry for each AccountErrorId, so a new id fails to compile until it
 * has a field and a text. The entry for passwordTooShort is used only when the robot didn't say
 * which length it requires.
 */
const FORM_ERRORS = {
  userAlreadyExists: ['username', 'device_settings:desktop_personal_account_settings_username_exists_error'],
  usernameContainsInvalidCharacters: ['username', 'device_settings:desktop_username_invalid_characters'],
  passwordTooShort: ['password', SAVE_ERROR],
  passwordMissingSpecialCharacters: [
    'password',
    'device_settings:desktop_password_missing_special_characters',
  ],
  passwordContainsInvalidCharacters: ['password', 'device_settings:desktop_password_invalid_characters'],
  passwordPreviouslyUsed: ['password', 'device_settings:desktop_password_previously_used'],
} as const satisfies Record<AccountErrorId, unknown>;

/** The field to show a refusal under, and its text. Null when the user has cancelled: then there is none to show. */
export function mapUserFormServerError(error: unknown, t: Translate<never>): UserFormError | null {
  if (isDocumentedMutationError(error)) return null;
  const serverError = getPasswordServerError(error);
  const minLength = getRequiredLength(serverError);
  if (serverError?.id === 'passwordTooShort' && minLength !== undefined) {
    const message = t('device_settings:desktop_password_too_short', { minLength });
    return { field: 'password', error: { type: 'server', message } };
  }
  // An unknown id, or none, is shown under the last field with the general text.
  const [field, text] = isKeyOf(FORM_ERRORS, serverError?.id)
    ? FORM_ERRORS[serverError.id]
    : (['confirmPassword', SAVE_ERROR] as const);
  return { field, error: { type: 'server', message: t(text) } };
}

// --- Where a user must choose a new password ---

const PASSWORD_ERROR_ID_BY_PROBLEM: Record<PasswordProblem, AccountErrorId> = {
  tooShort: 'passwordTooShort',
  invalidCharacters: 'passwordContainsInvalidCharacters',
  missingSpecialCharacters: 'passwordMissingSpecialCharacters',
};

const PASSWORD_TEXTS = {
  passwordContainsInvalidCharacters: 'access_control:password_invalid_characters',
  passwordMissingSpecialCharacters: 'access_control:must_include_at_least_one_special_character',
  passwordPreviouslyUsed: 'device_settings:desktop_password_previously_used',
} as const;

/** Takes what `validatePassword` found, or the error of a request that the robot refused. */
export function getPasswordErrorMessage(
  problem: PasswordProblem | Error | unknown,
  t: Translate<never>,
  minLength = DEFAULT_PASSWORD_MIN_LENGTH,
): string {
  const serverError = getPasswordServerError(problem);
  const id = isKeyOf(PASSWORD_ERROR_ID_BY_PROBLEM, problem)
    ? PASSWORD_ERROR_ID_BY_PROBLEM[problem]
    : serverError?.id;
  if (id === 'passwordTooShort') {
    // The robot's number goes before the caller's: a refusal with requiredLength 12 says 12, while
    // 'tooShort' from the form with minLength 10 says 10.
    const requiredLength = getRequiredLength(serverError) ?? minLength;
    return t('access_control:must_be_at_least_characters', { minLength: requiredLength });
  }
  // Ids that concern no password, such as userAlreadyExists, have no entry here and get the
  // general text.
  return isKeyOf(PASSWORD_TEXTS, id)
    ? t(PASSWORD_TEXTS[id])
    : t('access_control:set_new_password_error_update_failed');
}

/**
 * Looks at own keys only, since ids come from the robot: with the in operator "toString" would
 * count as an entry, and the lookup would return a function.
 */
function isKeyOf<Table extends object>(table: Table, key: unknown): key is keyof Table {
  return typeof key === 'string' && Object.hasOwn(table, key);
}
