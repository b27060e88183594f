/*
 * Edits a numeric parameter as free text while the parent holds the number. Each keystroke is kept
 * as typed and also reported as a value, and at render the two are compared to decide which one
 * the field shows. Errors are derived from that text and the parameter, not stored.
 */
import { type ReactElement, useState } from 'react';
import { InputField } from '#components/forms/InputField.tsx';
import { getSyntaxError, writeNumber } from '#core/helpers/numeric-input.ts';
import {
  formatRunTimeParameterLimit,
  formatRunTimeParameterRange,
} from '#definitions/protocol/run-time-parameters.ts';
import type { NumberParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getNumberRules, isInRange, readParameterValue } from './parameter-values.ts';

interface NumberFieldProps {
  parameter: NumberParameter;
  onChange: (parameter: NumberParameter) => void;
}

export function NumberField({ parameter, onChange }: NumberFieldProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  const { value, min, max, suffix, variableName, displayName, description } = parameter;
  const [typed, setTyped] = useState('');
  const [isFocused, setIsFocused] = useState(false);
  // What was typed stands as long as the parameter has the value that it means.
  const isTyped = Object.is(readParameterValue(typed, parameter), value);
  // If typed text such as 1.0 reads as 1 and the value is 1, the field keeps 1.0 and the typing
  // isn't rewritten. If the parent then sets 5, say by restoring defaults, the two differ and the
  // field shows the new value. Object.is also matches NaN with itself, which === would not.
  const text = isTyped ? typed : writeNumber(value);
  // The range is looked at only when the syntax is in order, so one message shows at a time.
  const error = getSyntaxError(text, getNumberRules(parameter), t) ?? getRangeError();

  function getRangeError(): string | null {
    // Whoever has cleared the field to type something else needs no reproach.
    if (isInRange(parameter) || (text === '' && isFocused)) return null;
    const format = (limit: number | undefined) => formatRunTimeParameterLimit(parameter, limit);
    return t('value_out_of_range', { min: format(min), max: format(max) });
  }

  return (
    <InputField
      id={`InputField_${variableName}`}
      inputMode="decimal"
      autoComplete="off"
      title={displayName}
      tooltipText={description}
      caption={formatRunTimeParameterRange(parameter)}
      units={suffix}
      placeholder={writeNumber(parameter.default)}
      value={text}
      error={error}
      onChange={({ currentTarget }) => {
        // Both updates belong to one event. A parent that doesn't take over the reported value
        // makes the field fall back to the old one.
        setTyped(currentTarget.value);
        onChange({ ...parameter, value: readParameterValue(currentTarget.value, parameter) });
      }}
      onFocus={() => setIsFocused(true)}
      onBlur={() => setIsFocused(false)}
    />
  );
}
