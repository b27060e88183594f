import chineseKeyboard from 'simple-keyboard-layouts/build/layouts/chinese.js';

/*
 * What the touchscreen's full keyboard types. Rows of keys with blanks between them; a name in braces is a
 * control key. The keyboard is drawn from it, and passwords hold only what can be typed on it.
 */

const LAST_ROW = '{globe} {space} {return}';

export const FULL_KEYBOARD_LAYOUTS = {
  default: [
    'q w e r t y u i o p',
    '{numbers} a s d f g h j k l',
    '{shift} z x c v b n m {backspace}',
    LAST_ROW,
  ],
  shift: [
    'Q W E R T Y U I O P',
    '{numbers} A S D F G H J K L',
    '{shift} Z X C V B N M {backspace}',
    LAST_ROW,
  ],
  symbols: ['[ ] { } % ^ +', '{abc} _ \\ | < > # =', "{numbers} . , ? ! ' * ~ {backspace}", LAST_ROW],
  numbers: [
    '1 2 3 4 5 6 7 8 9 0',
    '{abc} - / : ; ( ) $ & @ "',
    "{symbols} . , ? ! ' * ~ {backspace}",
    LAST_ROW,
  ],
} as const;

/** The characters that are offered for a typed syllable, with blanks between them. */
export const CHINESE_CANDIDATES =
  // The library's types leave them out.
  (chineseKeyboard as unknown as { layoutCandidates: Record<string, string> }).layoutCandidates;

/** All that the keys of some layouts type. */
export function getTypedCharacters(layouts: Readonly<Record<string, readonly string[]>>): Set<string> {
  const keys = Object.values(layouts).flatMap(rows => rows.flatMap(row => row.split(' ')));
  return new Set(keys.filter(key => !/^\{\w+\}$/.test(key)));
}
