/**
 * Holds the default minimum length, the password rules and their possible violations.
 */
export const DEFAULT_PASSWORD_MIN_LENGTH = 8;

export interface PasswordComplexity {
  minLength: number;
  requireSpecialCharacters: boolean;
}

export type PasswordProblem = 'tooShort' | 'invalidCharacters' | 'missingSpecialCharacters';
