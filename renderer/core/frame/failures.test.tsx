/*
 * Feeds `useFailureText` a range of errors and compares the text it returns. 'Not saved.' is
 * expected where the robot refused without usable words, and null where the user is to be told
 * nothing.
 */
import { expect, test } from 'vitest';
import { ANSWER_TOO_LONG } from '#contract/answer-size.ts';
import { refuse, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import { noAnswerError } from '../api/request-error.ts';
import { DocumentedMutationError } from '../data/documented-mutation.ts';
import { useFailureText } from './failures.ts';

// The first row also covers the capital letter: the robot's detail begins in lower case, the
// expected text doesn't.
test.each([
  ['its own words', refuse(409, { errors: [{ detail: 'close the door first.' }] }), 'Close the door first.'],
  ['a refusal without words', refuse(500), 'Not saved.'],
  ['words that are no text', refuse(500, { errors: [{ detail: {} }] }), 'Not saved.'],
  ['no answer', noAnswerError(), expect.stringContaining('cannot reach this robot')],
  [
    'an endless answer',
    noAnswerError(ANSWER_TOO_LONG),
    expect.stringContaining('more than the app can read'),
  ],
  ['a failed command', new Error('The plunger is stuck.'), 'The plunger is stuck.'],
  ['missing rights, told elsewhere', refuse(403, { requiredScopes: ['run'] }), null],
  ['a cancelled login', new DocumentedMutationError('login_cancelled'), null],
])('a user reads why a robot has not done it: %s', (_name, error, text) => {
  // `toEqual` is needed because some rows expect a `stringContaining` matcher, which `toBe` would
  // compare by identity.
  expect(renderHookWithRobot(() => useFailureText('Not saved.')).result.current(error)).toEqual(text);
});
