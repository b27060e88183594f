/*
 * Checks the texts shown for run-time parameters: default and current values, ranges, choices and
 * the order of a parameter list. Parameters are built from only the fields that a case needs.
 * Logged errors are silenced and recorded, so a test can assert both that one was logged and that
 * none was.
 */
import { afterEach, expect, test, vi } from 'vitest';
import {
  formatRunTimeParameterChoiceRange,
  formatRunTimeParameterDefault,
  formatRunTimeParameterRange,
  formatRunTimeParameterValue,
  sortCsvParametersFirst,
} from './run-time-parameters.ts';
import type { RunTimeParameter } from './types.ts';

/**
 * Words that differ from the English ones show that the given translator is really used.
 */
const german = (key: 'on' | 'off') => ({ on: 'An', off: 'Aus' })[key];

/**
 * The cast lets a case leave out fields that the type requires, such as a missing limit.
 */
function parameter(fields: object): RunTimeParameter {
  return { variableName: 'p', displayName: 'P', ...fields } as RunTimeParameter;
}

const volumeChoices = [
  { displayName: 'One', value: 1 },
  { displayName: 'Two', value: 2 },
];

const error = vi.spyOn(console, 'error').mockImplementation(() => {});
afterEach(() => {
  error.mockClear();
});

test.each([
  ['a choice by its name', { type: 'int', default: 2, choices: volumeChoices, suffix: 'mL' }, 'Two mL'],
  ['a number that is no choice', { type: 'int', default: 3, choices: volumeChoices }, '3'],
  ['a number with its unit', { type: 'float', default: 0.5, suffix: 'µL' }, '0.5 µL'],
  ['a number without unit', { type: 'float', default: 0.5, suffix: null }, '0.5'],
  ['a switch in English', { type: 'bool', default: true }, 'On'],
  ['a text that is no choice', { type: 'str', default: 'x', choices: [] }, ''],
  ['no file', { type: 'csv_file' }, ''],
] as const)('the default shows %s', (_, fields, text) => {
  // No translator is passed, so the switch falls back to English.
  expect(formatRunTimeParameterDefault(parameter(fields))).toBe(text);
});

test('the value is the current one, in the language of the user', () => {
  // Default and value differ, so "Aus" can only come from the value.
  expect(formatRunTimeParameterValue(parameter({ type: 'bool', default: true, value: false }), german)).toBe(
    'Aus',
  );
  expect(formatRunTimeParameterValue(parameter({ type: 'csv_file' }), german)).toBe('');
  expect(
    formatRunTimeParameterValue(
      parameter({ type: 'csv_file', file: { id: '1', name: 'plate.csv' } }),
      german,
    ),
  ).toBe('plate.csv');
});

test('ranges show whole numbers as they are and all others with a decimal, but never rounded', () => {
  // The minus sign and the separator look the same: -5 to 10 reads "-5-10".
  expect(formatRunTimeParameterRange(parameter({ type: 'int', min: -5, max: 10 }))).toBe('-5-10');
  expect(formatRunTimeParameterRange(parameter({ type: 'float', min: 0.1, max: 1 }))).toBe('0.1-1.0');
  expect(formatRunTimeParameterRange(parameter({ type: 'float', min: 0.25, max: 1.75 }))).toBe('0.25-1.75');
  // Missing limits count as 0 and get the decimal of a float.
  expect(formatRunTimeParameterRange(parameter({ type: 'float' }))).toBe('0.0-0.0');
});

test('choices are sorted only when they are numbers, and never more than two', () => {
  const named = (...names: string[]) => names.map(displayName => ({ displayName, value: displayName }));

  // Sorted as text, "20" would come before "5"; the expected order needs a comparison by number.
  expect(formatRunTimeParameterChoiceRange(named('20', '5'))).toBe('5, 20');
  expect(formatRunTimeParameterChoiceRange(named('Right', 'Left'))).toBe('Right, Left');
  expect(error).not.toHaveBeenCalled();
  expect(formatRunTimeParameterChoiceRange(named('1', '2', '3'))).toBe('');
  expect(error).toHaveBeenCalledWith('expected to have length [1,2] but has length 3');
});

test('file parameters come first, each group in its order', () => {
  // The index in each name records the original position, so the result shows that neither group
  // was reordered.
  const given = ['int', 'csv_file', 'bool', 'csv_file'].map((type, index) =>
    parameter({ type: type as 'int', variableName: `${type}${index}` }),
  );
  expect(sortCsvParametersFirst(given).map(({ variableName }) => variableName)).toEqual([
    'csv_file1',
    'csv_file3',
    'int0',
    'bool2',
  ]);
});
