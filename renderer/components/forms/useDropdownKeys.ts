/*
 * Gives a custom dropdown its keyboard behaviour. A key press passes through handleKeyDown, which
 * opens or closes the list, chooses an option, or moves the active one and scrolls to it. The
 * caller owns the open state and the value; the hook remembers only where the user has moved and
 * what was typed recently. Choosing doesn't close the list here, which is left to `choose`.
 */
import { type KeyboardEvent, useRef, useState } from 'react';
import type { DropdownOption } from './DropdownOptionRow.tsx';

/** Letters that follow each other faster than this belong to one word. */
const TYPING_PAUSE = 700;

export interface UseDropdownKeysOptions {
  options: readonly DropdownOption[];
  currentValue: string;
  isOpen: boolean;
  setIsOpen: (isOpen: boolean) => void;
  choose: (option: DropdownOption) => void;
  scrollTo: (index: number) => void;
}

export interface DropdownKeys {
  /** The option that Enter would choose; -1 for none. */
  activeIndex: number;
  setActiveIndex: (index: number) => void;
  handleKeyDown: (event: KeyboardEvent) => void;
}

/** The keys of a native select: arrows, Home, End, Enter, space, Escape, and the first letters of a name. */
export function useDropdownKeys({
  options,
  currentValue,
  isOpen,
  setIsOpen,
  choose,
  scrollTo,
}: UseDropdownKeysOptions): DropdownKeys {
  // This is -1 when no option has the current value, and the code below copes with that.
  const currentIndex = options.findIndex(({ value }) => value === currentValue);
  // Null until the user moves within the open list; so long, the current value's option is the
  // active one.
  const [movedIndex, setMovedIndex] = useState<number | null>(null);
  const typed = useRef({ text: '', at: 0 });
  // Forgets the move during rendering once the list is closed, so the next opening starts from the
  // current value again. The null check keeps this from rendering without end.
  if (!isOpen && movedIndex !== null) setMovedIndex(null);
  const activeIndex = movedIndex ?? currentIndex;

  /** Goes to the first option from `start` on that can be chosen. */
  function moveFrom(start: number, step: 1 | -1): void {
    // Disabled options are stepped over, and there is no wrapping. With four options and the last
    // disabled, ArrowDown on index 2 tries 3, then 4, finds nothing there and leaves the active
    // option as it is.
    let index = start;
    while (options[index]?.disabled) index += step;
    if (options[index]) moveTo(index);
  }

  function moveTo(index: number): void {
    setMovedIndex(index);
    scrollTo(index);
  }

  function moveToName(letter: string, now: number): void {
    const isNewWord = now - typed.current.at > TYPING_PAUSE;
    const text = (isNewWord ? '' : typed.current.text) + letter.toLowerCase();
    typed.current = { text, at: now };
    // One letter again and again goes through all names that begin with it.
    const isRepeated = new Set(text).size === 1;
    // A longer word may still fit the active option, so the search includes it: "b" then "e" stays
    // on "Berlin". A single or repeated letter begins one further on, so that it moves ahead.
    const start = isRepeated ? activeIndex + 1 : Math.max(activeIndex, 0);
    const searched = isRepeated ? text[0]! : text;
    // All indices once, wrapping at the end: a start of 3 among four options gives 3, 0, 1, 2.
    // With nothing active the start is 0.
    const inOrder = options.map((_, offset) => (start + offset) % options.length);
    const found = inOrder.find(index => {
      const { name, disabled } = options[index]!;
      return !disabled && name.toLowerCase().startsWith(searched);
    });
    if (found !== undefined) moveTo(found);
  }

  function handleKeyDown(event: KeyboardEvent): void {
    const { key } = event;
    const isModified = event.ctrlKey || event.metaKey || event.altKey;
    const isTyping = typed.current.text !== '' && event.timeStamp - typed.current.at <= TYPING_PAUSE;
    // Named keys such as "Enter" are longer than one character. A space belongs to a name only in
    // the middle of typing in an open list; otherwise it opens the list or chooses.
    const isLetter = key.length === 1 && !isModified && (key !== ' ' || (isOpen && isTyping));

    // Tab keeps its normal way to the next field, and an empty list can't be opened by key.
    if (options.length === 0 || key === 'Tab') return;
    if (!isOpen) {
      if (!isLetter && !['ArrowDown', 'ArrowUp', 'Enter', ' '].includes(key)) return;
      event.preventDefault();
      setIsOpen(true);
      // Comes in the same event as the opening, so both changes are rendered together. A move made
      // while the list stays closed would be reset.
      if (isLetter) moveToName(key, event.timeStamp);
      return;
    }
    if (isLetter) moveToName(key, event.timeStamp);
    else if (key === 'ArrowDown') moveFrom(activeIndex + 1, 1);
    else if (key === 'ArrowUp') moveFrom(activeIndex === -1 ? options.length - 1 : activeIndex - 1, -1);
    else if (key === 'Home') moveFrom(0, 1);
    else if (key === 'End') moveFrom(options.length - 1, -1);
    else if (key === 'Escape') setIsOpen(false);
    else if (key === 'Enter' || key === ' ') {
      // Undefined when the active index is -1. Enter and space are still marked as handled then,
      // so they don't submit a form around it.
      const option = options[activeIndex];
      if (option && !option.disabled) choose(option);
    } else return;
    event.preventDefault();
  }

  // Sets the index without scrolling, unlike the moves by key.
  return { activeIndex, setActiveIndex: setMovedIndex, handleKeyDown };
}
