/*
 * A slideout with one number field, shared by modules whose target is a single value. The typed
 * text is the only state; the number, its rounded form and the error are derived from it on each
 * render. Confirming passes the rounded number to `onConfirm`, then empties the field and closes.
 */
import {
  type ReactElement,
  type ReactNode,
  type SubmitEvent,
  useEffect,
  useId,
  useRef,
  useState,
} from 'react';
import { SubmitPrimaryButton } from '#components/buttons/SubmitPrimaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { Slideout } from '#components/overlays/Slideout.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { ANY_NUMBER, getSyntaxError, readNumber } from '#core/helpers/numeric-input.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface ModuleSlideoutProps {
  module: AttachedModule;
  isExpanded: boolean;
  onCloseClick: () => void;
}

interface NumberSlideoutProps extends Omit<ModuleSlideoutProps, 'module'> {
  title: string;
  description: string;
  /** Stands between the description and the field. */
  children?: ReactNode;
  fieldTitle: string;
  /** Both ends are allowed. */
  limits: readonly [min: number, max: number];
  unit: string;
  /** For a module that takes only some numbers: the one that it gets, and how the user is told of it. */
  round?: { to: (value: number) => number; describe: (value: number) => string };
  onConfirm: (value: number) => void;
}

/** Asks for a module's new target. It closes without waiting for the robot. */
export function NumberSlideout({
  isExpanded,
  onCloseClick,
  title,
  description,
  children,
  fieldTitle,
  limits: [min, max],
  unit,
  round,
  onConfirm,
}: NumberSlideoutProps): ReactElement {
  const { t } = useTranslation('device_details');
  const formId = useId();
  const fieldRef = useRef<HTMLInputElement>(null);
  const [entry, setEntry] = useState('');
  const typedValue = readNumber(entry);
  // Rounding comes before the range check. With an upper limit of 20 and `Math.trunc`, a typed
  // 20.9 becomes 20 and is accepted, and the note under the field says so. Null means that the
  // text gives no number.
  const value = typedValue === null || !round ? typedValue : round.to(typedValue);
  // Written as a negated "inside" test so that NaN, which fails both comparisons, counts as out of
  // range too. Both limits themselves pass.
  const isOutOfRange = value !== null && !(value >= min && value <= max);
  const error = isOutOfRange ? t('input_out_of_range') : getSyntaxError(entry, ANY_NUMBER, t);

  // Runs when `isExpanded` changes, not on each keystroke, so typing or a new parent render
  // doesn't pull the focus back.
  useEffect(() => {
    if (isExpanded) fieldRef.current?.focus();
  }, [isExpanded]);

  // Empties the text first, so the next opening doesn't start with an old entry.
  function close(): void {
    setEntry('');
    onCloseClick();
  }

  // Without `preventDefault` the browser would submit the form itself and reload the page. The
  // guard repeats the button's condition and narrows `value` to a number for `onConfirm`.
  function submit(event: SubmitEvent): void {
    event.preventDefault();
    if (value === null || isOutOfRange) return;
    onConfirm(value);
    close();
  }

  // The confirm button stands in the footer, outside the form, and is tied to it by `formId`;
  // pressing Enter in the field takes the same path through `submit`.
  return (
    <Slideout
      title={title}
      isExpanded={isExpanded}
      onCloseClick={close}
      footer={
        <SubmitPrimaryButton form={formId} value={t('confirm')} disabled={value === null || isOutOfRange} />
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {description}
        </StyledText>
        {children}
        <form id={formId} onSubmit={submit} noValidate>
          <InputField
            ref={fieldRef}
            inputMode="decimal"
            autoComplete="off"
            title={fieldTitle}
            units={unit}
            value={entry}
            onChange={event => setEntry(event.target.value)}
            caption={t('module_status_range', { min, max, unit })}
            error={error}
          />
          {round && value !== null && value !== typedValue && !isOutOfRange && (
            <StyledText as="p" role="status" desktopStyle="captionRegular">
              {round.describe(value)}
            </StyledText>
          )}
        </form>
      </LayoutBox>
    </Slideout>
  );
}
