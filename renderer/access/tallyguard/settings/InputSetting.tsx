/*
 * Edits one whole number as free text and saves it on leaving the field. The text lives in local
 * state beside the value it was typed against. On blur it is validated: a bad entry stays with its
 * error, a good one goes to onSave, and a refusal restores the old number.
 */
import { type ReactElement, useEffect, useId, useState } from 'react';
import { InputField } from '#components/forms/InputField.tsx';
import { getSyntaxError, validateNumericInput } from '#core/helpers/numeric-input.ts';
import { Setting } from '#core/settings/Setting.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface InputSettingProps {
  label: string;
  /** Null shows an empty field. */
  value: number | null;
  units: string;
  bounds: { min: number; max: number };
  /** Gets a new number when the user leaves the field. False brings the old one back. */
  onSave: (value: number) => Promise<boolean>;
  /** For whoever saves the number together with others. */
  onErrorChange?: (hasError: boolean) => void;
}

/** A whole number. */
export function InputSetting({
  label,
  value,
  units,
  bounds,
  onSave,
  onErrorChange,
}: InputSettingProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const labelId = useId();
  const shownValue = value === null ? '' : `${value}`;
  const [entry, setEntry] = useState({ value, text: shownValue, error: null as string | null });
  // When the value changes from outside, the typed text and its error are dropped. Doing this
  // while rendering, not in an effect, keeps the outdated text from being shown first.
  if (entry.value !== value) setEntry({ value, text: shownValue, error: null });

  const hasError = entry.error !== null;
  // Also reports false on mounting. The callback should keep its identity, or the effect runs
  // again after each render.
  useEffect(() => onErrorChange?.(hasError), [onErrorChange, hasError]);

  async function save(): Promise<void> {
    const rules = { allowNegative: false, allowDecimal: false, ...bounds };
    const input = validateNumericInput(entry.text, rules);
    if (input.result !== 'success') {
      const generalText = t('desktop_syntax_settings_error');
      // Syntax errors get their own text, or the general one if there is none. With bounds of 5 to
      // 20, a 3 gives the message that names 5, and a 30 the one that names 20.
      const error =
        input.result !== 'rangeError'
          ? (getSyntaxError(entry.text, rules, t, generalText) ?? generalText)
          : input.type === 'min'
            ? t('desktop_minimum_settings_error', { min: bounds.min, units })
            : t('desktop_maximum_settings_error', { max: bounds.max, units });
      setEntry({ ...entry, error });
      return;
    }
    setEntry({ value, text: `${input.data}`, error: null });
    // Leaving the field without a new number must not cause a write.
    if (input.data === value) return;
    // If the value changed during the save, this entry carries the outdated one, so the check
    // during rendering replaces it at once.
    if (!(await onSave(input.data))) setEntry({ value, text: shownValue, error: null });
  }

  return (
    <Setting
      title={label}
      titleId={labelId}
      control={
        <InputField
          inputMode="numeric"
          autoComplete="off"
          aria-labelledby={labelId}
          width="11rem"
          inputWidth="11rem"
          units={units}
          value={entry.text}
          error={entry.error}
          onChange={event => setEntry({ value, text: event.target.value, error: null })}
          onBlur={() => void save()}
          onKeyDown={event => {
            // Enter saves through the blur handler, so there is one path to save and no second
            // call.
            if (event.key === 'Enter') event.currentTarget.blur();
          }}
        />
      }
    />
  );
}
