import { expect, test } from 'vitest';
import { validateNumericInput } from './numeric-input.ts';

test.each([
  ['', 'empty'],
  ['005', 5],
  ['1e3', 'syntaxError'],
  ['2.5', 'syntaxError'],
  ['-1', 'syntaxError'],
  ['0', 'min'],
  ['6', 'max'],
])('"%s" among the whole numbers from 1 to 5 is %s', (text, outcome) => {
  const result = validateNumericInput(text, { allowNegative: false, allowDecimal: false, min: 1, max: 5 });
  expect(Object.values(result)).toContain(outcome);
});

test.each([
  ['-0.5', -0.5],
  ['1,5', 1.5],
  ['1,5,5', 'syntaxError'],
  ['.5', 0.5],
  ['-', 'syntaxError'],
  ['1.', 'syntaxError'],
  [' 1', 'syntaxError'],
])('"%s" among all numbers is %s', (text, outcome) => {
  const result = validateNumericInput(text, { allowNegative: true, allowDecimal: true });
  expect(Object.values(result)).toContain(outcome);
});
