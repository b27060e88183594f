import { getTypedCharacters } from '#core/access/keyboard-layouts.ts';

/* Rows of keys with blanks between them; a name in braces is a control key. */

export const ALPHANUMERIC_LAYOUTS = {
  default: ['q w e r t y u i o p', '{numbers} a s d f g h j k l', '{ABC} z x c v b n m {backspace}'],
  shift: ['Q W E R T Y U I O P', '{numbers} A S D F G H J K L', '{abc} Z X C V B N M {backspace}'],
  numbers: ['1 2 3', '4 5 6', '7 8 9', '{abc} 0 {backspace}'],
};

const DIGITS = ['1 2 3', '4 5 6', '7 8 9'];

export const NUMERICAL_LAYOUTS = {
  intKeyboard: [...DIGITS, '0 {backspace}'],
  intNegKeyboard: [...DIGITS, '0 - {backspace}'],
  floatKeyboard: [...DIGITS, '0 . {backspace}'],
  floatNegKeyboard: [...DIGITS, '0 . - {backspace}'],
};

export const CONTROL_KEY_LABELS = {
  '{numbers}': '123',
  '{shift}': 'ABC',
  '{ABC}': 'ABC',
  '{abc}': 'abc',
  '{symbols}': '#+=',
  '{space}': 'space',
  '{backspace}': 'del',
  '{return}': 'return',
};

const ALPHANUMERIC_CHARACTERS = getTypedCharacters(ALPHANUMERIC_LAYOUTS);

/** The first character that the alphanumeric keyboard can't type; null when it can type them all. */
export function findFirstUntypeableCharacter(text: string): string | null {
  return [...text].find(character => !ALPHANUMERIC_CHARACTERS.has(character)) ?? null;
}
