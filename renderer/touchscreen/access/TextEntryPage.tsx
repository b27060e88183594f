/*
 * Takes one line of text on the touchscreen with a keyboard of its own, and can hide what is
 * typed. The text belongs to the caller and returns as a prop after each change, while the error,
 * the visibility and the state of the keyboard are kept here. The form and the continue button
 * share one path, which trims the text, has it checked and then either shows the problem or hands
 * the text on.
 */
import clsx from 'clsx';
import { type FormEvent, type ReactElement, useRef, useState } from 'react';
import { StepMeter } from '#components/status/StepMeter.tsx';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { PasswordVisibilityToggle } from '#core/access/PasswordVisibilityToggle.tsx';
import { useCursorAtEnd } from '#core/access/useCursorAtEnd.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import { AccordionKeyboard } from '../keyboards/AccordionKeyboard.tsx';
import { FullKeyboard } from '../keyboards/FullKeyboard.tsx';
import styles from './access.module.css';

/** Of a flow: it shows how far the user has got. */
export interface FlowStep {
  currentStep: number;
  totalSteps: number;
}

export interface TextEntryPageProps {
  title: string;
  label: string;
  caption?: string;
  /**
   * The field shows this and nothing else, so `onChange` must lead to a new value here or typing
   * has no effect.
   */
  text: string;
  onChange: (text: string) => void;
  /** Gets the text without the blanks around it. Null: it can be taken. */
  getError: (text: string) => string | null;
  /** What is typed stays hidden until the user wants to see it. */
  isPassword?: boolean;
  continueText: string;
  cancelText: string;
  isLoading?: boolean;
  /** Gets the text without the blanks around it. */
  onContinue: (text: string) => void;
  onCancel: () => void;
  onClickBack: () => void;
  step?: FlowStep;
}

/** Takes one line of text. */
export function TextEntryPage({
  title,
  label,
  caption,
  text,
  onChange,
  getError,
  isPassword = false,
  continueText,
  cancelText,
  isLoading = false,
  onContinue,
  onCancel,
  onClickBack,
  step,
}: TextEntryPageProps): ReactElement {
  const fieldRef = useRef<HTMLInputElement>(null);
  const [error, setError] = useState<string | null>(null);
  const [isVisible, setIsVisible] = useState(false);
  const [isKeyboardOpen, setIsKeyboardOpen] = useState(true);
  useCursorAtEnd(fieldRef, isVisible, isPassword);

  // Clears up before moving on. If the next step of a flow reuses this component, its state lives
  // on, and an old error or a password made visible would otherwise carry over.
  function leave(next: () => void): void {
    setError(null);
    setIsVisible(false);
    next();
  }

  function submit(): void {
    // The disabled button doesn't stop a submit that comes from the form itself.
    if (isLoading) return;
    // For " anna " both the check and `onContinue` get "anna", while the caller's own text keeps
    // its blanks.
    const entry = text.trim();
    const problem = getError(entry);
    if (problem === null) leave(() => onContinue(entry));
    else setError(problem);
  }

  return (
    <form
      className={clsx(styles.entry, isKeyboardOpen && styles.above_keyboard)}
      onSubmit={(event: FormEvent) => {
        // Without this the browser would send the form and load the page anew.
        event.preventDefault();
        submit();
      }}
    >
      {step && (
        <div className={styles.step_meter}>
          <StepMeter {...step} />
        </div>
      )}
      <ChildNavigation
        header={title}
        {...(step && { top: '0.75rem' })}
        onClickBack={() => leave(onClickBack)}
        buttonText={continueText}
        onClickButton={submit}
        buttonIsDisabled={isLoading}
        iconName={isLoading ? 'qm-spinner' : undefined}
        iconPlacement={isLoading ? 'startIcon' : undefined}
        secondaryButtonProps={{
          buttonText: cancelText,
          buttonType: 'secondary',
          buttonCategory: 'rounded',
          onClick: onCancel,
        }}
      />
      <TouchInputField
        // Another field takes the focus anew.
        key={label}
        ref={fieldRef}
        autoFocus
        autoComplete="off"
        spellCheck={false}
        type={isPassword && !isVisible ? 'password' : 'text'}
        borderRadius="8px"
        label={label}
        caption={error === null ? caption : null}
        error={error}
        value={text}
        onChange={event => {
          onChange(event.target.value);
          // Nothing is checked while typing until a submit has failed. After that, plain text is
          // checked at each change, using the event's value because `text` is still the old one.
          // For a password the error just goes away until the next submit.
          if (error !== null) setError(isPassword ? null : getError(event.target.value.trim()));
        }}
        accessory={
          isPassword && (
            <PasswordVisibilityToggle isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} />
          )
        }
      />
      <div className={styles.keyboard}>
        <AccordionKeyboard
          isOpen={isKeyboardOpen}
          onToggle={() => setIsKeyboardOpen(!isKeyboardOpen)}
          inputRef={fieldRef}
        >
          <FullKeyboard inputElementRef={fieldRef} />
        </AccordionKeyboard>
      </div>
    </form>
  );
}
