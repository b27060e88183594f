/*
 * Puts the toggle and useCursorAtEnd into a small password form and uses it as a person would:
 * type, show, type on, hide.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useRef, useState } from 'react';
import { expect, test } from 'vitest';
import { PasswordVisibilityToggle } from './PasswordVisibilityToggle.tsx';
import { useCursorAtEnd } from './useCursorAtEnd.ts';

function PasswordField() {
  const [isVisible, setIsVisible] = useState(false);
  const field = useRef<HTMLInputElement>(null);
  useCursorAtEnd(field, isVisible, true);
  return (
    <>
      <input ref={field} aria-label="password" type={isVisible ? 'text' : 'password'} />
      <PasswordVisibilityToggle isVisible={isVisible} onToggle={() => setIsVisible(!isVisible)} iconOnly />
    </>
  );
}

test('who looks at the password goes on typing at its end', async () => {
  const user = userEvent.setup();
  render(<PasswordField />);
  const field = screen.getByLabelText<HTMLInputElement>('password');
  // Rendering the field alone must not take the focus.
  expect(document.activeElement).toBe(document.body);
  await user.type(field, 'secre');
  // With the cursor at the start, the next letter would land before "secre" if showing the
  // password didn't move it to the end.
  field.setSelectionRange(0, 0);
  const toggle = screen.getByRole('button', { pressed: false });
  await user.click(toggle);
  expect([field.type, document.activeElement]).toEqual(['text', field]);
  await user.keyboard('t');
  expect(field.value).toBe('secret');
  await user.click(toggle);
  // Hiding moves it too: 6 is the length of "secret".
  expect([field.type, field.selectionStart]).toEqual(['password', 6]);
});
