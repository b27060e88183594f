export type NumericInputResult =
  | { result: 'empty' }
  | { result: 'syntaxError' }
  | { result: 'rangeError'; type: 'min' | 'max'; min?: number; max?: number }
  | { result: 'success'; data: number };

export interface NumericInputRules {
  allowNegative: boolean;
  allowDecimal: boolean;
  min?: number;
  max?: number;
}

/** Reads what a user typed as a number, or tells what is wrong with it. */
export function validateNumericInput(
  text: string,
  { allowNegative, allowDecimal, min, max }: NumericInputRules,
): NumericInputResult {
  if (text === '') return { result: 'empty' };
  const match = /^(-?)(\d*)([.,]\d+)?$/.exec(text);
  if (match === null) return { result: 'syntaxError' };
  const [, sign, integer, fraction] = match;
  if ((sign && !allowNegative) || (fraction && !allowDecimal) || (!integer && !fraction)) {
    return { result: 'syntaxError' };
  }
  const data = Number(text.replace(',', '.'));
  if (!Number.isFinite(data)) return { result: 'syntaxError' };
  if (min !== undefined && data < min) return { result: 'rangeError', type: 'min', min, max };
  if (max !== undefined && data > max) return { result: 'rangeError', type: 'max', min, max };
  return { result: 'success', data };
}
