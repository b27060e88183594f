/*
 * Settles the value of a run-time parameter from the options or its default and checks it against
 * the declared type, choices and limits. CSV parameters take a path of their own: they receive a
 * reference to a file and skip these checks.
 */
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
import type { AnalysisOptions } from './protocol-outcome.ts';

/** As a protocol declares it: without a value. */
export type DeclaredParameter = Omit<RunTimeParameter, 'value' | 'file'> & {
  default?: number | boolean | string;
  min?: number;
  max?: number;
  choices?: { value: number | string }[];
};

const JSON_TYPES = { int: 'number', float: 'number', bool: 'boolean', str: 'string' } as const;

/** The parameter with the value chosen for this analysis, or else with its default. */
export function withValue(
  parameter: DeclaredParameter,
  { parameterValues = {}, parameterFiles = {} }: AnalysisOptions,
): RunTimeParameter {
  const { type, variableName } = parameter;
  if (type === 'csv_file') {
    // Without a chosen file the field stays undefined, and that is no failure here.
    const file = parameterFiles[variableName];
    return { ...parameter, type, file: file && { id: file.id, name: file.name } };
  }
  // A chosen 0 or false counts; only null or undefined gives way to the default. If that is
  // missing too, the type check below fails.
  const value = parameterValues[variableName] ?? parameter.default;
  checkValue(parameter, type, value);
  return { ...parameter, value } as RunTimeParameter;
}

function checkValue(
  { displayName, min = -Infinity, max = Infinity, choices }: DeclaredParameter,
  type: keyof typeof JSON_TYPES,
  value: unknown,
): void {
  // An int accepts 2 but not 2.5, while a float accepts both.
  const isOfType = typeof value === JSON_TYPES[type] && (type !== 'int' || Number.isInteger(value));
  if (!isOfType) fail('ParameterValueInvalid', `${displayName} can't be ${value}`);
  if (choices != null && !choices.some(choice => choice.value === value)) {
    fail('ParameterValueInvalid', `${displayName} has no choice ${value}`);
  }
  // The limits themselves are allowed, and a limit that is not declared is infinite and so
  // excludes nothing.
  if (typeof value === 'number' && (value < min || value > max)) {
    fail('ParameterValueInvalid', `${displayName} must be between ${min} and ${max}, not ${value}`);
  }
}
