/*
 * Drives the drawn keyboards through the DOM and checks what reaches the field beside them. The
 * Page and Accordion components below hold the field and its state as a real page would, so each
 * test covers the whole path from a key press to the value that React renders. The keys are found
 * by their data-skbtn attribute, which carries the same names as the layouts, braces included. One
 * test runs on fake timers and moves the clock by hand.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { type ReactElement, useRef, useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { AccordionKeyboard } from './AccordionKeyboard.tsx';
import { FullKeyboard } from './FullKeyboard.tsx';
import { findFirstUntypeableCharacter } from './layouts.ts';

// Puts the real clock back even when a test fails half-way, so the fake one can't leak into the
// next test.
afterEach(() => void vi.useRealTimers());

/**
 * Presses the keys one after another. Each is looked up only when its turn comes, because a key
 * such as {shift} may have replaced the keys that were drawn before.
 */
function press(...keys: string[]): void {
  for (const key of keys) {
    const element = document.querySelector(`[data-skbtn="${key}"]`)!;
    fireEvent.pointerDown(element);
    fireEvent.pointerUp(element);
    fireEvent.click(element);
  }
}

/**
 * The text lives in React state and the input is controlled, so a typed character stays only if
 * onChange hears of it. Suggest changes the text without the keyboard's knowledge.
 */
function Page({ type, onSubmit }: { type?: string; onSubmit?: () => void }): ReactElement {
  const fieldRef = useRef<HTMLInputElement>(null);
  const [text, setText] = useState('Marigold');
  return (
    <form action={onSubmit}>
      <input
        ref={fieldRef}
        type={type}
        aria-label="field"
        value={text}
        onChange={event => setText(event.target.value)}
      />
      <button type="submit">Save</button>
      <button type="button" onClick={() => setText('Juniper')}>
        Suggest
      </button>
      <FullKeyboard inputElementRef={fieldRef} />
    </form>
  );
}

test('types at the caret of the field, also after the page has changed its text', () => {
  const onSubmit = vi.fn();
  renderWithRobot(<Page onSubmit={onSubmit} />);
  const field = screen.getByRole<HTMLInputElement>('textbox');
  field.setSelectionRange(4, 4);
  // The caret stands after "Mari", so X and { go in there one by one: "MariXgold", then
  // "MariX{gold". The last name is the plain brace character, not a control key.
  press('{shift}', 'X', '{numbers}', '{symbols}', '{');
  expect(field.value).toBe('MariX{gold');
  fireEvent.click(screen.getByText('Suggest'));
  field.setSelectionRange(0, 3);
  // The page has put "Juniper" in the field by now. Backspace removes the selected "Jun", which
  // leaves "iper", and d goes in at 0: "diper" with the caret at 1. A keyboard that kept its own
  // copy would still work on "MariX{gold".
  press('{backspace}', '{abc}', 'd');
  expect(field.value).toBe('diper');
  expect(field.selectionStart).toBe(1);
  press('{return}');
  expect(onSubmit).toHaveBeenCalledOnce();
});

test.each([
  ['text', true],
  ['password', false],
])('offers characters for the syllables in a field of the type %s: %s', (type, isOffered) => {
  renderWithRobot(<Page type={type} />);
  // Looked up by its label, since a password input has no textbox role. The field is emptied so
  // that the syllable stands alone.
  fireEvent.change(screen.getByLabelText('field'), { target: { value: '' } });
  press('{globe}', 'r', 'o', 'n', 'g');
  expect(screen.queryByText('容') !== null).toBe(isOffered);
});

test('names the language for a moment after each switch', () => {
  vi.useFakeTimers();
  renderWithRobot(<Page />);
  const getLabel = () => document.querySelector('[data-skbtn="{space}"]')!.textContent;
  press('{globe}');
  expect(getLabel()).toBe('简体拼音');
  // The second switch comes 600 ms after the first. Another 600 ms later its name still shows,
  // though 1200 ms have passed since the first, so a switch starts the time anew. At 800 ms after
  // the second the name is gone.
  act(() => vi.advanceTimersByTime(600));
  press('{globe}');
  act(() => vi.advanceTimersByTime(600));
  expect(getLabel()).toBe('English (US)');
  act(() => vi.advanceTimersByTime(200));
  expect(getLabel()).toBe('space');
});

function Accordion({ onToggle, isOpen }: { onToggle: () => void; isOpen: boolean }): ReactElement {
  const inputRef = useRef<HTMLInputElement>(null);
  return (
    <>
      <input ref={inputRef} />
      <AccordionKeyboard isOpen={isOpen} onToggle={onToggle} inputRef={inputRef}>
        keys
      </AccordionKeyboard>
    </>
  );
}

// While the keyboard is open, a key that writes a character toggles it and a named key such as
// WakeUp doesn't. While it is closed, the letter does nothing and Escape toggles it.
test.each([
  ['a', true, 1],
  ['WakeUp', true, 0],
  ['a', false, 0],
  ['Escape', false, 1],
])('a real key %s, while the keyboard is open: %s, toggles it %i times', (key, isOpen, times) => {
  const onToggle = vi.fn();
  renderWithRobot(<Accordion isOpen={isOpen} onToggle={onToggle} />);
  // Sent to the window first, outside the field: such a key must not count, whatever the row says.
  fireEvent.keyDown(window, { key });
  expect(onToggle).not.toHaveBeenCalled();
  fireEvent.keyDown(screen.getByRole('textbox'), { key });
  expect(onToggle).toHaveBeenCalledTimes(times);
});

test('finds what a robot name may not hold', () => {
  // The hyphen at index 3 is the first character that no row of the alphanumeric layouts holds.
  // "Lab1" needs the shift, default and numbers layouts together.
  expect(findFirstUntypeableCharacter('Lab-1 b')).toBe('-');
  expect(findFirstUntypeableCharacter('Lab1')).toBeNull();
});
