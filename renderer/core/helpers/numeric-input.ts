import type { Translate } from '#renderer/localization/keys.ts';

/*
 * What a user types as a number. A field keeps the text as it is typed; whether it can be used, what else the page shows
 * of it and what the robot gets all come from here.
 */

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

/** For fields that tell their limits by themselves. */
export const ANY_NUMBER = { allowNegative: true, allowDecimal: true } as const satisfies NumericInputRules;

/** Some write 1,000 for a thousand and others for one: only a 0 in front, or more digits, make it clear. */
const TWO_READINGS = /^-?[1-9]\d{0,2}[.,]\d{3}$/;

/** Reads what a user typed as a number, or tells what is wrong with it. Point and comma are both the decimal sign. */
export function validateNumericInput(
  text: string,
  { allowNegative, allowDecimal, min, max }: NumericInputRules,
): NumericInputResult {
  const typed = text.trim();
  if (typed === '') return { result: 'empty' };
  const match = /^(-?)(\d*)([.,]\d+)?$/.exec(typed);
  if (match === null || TWO_READINGS.test(typed)) return { result: 'syntaxError' };
  const [, sign, integer, fraction] = match;
  if ((sign && !allowNegative) || (fraction && !allowDecimal) || (!integer && !fraction)) {
    return { result: 'syntaxError' };
  }
  const data = Number(typed.replace(',', '.'));
  if (!Number.isFinite(data)) return { result: 'syntaxError' };
  if (min !== undefined && data < min) return { result: 'rangeError', type: 'min', min, max };
  if (max !== undefined && data > max) return { result: 'rangeError', type: 'max', min, max };
  return { result: 'success', data };
}

/** Any number, for callers that judge it themselves. */
export function readNumber(text: string | null): number | null {
  const input = validateNumericInput(text ?? '', ANY_NUMBER);
  return input.result === 'success' ? input.data : null;
}

/** Writes a number into a field, so that it is read as the same one: 18.508 as "18.5080". Without one it is empty. */
export function writeNumber(value: number | null | undefined): string {
  if (value == null) return '';
  const text = value.toLocaleString('en-US', { useGrouping: false, maximumFractionDigits: 20 });
  return TWO_READINGS.test(text) ? `${text}0` : text;
}

/** Both numbers that a text can stand for, as they are to be typed instead. Null for a text that is clear. */
export function getTwoReadings(text: string | null): { whole: string; decimal: string } | null {
  const typed = text?.trim() ?? '';
  if (!TWO_READINGS.test(typed)) return null;
  return { whole: typed.replace(/[.,]/, ''), decimal: writeNumber(Number(typed.replace(',', '.'))) };
}

/** What to say of a text that is no number for the field. Null for any other, also for one out of range. */
export function getSyntaxError(
  text: string,
  rules: NumericInputRules,
  t: Translate<never>,
  generalText = t('shared:enter_a_valid_number'),
): string | null {
  if (validateNumericInput(text, rules).result !== 'syntaxError') return null;
  if (!rules.allowDecimal && /[.,]/.test(text)) return t('shared:enter_a_whole_number');
  const readings = getTwoReadings(text);
  return readings ? t('shared:number_with_two_readings', readings) : generalText;
}
