import { useAuthSettingsQuery } from '../data/access-queries.ts';
import { CHINESE_CANDIDATES, FULL_KEYBOARD_LAYOUTS, getTypedCharacters } from './keyboard-layouts.ts';
import {
  DEFAULT_PASSWORD_MIN_LENGTH,
  type PasswordComplexity,
  type PasswordProblem,
} from './password-complexity.ts';

const KEYS = getTypedCharacters(FULL_KEYBOARD_LAYOUTS);
const SPECIAL_CHARACTERS = new Set([...KEYS].filter(key => !/[a-zA-Z0-9]/.test(key)));
const TYPEABLE_CHARACTERS = new Set([
  ...KEYS,
  ' ',
  ...Object.values(CHINESE_CANDIDATES).flatMap(characters => [...characters]),
]);

/** Whether it can be entered on a robot's own display. */
export function isPasswordTypeable(text: string): boolean {
  return [...text].every(character => TYPEABLE_CHARACTERS.has(character));
}

/** The first problem that a password has; null when it has none. */
export function validatePassword(
  password: string,
  { minLength, requireSpecialCharacters }: PasswordComplexity,
): PasswordProblem | null {
  const characters = [...password];
  if (characters.length < minLength) return 'tooShort';
  if (!isPasswordTypeable(password)) return 'invalidCharacters';
  if (requireSpecialCharacters && !characters.some(character => SPECIAL_CHARACTERS.has(character))) {
    return 'missingSpecialCharacters';
  }
  return null;
}

/** What the robot of the page asks of passwords; null until it is known. */
export function usePasswordComplexity(): {
  passwordComplexity: PasswordComplexity | null;
  isLoading: boolean;
} {
  const { data, isLoading } = useAuthSettingsQuery();
  const settings = data?.data;
  return {
    passwordComplexity: settings
      ? {
          minLength: settings.passwordComplexityMinimumLength ?? DEFAULT_PASSWORD_MIN_LENGTH,
          requireSpecialCharacters: settings.passwordComplexitySpecialCharacters === true,
        }
      : null,
    isLoading,
  };
}

// --- User names ---

/** Of accounts that an administrator makes or changes. */
export const USERNAME_MAX_LENGTH = 20;

/** Forms test by themselves whether there is a name at all. */
export function validateUsername(
  username: string,
  maxLength?: number,
): 'tooLong' | 'invalidCharacters' | null {
  if (maxLength !== undefined && username.length > maxLength) return 'tooLong';
  return username.includes(' ') || !isPasswordTypeable(username) ? 'invalidCharacters' : null;
}
