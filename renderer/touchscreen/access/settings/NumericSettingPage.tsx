/*
 * Lets the user enter one whole number with the on-screen keyboard and hands it over when the back
 * button is tapped. The text is kept exactly as typed and judged only at that moment. A suitable
 * number goes to the caller, which then closes the page; anything else leaves the page open with a
 * message under the field.
 */
import { type ReactElement, useRef, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { REASON_MIN_LENGTH_BOUNDS } from '#core/access/access-settings.ts';
import { getSyntaxError, validateNumericInput } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { NumericalKeyboard } from '../../keyboards/NumericalKeyboard.tsx';
import styles from '../access.module.css';

export interface NumericSettingPageProps {
  title: string;
  description?: string;
  label: string;
  caption?: string;
  /**
   * Null opens the page with an empty field, while 0 shows as a digit.
   */
  value: number | null;
  /**
   * When left out, the limits for the length of a reason apply, so a page for another setting has
   * to pass its own.
   */
  bounds?: { min: number; max: number };
  /** Gets the number. There is no other way off the page. */
  onBack: (value: number) => void;
}

/** Takes a whole number. */
export function NumericSettingPage({
  title,
  description,
  label,
  caption,
  value,
  bounds = REASON_MIN_LENGTH_BOUNDS,
  onBack,
}: NumericSettingPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Gives the on-screen keyboard access to the field that it types into.
  const fieldRef = useRef<HTMLInputElement>(null);
  const [text, setText] = useState(value === null ? '' : `${value}`);
  const [error, setError] = useState<string | null>(null);

  // Submits the text. With bounds of 1 and 3000, "1000" is handed over as a number, "3001" brings
  // the message about the maximum, and "1,000" one about its form.
  function goBack(): void {
    const rules = { allowNegative: false, allowDecimal: false, ...bounds };
    const input = validateNumericInput(text, rules);
    if (input.result === 'success') onBack(input.data);
    else if (input.result !== 'rangeError') {
      // Serves when the syntax check has nothing more precise to say, so a refused text never goes
      // without a message.
      const generalText = t('odd_value_is_required', { label: label.toLowerCase() });
      setError(getSyntaxError(text, rules, t, generalText) ?? generalText);
    } else {
      const { min, max } = bounds;
      setError(
        input.type === 'min' ? t('odd_minimum_value_is', { min }) : t('odd_maximum_value_is', { max }),
      );
    }
  }

  return (
    <>
      <ChildNavigation header={title} onClickBack={goBack} />
      <div className={styles.columns}>
        <div className={styles.column}>
          {description && <StyledText oddStyle="level4HeaderRegular">{description}</StyledText>}
          <TouchInputField
            ref={fieldRef}
            autoFocus
            type="text"
            inputMode="numeric"
            label={label}
            caption={caption}
            error={error}
            value={text}
            onChange={event => {
              setText(event.target.value);
              // The message was about the earlier text, so it goes away with the first change.
              setError(null);
            }}
          />
        </div>
        <NumericalKeyboard inputElementRef={fieldRef} />
      </div>
    </>
  );
}
