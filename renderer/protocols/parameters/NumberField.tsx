import { type ReactElement, useState } from 'react';
import { InputField } from '#components/forms/InputField.tsx';
import {
  formatRunTimeParameterLimit,
  formatRunTimeParameterRange,
} from '#definitions/protocol/run-time-parameters.ts';
import type { NumberParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isInRange, readNumber } from './parameter-values.ts';

interface NumberFieldProps {
  parameter: NumberParameter;
  onChange: (parameter: NumberParameter) => void;
}

export function NumberField({ parameter, onChange }: NumberFieldProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  const { type, value, min, max, suffix, variableName, displayName, description } = parameter;
  /** What is being typed, which may go through texts and values that the parameter can't have. */
  const [draft, setDraft] = useState<string | null>(null);
  const [isFocused, setIsFocused] = useState(false);
  const text = draft ?? (Number.isNaN(value) ? '' : String(value));
  // Whoever has cleared the field to type something else needs no reproach.
  const hasError = !isInRange(parameter) && !(text === '' && isFocused);
  const format = (limit: number | undefined) => formatRunTimeParameterLimit(parameter, limit);

  return (
    <InputField
      id={`InputField_${variableName}`}
      // A number field would drop what it can't read, and make another number of the rest.
      inputMode="decimal"
      autoComplete="off"
      title={displayName}
      tooltipText={description}
      caption={formatRunTimeParameterRange(parameter)}
      units={suffix}
      placeholder={String(parameter.default)}
      value={text}
      error={hasError ? t('value_out_of_range', { min: format(min), max: format(max) }) : null}
      onChange={({ currentTarget }) => {
        setDraft(currentTarget.value);
        onChange({ ...parameter, value: readNumber(currentTarget.value, type) });
      }}
      onFocus={() => setIsFocused(true)}
      onBlur={() => {
        setIsFocused(false);
        // What is no number stays for the user to mend.
        if (!Number.isNaN(value)) setDraft(null);
      }}
    />
  );
}
