/*
 * Edits a number as text, with a keyboard on the page that is given the field's ref. The text is
 * validated at each render, and the result feeds both the error under the field and the decision
 * in `goBack`. The parameter itself changes only when the user goes back with a valid number.
 */
import { type ReactElement, useRef, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getSyntaxError, validateNumericInput, writeNumber } from '#core/helpers/numeric-input.ts';
import {
  formatRunTimeParameterLimit,
  formatRunTimeParameterRange,
} from '#definitions/protocol/run-time-parameters.ts';
import type { NumberParameter } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { NumericalKeyboard } from '../../keyboards/NumericalKeyboard.tsx';
import styles from './parameters.module.css';

interface ChooseNumberProps {
  parameter: NumberParameter;
  setParameter: (parameter: NumberParameter) => void;
  handleGoBack: () => void;
}

/** Takes a number. The way back saves it, and stays closed for one that the protocol doesn't allow. */
export function ChooseNumber({ parameter, setParameter, handleGoBack }: ChooseNumberProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  const fieldRef = useRef<HTMLInputElement>(null);
  const { type, displayName, description, suffix, min, max } = parameter;
  // Text rather than a number, so that something half typed, such as "1.", can stay in the field.
  const [text, setText] = useState(writeNumber(parameter.value));
  // A minus sign is allowed whatever the range. With limits of 1 and 10, "-3" is then reported as
  // out of range and not as bad syntax.
  const rules = { allowNegative: true, allowDecimal: type === 'float', min, max };
  const input = validateNumericInput(text, rules);
  // `getError` is hoisted, but it reads `input`, so this call has to stay below that line.
  const error = getError();

  function getError(): string | null {
    if (input.result !== 'rangeError') return getSyntaxError(text, rules, t);
    // Limits are written in the parameter's own format: a float's limit of 2 is shown as "2.0".
    const format = (limit: number | undefined) => formatRunTimeParameterLimit(parameter, limit);
    return t('value_out_of_range', { min: format(min), max: format(max) });
  }

  function goBack(): void {
    // An empty field isn't a success, yet it has no error of its own, hence the generic message.
    // Returning here keeps the page open with the text as typed.
    if (input.result !== 'success') {
      makeSnackbar(error ?? t('value_out_of_range_generic'));
      return;
    }
    setParameter({ ...parameter, value: input.data });
    handleGoBack();
  }

  return (
    <>
      <ChildNavigation
        header={formatText(displayName, 'capitalize')}
        onClickBack={goBack}
        buttonText={t('restore_default')}
        buttonType="tertiaryLowLight"
        onClickButton={() => setText(writeNumber(parameter.default))}
      />
      <div className={styles.number}>
        <div className={styles.column}>
          {description && <StyledText oddStyle="level4HeaderRegular">{description}</StyledText>}
          <TouchInputField
            ref={fieldRef}
            autoFocus
            type="text"
            inputMode="decimal"
            label={displayName}
            units={suffix ?? undefined}
            placeholder={writeNumber(parameter.default)}
            caption={formatRunTimeParameterRange(parameter)}
            error={error}
            value={text}
            onChange={event => setText(event.target.value)}
          />
        </div>
        <NumericalKeyboard
          inputElementRef={fieldRef}
          isDecimal={type === 'float'}
          hasHyphen={min !== undefined && min < 0}
        />
      </div>
    </>
  );
}
