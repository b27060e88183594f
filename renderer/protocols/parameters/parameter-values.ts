import { type NumericInputRules, validateNumericInput } from '#core/helpers/numeric-input.ts';
import type {
  CsvFileParameter,
  NumberParameter,
  ParameterChoice,
  RunTimeParameter,
} from '#definitions/protocol/types.ts';

export function withDefaultValues(parameters: readonly RunTimeParameter[]): RunTimeParameter[] {
  return parameters.map(parameter =>
    parameter.type === 'csv_file'
      ? { ...parameter, file: null }
      : ({ ...parameter, value: parameter.default } as RunTimeParameter),
  );
}

export function hasCustomValues(parameters: readonly RunTimeParameter[]): boolean {
  return parameters.some(parameter =>
    parameter.type === 'csv_file' ? parameter.file != null : !Object.is(parameter.value, parameter.default),
  );
}

/** Null for a text that the protocol gives no choices for: there is nothing that the user could set. */
export function getParameterChoices(parameter: RunTimeParameter): ParameterChoice[] | null {
  return 'choices' in parameter && parameter.choices?.length ? parameter.choices : null;
}

export function getNumberRules({ type }: NumberParameter): NumericInputRules {
  return { allowNegative: true, allowDecimal: type === 'float' };
}

/** What a parameter becomes by what was typed: NaN as long as that is no number for it. */
export function readParameterValue(text: string, parameter: NumberParameter): number {
  const input = validateNumericInput(text, getNumberRules(parameter));
  return input.result === 'success' ? input.data : Number.NaN;
}

// --- What a run can't begin with ---

export function areValuesValid(parameters: readonly RunTimeParameter[]): boolean {
  return parameters.every(parameter => {
    switch (parameter.type) {
      case 'csv_file':
        return !isFileMissing(parameter) && !isOtherFileType(parameter);
      case 'int':
      case 'float':
        return getParameterChoices(parameter) !== null || isInRange(parameter);
      default:
        return true;
    }
  });
}

export function isFileMissing(parameter: RunTimeParameter): boolean {
  return parameter.type === 'csv_file' && parameter.file == null;
}

/** Where a spreadsheet program is installed, the system may call a CSV file one of that program's. */
export function isOtherFileType({ file }: CsvFileParameter): boolean {
  const chosen = file?.file;
  return chosen instanceof File && chosen.type !== 'text/csv' && !/\.csv$/i.test(chosen.name);
}

/** A field that was cleared holds no number, and so nothing in range. */
export function isInRange({ value, min, max }: NumberParameter): boolean {
  return value >= (min ?? Number.NEGATIVE_INFINITY) && value <= (max ?? Number.POSITIVE_INFINITY);
}
