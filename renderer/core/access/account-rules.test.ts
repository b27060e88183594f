/*
 * Checks the account rules and their messages as plain functions, with nothing rendered. Passwords
 * and names go straight to the validators, made-up refusals go through both message functions with
 * the real translations, and pairs of complexity settings are compared for strictness.
 */
import { expect, test } from 'vitest';
import { translate } from '#renderer/localization/translate.ts';
import { refuse } from '#renderer/testing/fake-robot.tsx';
import { DocumentedMutationError } from '../data/documented-mutation.ts';
import { isPasswordComplexityTightened } from './access-settings.ts';
import { getPasswordErrorMessage, mapUserFormServerError } from './account-errors.ts';
import { validatePassword, validateUsername } from './password-rules.ts';

// The first two rows share a password of eight characters that ends in a tab: with a minimum of 9
// its length is reported first, with 8 the tab. A blank and Chinese characters are allowed but
// don't count as special; a backtick is refused even where no special character is required.
test.each([
  ['abcdefg\t', true, 'tooShort', 9],
  ['abcdefg\t', true, 'invalidCharacters', 8],
  ['abcdefgh', true, 'missingSpecialCharacters', 8],
  ['abcdefg"', true, null, 8],
  ['abc defg', true, 'missingSpecialCharacters', 8],
  ['你好你好你好你好', false, null, 8],
  ['你好你好你好你好', true, 'missingSpecialCharacters', 8],
  ['`bcdefgh', false, 'invalidCharacters', 8],
])(
  'the password "%s" (special characters: %s) has the problem %s',
  (password, special, problem, minLength) => {
    expect(validatePassword(password, { minLength, requireSpecialCharacters: special })).toBe(problem);
  },
);

test('user names hold what a robot can type, without blanks', () => {
  // The empty name passes, so this validator doesn't report a missing name. The last one is a
  // single character over the limit of 20.
  const names = ['', 'ada', 'a b', 'a`b', 'x'.repeat(21)];
  expect(names.map(name => validateUsername(name, 20))).toEqual([
    null,
    null,
    'invalidCharacters',
    'invalidCharacters',
    'tooLong',
  ]);
  // The same 21 characters pass when no limit is given.
  expect(validateUsername('x'.repeat(21))).toBeNull();
});

test("a refused account request shows the robot's most useful error at its field", () => {
  const refused = (...errors: object[]) => mapUserFormServerError(refuse(422, { errors }), translate);
  const short = { id: 'passwordTooShort', meta: { requiredLength: 12 } };
  // The short password wins although it comes second. "toString" is no entry of the table and
  // falls to the last field, and a cancelled login gives nothing to show.
  expect([
    refused({ id: 'passwordMissingSpecialCharacters' }, short),
    refused({ id: 'userAlreadyExists' }),
    refused({ id: 'toString' }),
    mapUserFormServerError(new DocumentedMutationError('login_cancelled'), translate),
  ]).toMatchObject([
    { field: 'password', error: { message: 'Use at least 12 characters' } },
    { field: 'username' },
    { field: 'confirmPassword' },
    null,
  ]);
  // The number comes from the caller, then from the robot; the refusal without records gets the
  // general text.
  expect([
    getPasswordErrorMessage('tooShort', translate, 10),
    getPasswordErrorMessage(refuse(422, { errors: [short] }), translate),
    getPasswordErrorMessage(refuse(500), translate),
  ]).toEqual([
    'Must be at least 10 characters long',
    'Must be at least 12 characters long',
    'Failed to update password. Try again.',
  ]);
});

test('only stricter rules count as tightened', () => {
  const rules = (passwordComplexityMinimumLength: number | null, special: boolean | null) => ({
    passwordComplexityMinimumLength,
    passwordComplexitySpecialCharacters: special,
  });
  const isTightened = isPasswordComplexityTightened;
  // Null and false both mean that no special characters are required.
  expect(isTightened(rules(null, null), rules(null, false))).toBe(false);
  // A missing minimum counts as 0, so even 1 is stricter.
  expect(isTightened(rules(null, null), rules(1, false))).toBe(true);
  expect(isTightened(rules(12, true), rules(10, true))).toBe(false);
  // One stricter rule is enough: going from 12 down to 10 doesn't make up for the new demand for
  // special characters.
  expect(isTightened(rules(12, false), rules(10, true))).toBe(true);
});
