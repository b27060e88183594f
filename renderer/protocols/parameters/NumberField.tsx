import { type ReactElement, useState } from 'react';
import { InputField } from '#components/forms/InputField.tsx';
import {
  formatRunTimeParameterLimit,
  formatRunTimeParameterRange,
} from '#definitions/protocol/run-time-parameters.ts';
import type { NumberParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isInRange } from './parameter-values.ts';

interface NumberFieldProps {
  parameter: NumberParameter;
  onChange: (parameter: NumberParameter) => void;
}

export function NumberField({ parameter, onChange }: NumberFieldProps): ReactElement {
  const { t } = useTranslation('protocol_details');
  /** What is being typed, which may go through values that the parameter can't have. */
  const [draft, setDraft] = useState<string | null>(null);
  const isFocused = draft !== null;
  const { type, value, min, max, suffix, variableName, displayName, description } = parameter;
  const isEmpty = Number.isNaN(value);
  // Whoever has cleared the field to type something else needs no reproach.
  const hasError = !isInRange(parameter) && !(isEmpty && isFocused);
  const format = (limit: number | undefined) => formatRunTimeParameterLimit(parameter, limit);

  return (
    <InputField
      id={`InputField_${variableName}`}
      type="number"
      step="any"
      title={displayName}
      tooltipText={description}
      caption={formatRunTimeParameterRange(parameter)}
      units={suffix}
      placeholder={String(parameter.default)}
      value={draft ?? (isEmpty ? '' : value)}
      error={hasError ? t('value_out_of_range', { min: format(min), max: format(max) }) : null}
      onChange={({ currentTarget: { value: text, valueAsNumber } }) => {
        setDraft(text);
        onChange({ ...parameter, value: type === 'int' ? Math.round(valueAsNumber) : valueAsNumber });
      }}
      onFocus={({ currentTarget }) => setDraft(currentTarget.value)}
      onBlur={() => setDraft(null)}
    />
  );
}
