/*
 * Lets the user type a number on a touchscreen and says what is wrong with it. The parent owns the
 * text and the rules; the message is worked out again from both on each render.
 */
import { type ReactElement, useRef } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { getSyntaxError, type NumericInputRules, validateNumericInput } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { NumericalKeyboard } from '../../touchscreen/keyboards/NumericalKeyboard.tsx';
import styles from './settings.module.css';

interface NumberEntryProps {
  label: string;
  rules: NumericInputRules;
  text: string;
  onChange: (text: string) => void;
  description?: string;
  /** Gives way to what is wrong with the number. */
  hint?: string;
  /** For when no number is in the range. */
  noRoomText?: string;
}

/** A field beside its number pad. */
export function NumberEntry({
  label,
  rules,
  text,
  onChange,
  description,
  hint,
  noRoomText,
}: NumberEntryProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  // The field and the number pad share this ref, which is how the pad knows the input it types
  // into.
  const fieldRef = useRef<HTMLInputElement>(null);
  // These defaults serve the messages below. The validation gets the rules as they came.
  const { allowDecimal, allowNegative, min = 0, max = Infinity } = rules;
  const error = getError();

  function getError(): string | null {
    // Syntax goes first, since a range means nothing for text that isn't a number.
    const syntaxError = getSyntaxError(text, rules, t);
    if (syntaxError !== null) return syntaxError;
    const isOutOfRange = validateNumericInput(text, rules).result === 'rangeError';
    // A range without an end can't be told.
    if (isOutOfRange && max === Infinity) return t('shared:enter_a_valid_number');
    // Stands before the exit below, so that an impossible range is told even when the text gave no
    // range error.
    if (noRoomText && min > max) return noRoomText;
    if (!isOutOfRange) return null;
    // The ends of the range are those that can be typed.
    const ends = allowDecimal ? { min, max } : { min: Math.ceil(min), max: Math.floor(max) };
    // With whole numbers, a range of 0 to 12.67 is told as 0 to 12, and a lower end of 0.1 as 1.
    return t('value_out_of_range', ends);
  }

  return (
    <div className={styles.number_entry}>
      <div className={styles.column}>
        {description && <StyledText oddStyle="level4HeaderRegular">{description}</StyledText>}
        <TouchInputField
          ref={fieldRef}
          autoFocus
          autoComplete="off"
          label={label}
          value={text}
          caption={error ? null : hint}
          error={error}
          onChange={event => onChange(event.target.value)}
        />
      </div>
      <NumericalKeyboard inputElementRef={fieldRef} isDecimal={allowDecimal} hasHyphen={allowNegative} />
    </div>
  );
}
