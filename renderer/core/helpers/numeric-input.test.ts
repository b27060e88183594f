/*
 * Pins how typed text becomes a number and how a number becomes text again. Validation, reading,
 * writing and the refusal of double meanings are checked separately, and the round trip ties the
 * writer to the reader.
 */
import { expect, test } from 'vitest';
import { translate } from '#renderer/localization/translate.ts';
import {
  ANY_NUMBER,
  getSyntaxError,
  readNumber,
  validateNumericInput,
  writeNumber,
} from './numeric-input.ts';

test.each([
  ['', 'empty'],
  ['  ', 'empty'],
  ['005', 5],
  [' 5 ', 5],
  ['1e3', 'syntaxError'],
  ['2.5', 'syntaxError'],
  ['1.000', 'syntaxError'],
  ['-1', 'syntaxError'],
  ['0', 'min'],
  ['6', 'max'],
])('"%s" among the whole numbers from 1 to 5 is %s', (text, outcome) => {
  // The expected outcome may be any value of the result, either the number or a word: "6" gives a
  // rangeError whose type is "max".
  const result = validateNumericInput(text, { allowNegative: false, allowDecimal: false, min: 1, max: 5 });
  expect(Object.values(result)).toContain(outcome);
});

test.each([
  ['0.5', 0.5],
  ['0,5', 0.5],
  ['.5', 0.5],
  ['4.25', 4.25],
  ['-20,5', -20.5],
  [' 12 ', 12],
  ['1234.567', 1234.567],
  ['0,125', 0.125],
  ['.125', 0.125],
  ['1.0000', 1],
  ['1,000', null],
  ['-12.345', null],
  ['1,234.5', null],
  ['1 000', null],
  ['1,5,5', null],
  ['-', null],
  ['1.', null],
  ['+1', null],
  ['٣', null],
  ['Infinity', null],
])('"%s" means %s', (text, value) => {
  expect(readNumber(text)).toBe(value);
});

test.each([[18.508], [-1.125], [0.125], [1e-7], [30_000_000], [2.5]])(
  '%s is written so that it is read as the same number',
  value => expect(readNumber(writeNumber(value))).toBe(value),
);

test('a number that can mean two is refused with both, as they can be typed', () => {
  const error = (text: string) => getSyntaxError(text, ANY_NUMBER, translate);
  expect(error('1,000')).toContain('1000 or 1.');
  // The decimal reading gets a fourth digit, since 18.508 typed again would be refused again;
  // 1,000 becomes plain 1.
  expect(error('18.508')).toContain('18508 or 18.5080.');
  expect(error('1000')).toBeNull();
});
