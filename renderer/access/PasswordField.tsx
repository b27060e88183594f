/*
 * Wraps `InputField` with a button at its right that switches the input between the types
 * 'password' and 'text'. Whether the text can be read is kept here and starts as hidden for each
 * mounted field, while the text itself belongs to the parent.
 */
import { type ReactElement, useRef, useState } from 'react';
import { InputField, type InputFieldProps } from '#components/forms/InputField.tsx';
import { PasswordVisibilityToggle } from '#core/access/PasswordVisibilityToggle.tsx';
import { useCursorAtEnd } from '#core/access/useCursorAtEnd.ts';

export interface PasswordFieldProps
  extends Pick<InputFieldProps, 'name' | 'title' | 'error' | 'autoFocus' | 'onBlur'> {
  value: string;
  /**
   * Gets the text itself, not the change event that `InputField` passes on.
   */
  onChange: (value: string) => void;
}

/** What is typed stays hidden until the user wants to see it. */
export function PasswordField({ onChange, ...props }: PasswordFieldProps): ReactElement {
  const inputRef = useRef<HTMLInputElement>(null);
  const [isVisible, setIsVisible] = useState(false);
  useCursorAtEnd(inputRef, isVisible, true);
  return (
    <InputField
      {...props}
      ref={inputRef}
      type={isVisible ? 'text' : 'password'}
      autoComplete="off"
      onChange={event => onChange(event.target.value)}
      rightElement={
        <PasswordVisibilityToggle iconOnly isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} />
      }
    />
  );
}
