/*
 * Checks the generated custom properties, their use across the stylesheets under `renderer`, and
 * the choice of legacy text classes. The second test works on the source text with regular
 * expressions, so it needs no browser, but it does need to run from the folder that contains
 * `renderer`.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { globalStylesheet, rootProperties } from './global-stylesheet.ts';
import { legacyTextClass } from './text-styles.ts';

test('declares the tokens as custom properties', () => {
  // Compares only the listed entries, so other tokens can be added freely.
  expect(rootProperties()).toMatchObject({
    'grey-60': '#4a4c4e',
    'green-50': 'var(--green-50-non-touchscreen)',
    'green-50-touchscreen': '#1ca850',
    'transparent-black-40': '#16212d66',
    'spacing-5': '1rem', // of the older scale
    'spacing-8': '0.5rem', // of both
    'border-radius-full': '50rem',
    'font-size-19': '1.1875rem',
    'z-index-blocking-modal-details': 25,
    'z-index-login-modal': 105,
  });
  // This layer is for code only and must not reach the stylesheets.
  expect(rootProperties()).not.toHaveProperty('z-index-encryption-key-modal');
});

test('no stylesheet of the windows reads a custom property that nobody sets', () => {
  const files = readdirSync('renderer', { recursive: true, encoding: 'utf8' });
  const read = (ending: RegExp) =>
    files
      .filter(file => ending.test(file))
      .map(file => ({ file, text: readFileSync(`renderer/${file}`, 'utf8') }));
  const stylesheets = [...read(/\.css$/), { file: 'global stylesheet', text: globalStylesheet() }];
  // A quoted name such as '--fill-percent' in a component counts as set, because components pass
  // such properties through `style`.
  const code = read(/\.tsx$/).flatMap(({ text }) => names(text, /['"]--([\w-]+)['"]/g));
  const declared = new Set([...Object.keys(rootProperties()), ...code]);

  const unknown = stylesheets.flatMap(({ file, text }) => {
    // A property declared in a stylesheet counts for that stylesheet only, not for the others.
    const own = new Set(names(text, /--([\w-]+)\s*:/g));
    // The bracket must close right after the name, so a `var()` with a fallback value is not
    // checked.
    const used = names(text, /var\(--([\w-]+)\)/g);
    return used.filter(name => !declared.has(name) && !own.has(name)).map(name => `${file}: --${name}`);
  });
  expect(unknown).toEqual([]);
});

test.each([
  ['p', undefined, 'legacy_text_p'],
  ['label', 600, 'legacy_text_labelSemiBold'],
  ['h4', 700, 'legacy_text_h4Bold'],
  ['h2', 500, 'legacy_text_h2'],
  ['h1', 600, undefined],
  ['span', undefined, undefined],
  [undefined, undefined, undefined],
])('legacy text %s of weight %s has the class %s', (tag, weight, expected) => {
  expect(legacyTextClass(tag, weight)).toBe(expected);
});

/**
 * Returns the first capture group of each match; the pattern needs the `g` flag, or `matchAll`
 * throws.
 */
function names(text: string, pattern: RegExp): string[] {
  return Array.from(text.matchAll(pattern), match => match[1]!);
}
