/*
 * Formats run-time parameters of a protocol for display and orders them for a list. Default and
 * current value share one formatter, which prefers the name of a matching choice and otherwise
 * goes by the type; file parameters are handled before it, since they show a file name or nothing.
 * Ranges and choice lists have formatters of their own.
 */
import { logError } from '#definitions/log.ts';
import type { ParameterChoice, RunTimeParameter } from './types.ts';

/** Maps a key to the user's language. */
export type TranslateOnOff = (key: 'on' | 'off') => string;

const ENGLISH: Record<'on' | 'off', string> = { on: 'On', off: 'Off' };

export function formatRunTimeParameterDefault(
  parameter: RunTimeParameter,
  translate: TranslateOnOff = key => ENGLISH[key],
): string {
  return parameter.type === 'csv_file' ? '' : formatValue(parameter, parameter.default, translate);
}

export function formatRunTimeParameterValue(parameter: RunTimeParameter, translate: TranslateOnOff): string {
  return parameter.type === 'csv_file'
    ? (parameter.file?.name ?? '')
    : formatValue(parameter, parameter.value, translate);
}

function formatValue(
  parameter: RunTimeParameter,
  value: number | boolean | string,
  translate: TranslateOnOff,
): string {
  const suffix = parameter.suffix ? ` ${parameter.suffix}` : '';
  // The comparison is strict, so the number 2 does not match a choice with the value "2".
  const choice = getChoices(parameter)?.find(choice => choice.value === value);
  // A matching choice wins over the type and keeps the unit: value 2 named "Two" with the suffix
  // mL gives "Two mL".
  if (choice != null) return choice.displayName + suffix;

  switch (parameter.type) {
    case 'int':
    case 'float':
      return `${value}${suffix}`;
    case 'bool':
      return translate(value ? 'on' : 'off');
    // A text value without a matching choice ends here and shows nothing.
    default:
      return '';
  }
}

function getChoices(parameter: RunTimeParameter): ParameterChoice[] | undefined {
  return 'choices' in parameter ? parameter.choices : undefined;
}

/** The allowed range of a number parameter, such as "0.5-10.0". */
export function formatRunTimeParameterRange(parameter: RunTimeParameter): string {
  // Not every parameter type has limits, hence the cast; a missing one becomes 0 through the
  // default in formatRunTimeParameterLimit.
  const { min, max } = parameter as { min?: number; max?: number };
  return `${formatRunTimeParameterLimit(parameter, min)}-${formatRunTimeParameterLimit(parameter, max)}`;
}

/** A rounded limit would be one that the user can't type. */
export function formatRunTimeParameterLimit({ type }: RunTimeParameter, limit = 0): string {
  // For a float, 1 becomes "1.0" and 0.25 stays "0.25"; an int of 10 stays "10".
  return type === 'int' || !Number.isInteger(limit) ? String(limit) : limit.toFixed(1);
}

/** Names one or two choices; longer lists are shown as a count by the caller. */
export function formatRunTimeParameterChoiceRange(choices: readonly ParameterChoice[]): string {
  if (choices.length > 2) {
    logError(`expected to have length [1,2] but has length ${choices.length}`);
    return '';
  }
  const names = choices.map(choice => choice.displayName);
  // The first name alone decides whether to sort by number. An empty list gives NaN here and so an
  // empty string.
  const areNumbers = !Number.isNaN(Number(names[0]));
  return (areNumbers ? names.sort((a, b) => Number(a) - Number(b)) : names).join(', ');
}

/**
 * Returns a new array; filtering twice keeps the given order within both groups.
 */
export function sortCsvParametersFirst<Parameter extends RunTimeParameter>(
  parameters: readonly Parameter[],
): Parameter[] {
  const isCsv = (parameter: Parameter) => parameter.type === 'csv_file';
  return [...parameters.filter(isCsv), ...parameters.filter(parameter => !isCsv(parameter))];
}
