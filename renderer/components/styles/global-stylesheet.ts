/*
 * Builds the text of the global stylesheet from the token tables. `rootProperties` flattens the
 * tables into one record of names and values, `customProperties` prints such a record as CSS, and
 * `globalStylesheet` sets the result among the base rules and the text classes. All of it is
 * computed from constants, so each call gives the same text.
 */
import { LEGACY_TOKENS } from './legacy-tokens.ts';
import { textStyleRules } from './text-styles.ts';
import { BORDERS, COLORS, SHADOWS, SPACING, STYLESHEET_LAYERS, SWITCHING_COLORS } from './tokens.ts';
import { FONT_FAMILIES } from './typography.ts';

/**
 * In pixels; `inRem` divides them by 16, so 18 becomes `--font-size-18: 1.125rem`.
 */
const FONT_SIZES = [80, 39, 38, 32, 28, 26, 24, 23, 22, 20, 19, 18, 16, 15, 14, 13, 12, 11, 10, 9];
const LINE_HEIGHTS = [96, 48, 42, 36, 28, 24, 20, 18, 16, 12];
const FONT_WEIGHTS = { bold: 700, 'semi-bold': 600, regular: 400, light: 300 };

/** "transparentBlack80" and "MODAL_DETAILS" as a custom property's name has them. */
function dashed(name: string): string {
  // The dashes go in before the lower-casing, since the capitals mark the word boundaries.
  // `green50NonTouchscreen` ends as `green-50-non-touchscreen`, the very name that `switched`
  // refers to.
  return name
    .replace(/([a-z])([A-Z])/g, '$1-$2')
    .replace(/([a-zA-Z])(\d)/g, '$1-$2')
    .replace(/(\d)([A-Z])/g, '$1-$2')
    .replaceAll('_', '-')
    .toLowerCase();
}

function withPrefix(prefix: string, table: Record<string, string | number>): Record<string, string | number> {
  return Object.fromEntries(
    Object.entries(table).map(([name, value]) => [`${prefix}${dashed(name)}`, value]),
  );
}

function inRem(pixels: number[]): Record<string, string> {
  return Object.fromEntries(pixels.map(size => [size, `${size / 16}rem`]));
}

/**
 * Points each short name at one of its two variants, for example `green-50` at
 * `var(--green-50-touchscreen)`.
 */
function switched(to: 'touchscreen' | 'non-touchscreen'): Record<string, string> {
  const names = Object.keys(SWITCHING_COLORS).map(dashed);
  return Object.fromEntries(names.map(name => [name, `var(--${name}-${to})`]));
}

function customProperties(table: Record<string, string | number>): string {
  return Object.entries(table)
    .map(([name, value]) => `  --${name}: ${value};`)
    .join('\n');
}

export function rootProperties(): Record<string, string | number> {
  // `auto` is a keyword for code and gets no custom property.
  const { auto: _, ...spacing } = SPACING;
  // Later entries replace earlier ones of the same name. `switched` must therefore follow
  // `COLORS`, which also holds a fixed value under each short name; the current scales likewise
  // win over the legacy tokens.
  return {
    ...LEGACY_TOKENS,
    ...withPrefix('', COLORS),
    ...switched('non-touchscreen'),
    ...withPrefix('spacing-', spacing),
    ...withPrefix('border-radius-', BORDERS.radius),
    ...withPrefix('shadow-', SHADOWS),
    ...withPrefix('font-size-', inRem(FONT_SIZES)),
    ...withPrefix('line-height-', inRem(LINE_HEIGHTS)),
    ...withPrefix('font-weight-', FONT_WEIGHTS),
    ...withPrefix('font-family-', FONT_FAMILIES),
    ...withPrefix('z-index-', STYLESHEET_LAYERS),
  };
}

/**
 * What every window needs before its first element. The layers let a page's own classes win over the library's,
 * and those of a component over the primitives that it is made of, in whatever order the stylesheets load.
 */
export function globalStylesheet(): string {
  // The first line fixes the order of the layers, where a later one beats an earlier one whatever
  // the specificity. It must precede any other use of these layer names.
  return `@layer base, primitives, components;

@layer base {
:root {
${customProperties(rootProperties())}
}

.enable_touchscreen_colors {
${customProperties(switched('touchscreen'))}
}

*, ::before, ::after { box-sizing: border-box; }

body {
  margin: 0;
  color: var(--black-90);
  background-color: var(--white);
  font: 400 var(--font-size-16)/var(--line-height-24) var(--font-family-text);
  -webkit-font-smoothing: antialiased;
  overflow-wrap: break-word;
}

h1, h2, h3, h4, h5, h6, p, ul, ol, dl, dd, figure { margin: 0; }
a { color: inherit; }
button, input, select, textarea { font: inherit; color: inherit; }
:focus-visible { outline: 2px solid var(--blue-50); outline-offset: 2px; }
:is(main, h1, h2, h3, h4, [role="heading"], [role="status"])[tabindex="-1"] { outline: none; }
}

@layer primitives {
${textStyleRules()}
}
`;
}
