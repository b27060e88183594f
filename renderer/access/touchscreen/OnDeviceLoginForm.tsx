/*
 * Renders one page of the touchscreen login with one text or password field, its keyboard and the
 * buttons to go on, go back or cancel. The value and the error belong to the caller, and only the
 * visibility of a password is kept here. The main button and the keyboard's return key both end in
 * submit, which passes them on unless a request is running.
 */
import { type ReactElement, useRef, useState } from 'react';
import { TouchInputField } from '#components/touchscreen/TouchInputField.tsx';
import { PasswordVisibilityToggle } from '#core/access/PasswordVisibilityToggle.tsx';
import { useCursorAtEnd } from '#core/access/useCursorAtEnd.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '#renderer/touchscreen/chrome/ChildNavigation.tsx';
import { FullScreenDialog } from './FullScreenDialog.tsx';

export interface OnDeviceLoginFormProps {
  title: string;
  label: string;
  value: string;
  onChange: (value: string) => void;
  error: string | null;
  isPassword?: boolean;
  /** Whether the main button ends the login; else it leads to the next step. */
  isLastStep?: boolean;
  /**
   * While this is set, submitting and going back are blocked, but cancelling still works.
   */
  isAuthLoading?: boolean;
  onSubmit: () => void;
  /** Without it there is no way back. */
  onBack?: () => void;
  onCancel: () => void;
  zIndex: number;
}

/** One step of the login: a page with a single field. Each step is a form of its own, by its key. */
export function OnDeviceLoginForm({
  title,
  label,
  value,
  onChange,
  error,
  isPassword = false,
  isLastStep = false,
  isAuthLoading = false,
  onSubmit,
  onBack,
  onCancel,
  zIndex,
}: OnDeviceLoginFormProps): ReactElement {
  const { t } = useTranslation('shared');
  // One ref for the field and the dialog, so that the keyboard types into the same element that
  // the page shows.
  const fieldRef = useRef<HTMLInputElement>(null);
  // Starts hidden with each new key, so a password made visible in one step isn't shown in the
  // next.
  const [isVisible, setIsVisible] = useState(false);
  useCursorAtEnd(fieldRef, isVisible, isPassword);

  function submit(): void {
    // A disabled button doesn't cover the return key, which reaches this through the dialog's
    // form. Without the check a second press could send the same request twice.
    if (!isAuthLoading) onSubmit();
  }

  return (
    <FullScreenDialog title={title} zIndex={zIndex} fieldRef={fieldRef} onSubmit={submit}>
      <ChildNavigation
        header={title}
        onClickBack={isAuthLoading ? undefined : onBack}
        buttonText={formatText(t(isLastStep ? 'confirm' : 'next'), 'capitalize')}
        iconName={isAuthLoading ? 'qm-spinner' : undefined}
        iconPlacement={isAuthLoading ? 'startIcon' : undefined}
        buttonIsDisabled={isAuthLoading}
        onClickButton={submit}
        secondaryButtonProps={{
          buttonType: 'tertiaryLowLight',
          buttonText: formatText(t('cancel'), 'capitalize'),
          // Wrapped so that the click event isn't handed to the caller.
          onClick: () => onCancel(),
        }}
      />
      <TouchInputField
        ref={fieldRef}
        autoFocus
        autoComplete="off"
        autoCapitalize="off"
        spellCheck={false}
        type={isPassword && !isVisible ? 'password' : 'text'}
        label={label}
        value={value}
        error={error}
        onChange={event => onChange(event.target.value)}
        accessory={
          isPassword && (
            <PasswordVisibilityToggle isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} />
          )
        }
      />
    </FullScreenDialog>
  );
}
