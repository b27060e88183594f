/*
 * Holds the text sizes, weights and line heights, alone and combined into named styles. The
 * combined styles come in two forms: `textStyle` gives an object whose parts can be read or
 * overridden one by one, while `font` gives a finished string for the CSS property `font`. The two
 * are not interchangeable, since code that expects an object finds no fields in a string.
 */
import { COLORS } from './tokens.ts';

export interface TextStyle {
  fontSize: string;
  fontWeight: number;
  lineHeight: string;
  /**
   * Left out where the case of the text stays as written; `legacyH6Regular` is the one style here
   * that sets it.
   */
  textTransform?: 'uppercase';
  /**
   * Optional for text in general, but a style used for links needs both colours, because
   * `linkRules` in the text styles prints them without a check.
   */
  color?: string;
  hoverColor?: string;
}

/**
 * The keys become the custom properties `--font-family-text` and `--font-family-code`, which
 * `font` refers to by name, so renaming a key here means changing that function's parameter type
 * too.
 */
export const FONT_FAMILIES = {
  // The later families only fill in what the first has no letters or signs for.
  text: "'Public Sans Variable', 'Open Sans Variable', 'DejaVu Sans', system-ui, sans-serif",
  code: "'Reddit Mono Variable', 'Reddit Mono', monospace",
} as const;

/**
 * The lengths are strings with their unit, while the weight is a plain number, which
 * `legacyTextClass` relies on when it compares weights.
 */
function textStyle(
  fontSize: string,
  fontWeight: number,
  lineHeight: string,
  more: Pick<TextStyle, 'textTransform' | 'color' | 'hoverColor'> = {},
): TextStyle {
  // The extras are spread in, so an omitted one is absent from the object rather than present as
  // undefined.
  return { fontSize, fontWeight, lineHeight, ...more };
}

/** Size, weight, line height and family in one value of the CSS property `font`. */
function font(fontSize: string, fontWeight: number, lineHeight: string, family: 'text' | 'code' = 'text') {
  // The shorthand demands this order, with the family last. `bodyDefaultSemiBold` becomes `600
  // 1rem/1.5rem var(--font-family-text)`. It also resets the parts of `font` that it doesn't name,
  // such as the font style, to their initial values.
  return `${fontWeight} ${fontSize}/${lineHeight} var(--font-family-${family})`;
}

/**
 * The numeric keys of the size and line height tables are pixels at 16 to the rem: 22 is 1.375rem.
 * Some values are rounded to three decimals, so 19 is 1.188rem here but 1.1875rem as the custom
 * property `--font-size-19`.
 */
export const TYPOGRAPHY = {
  fontSize: {
    80: '5rem',
    38: '2.375rem',
    32: '2rem',
    28: '1.75rem',
    22: '1.375rem',
    20: '1.25rem',
    19: '1.188rem',
    15: '0.9375rem',
    14: '0.875rem',
    13: '0.8125rem',
    /** The muted links' and chips' 13 pixels, which differ by a hair from the others. */
    '13Rounded': '0.813rem',
    11: '0.6875rem',
    10: '0.625rem',
    9: '0.563rem',
  },
  fontWeight: { bold: 700, semiBold: 600, regular: 400 },
  lineHeight: {
    96: '6rem',
    48: '3rem',
    42: '2.625rem',
    36: '2.25rem',
    28: '1.75rem',
    24: '1.5rem',
    20: '1.25rem',
    16: '1rem',
    12: '0.75rem',
  },
  fontStyle: { normal: 'normal', italic: 'italic' },
  textTransform: { none: 'none', capitalize: 'capitalize', uppercase: 'uppercase' },
  textAlign: { left: 'left', right: 'right', center: 'center' },
  textDecoration: { underline: 'underline' },

  /** The scale of the older pages. */
  legacy: {
    fontSize: { huge: '3rem', header: '1.125rem', body2: '0.875rem', body1: '0.75rem' },
    fontWeight: { regular: 400, semiBold: 600 },
  },

  touch1: textStyle('5rem', 700, '6rem'),
  touch2Regular: textStyle('2.375rem', 400, '3rem'),
  touch2SemiBold: textStyle('2.375rem', 600, '3rem'),
  touch2Bold: textStyle('2.375rem', 700, '3rem'),
  touch3Regular: textStyle('2rem', 400, '2.625rem'),
  touch3SemiBold: textStyle('2rem', 600, '2.625rem'),
  touch3Bold: textStyle('2rem', 700, '2.625rem'),
  touch4Regular: textStyle('1.75rem', 400, '2.25rem'),
  touch4SemiBold: textStyle('1.75rem', 600, '2.25rem'),
  touch4Bold: textStyle('1.75rem', 700, '2.25rem'),
  touchBodyRegular: textStyle('1.375rem', 400, '1.75rem'),
  touchBodySemiBold: textStyle('1.375rem', 600, '1.75rem'),
  touchBodyBold: textStyle('1.375rem', 700, '1.75rem'),
  touchSmallRegular: textStyle('1.25rem', 400, '1.5rem'),
  touchSmallSemiBold: textStyle('1.25rem', 600, '1.5rem'),
  touchSmallBold: textStyle('1.25rem', 700, '1.5rem'),

  legacyH1: textStyle('1.188rem', 600, '1.5rem'),
  legacyH2Regular: textStyle('0.9375rem', 400, '1.25rem'),
  legacyH2SemiBold: textStyle('0.9375rem', 600, '1.25rem'),
  legacyH3Regular: textStyle('0.875rem', 400, '1.25rem'),
  legacyH3SemiBold: textStyle('0.875rem', 600, '1.25rem'),
  legacyH6Regular: textStyle('0.563rem', 400, '0.75rem', { textTransform: 'uppercase' }),
  legacyH6SemiBold: textStyle('0.563rem', 600, '0.75rem'),
  legacyPRegular: textStyle('0.8125rem', 400, '1.25rem'),
  legacyPSemiBold: textStyle('0.8125rem', 600, '1.25rem'),
  legacyLabelRegular: textStyle('0.6875rem', 400, '0.75rem'),
  legacyLabelSemiBold: textStyle('0.6875rem', 600, '0.75rem'),
  link: textStyle('0.8125rem', 600, '1.25rem', { color: COLORS.blue55, hoverColor: COLORS.blue60 }),
  mutedLink: textStyle('0.813rem', 600, '1.25rem', { color: COLORS.grey60, hoverColor: COLORS.black90 }),
  smallMutedLink: textStyle('0.6875rem', 600, '1.25rem', {
    color: COLORS.grey60,
    hoverColor: COLORS.black90,
  }),

  displayBold: font('2.4375rem', 700, '3rem'),
  headingLargeRegular: font('2rem', 400, '2.625rem'),
  headingLargeBold: font('2rem', 700, '2.625rem'),
  headingMediumBold: font('1.375rem', 700, '1.75rem'),
  headingMediumSemiBold: font('1.375rem', 600, '1.75rem'),
  headingSmallRegular: font('1.125rem', 400, '1.5rem'),
  headingSmallBold: font('1.125rem', 700, '1.5rem'),
  bodyLargeSemiBold: font('1.125rem', 600, '1.5rem'),
  bodyLargeRegular: font('1.125rem', 400, '1.5rem'),
  bodyDefaultSemiBold: font('1rem', 600, '1.5rem'),
  bodyDefaultRegular: font('1rem', 400, '1.5rem'),
  captionBold: font('0.75rem', 700, '1rem'),
  captionSemiBold: font('0.75rem', 600, '1rem'),
  captionRegular: font('0.75rem', 400, '1rem'),
  codeRegular: font('0.8125rem', 400, '1.25rem', 'code'),
  codeBold: font('0.8125rem', 700, '1.25rem', 'code'),
} as const;
