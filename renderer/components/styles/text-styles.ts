/*
 * Defines the named text styles and turns them into CSS classes. The tables hold the declarations,
 * the `...Class` functions give components the class names, and `textStyleRules` writes the
 * matching rules for the global stylesheet. Names and rules must stay in step, as a class without
 * a rule simply has no effect. Desktop and touchscreen styles are kept apart by media queries,
 * whereas legacy styles have a base that the touchscreen may override.
 */
import { TOUCHSCREEN_MEDIA_QUERY } from './tokens.ts';
import { type TextStyle, TYPOGRAPHY } from './typography.ts';

/** The named styles of `StyledText`, one set for each kind of screen, as the declarations that they stand for. */
export const STYLED_TEXT_STYLES = {
  desktop: {
    displayBold: `font: ${TYPOGRAPHY.displayBold}`,
    headingLargeRegular: `font: ${TYPOGRAPHY.headingLargeRegular}`,
    headingLargeBold: `font: ${TYPOGRAPHY.headingLargeBold}`,
    headingMediumBold: `font: ${TYPOGRAPHY.headingMediumBold}`,
    headingMediumSemiBold: `font: ${TYPOGRAPHY.headingMediumSemiBold}`,
    headingSmallRegular: `font: ${TYPOGRAPHY.headingSmallRegular}`,
    headingSmallBold: `font: ${TYPOGRAPHY.headingSmallBold}`,
    headingSmallSemiBold: `font: ${TYPOGRAPHY.headingSmallBold}`,
    bodyLargeSemiBold: `font: ${TYPOGRAPHY.bodyLargeSemiBold}`,
    bodyLargeRegular: `font: ${TYPOGRAPHY.bodyLargeRegular}`,
    bodyDefaultSemiBold: `font: ${TYPOGRAPHY.bodyDefaultSemiBold}`,
    bodyDefaultRegular: `font: ${TYPOGRAPHY.bodyDefaultRegular}`,
    bodyDefaultRegLink: `font: ${TYPOGRAPHY.bodyDefaultRegular}; text-decoration: underline`,
    captionSemiBold: `font: ${TYPOGRAPHY.captionSemiBold}`,
    captionBold: `font: ${TYPOGRAPHY.captionBold}`,
    captionRegular: `font: ${TYPOGRAPHY.captionRegular}`,
    codeRegular: `font: ${TYPOGRAPHY.codeRegular}`,
    codeBold: `font: ${TYPOGRAPHY.codeBold}; color: var(--black-90)`,
    hidden: 'display: none',
  },
  touchscreen: {
    level1Header: declarations(TYPOGRAPHY.touch1),
    level2HeaderRegular: declarations(TYPOGRAPHY.touch2Regular),
    level2HeaderSemiBold: declarations(TYPOGRAPHY.touch2SemiBold),
    level2HeaderBold: declarations(TYPOGRAPHY.touch2Bold),
    level3HeaderRegular: declarations(TYPOGRAPHY.touch3Regular),
    level3HeaderSemiBold: declarations(TYPOGRAPHY.touch3SemiBold),
    level3HeaderBold: declarations(TYPOGRAPHY.touch3Bold),
    level4HeaderRegular: declarations(TYPOGRAPHY.touch4Regular),
    level4HeaderSemiBold: declarations(TYPOGRAPHY.touch4SemiBold),
    level4HeaderBold: declarations(TYPOGRAPHY.touch4Bold),
    bodyTextRegular: declarations(TYPOGRAPHY.touchBodyRegular),
    bodyTextSemiBold: declarations(TYPOGRAPHY.touchBodySemiBold),
    bodyTextBold: declarations(TYPOGRAPHY.touchBodyBold),
    smallBodyTextRegular: declarations(TYPOGRAPHY.touchSmallRegular),
    smallBodyTextSemiBold: declarations(TYPOGRAPHY.touchSmallSemiBold),
    smallBodyTextBold: declarations(TYPOGRAPHY.touchSmallBold),
    hidden: 'display: none',
  },
} as const;

/**
 * Taken from the table's keys, so a style added there becomes a permitted name and gets its rule
 * without further changes.
 */
export type DesktopTextStyle = keyof typeof STYLED_TEXT_STYLES.desktop;
export type TouchscreenTextStyle = keyof typeof STYLED_TEXT_STYLES.touchscreen;

/** The styles of `LegacyStyledText`, by tag and weight. `touch` overrides `base` on the touchscreen. */
const LEGACY_TEXT_STYLES: Record<string, { base?: TextStyle; touch?: Partial<TextStyle> }> = {
  h1: { base: TYPOGRAPHY.legacyH1, touch: TYPOGRAPHY.touch1 },
  h2: { base: TYPOGRAPHY.legacyH2Regular, touch: TYPOGRAPHY.touch2Regular },
  h3: { base: TYPOGRAPHY.legacyH3Regular, touch: TYPOGRAPHY.touch3Regular },
  h4: { touch: TYPOGRAPHY.touch4Regular },
  h6: { base: TYPOGRAPHY.legacyH6Regular },
  p: { base: TYPOGRAPHY.legacyPRegular, touch: TYPOGRAPHY.touchBodyRegular },
  label: { base: TYPOGRAPHY.legacyLabelRegular, touch: TYPOGRAPHY.touchSmallRegular },
  h2SemiBold: { base: TYPOGRAPHY.legacyH2SemiBold, touch: TYPOGRAPHY.touch2SemiBold },
  h3SemiBold: { base: TYPOGRAPHY.legacyH3SemiBold, touch: TYPOGRAPHY.touch3SemiBold },
  h4SemiBold: { base: TYPOGRAPHY.touch4SemiBold },
  h6SemiBold: { base: TYPOGRAPHY.legacyH6SemiBold },
  pSemiBold: { base: TYPOGRAPHY.legacyPSemiBold, touch: TYPOGRAPHY.touchBodySemiBold },
  labelSemiBold: {
    base: TYPOGRAPHY.legacyLabelSemiBold,
    touch: { fontSize: TYPOGRAPHY.fontSize[20], lineHeight: TYPOGRAPHY.lineHeight[24] },
  },
  h2Bold: { base: TYPOGRAPHY.touch2Bold },
  h3Bold: { base: TYPOGRAPHY.touch3Bold },
  h4Bold: { base: TYPOGRAPHY.touch4Bold },
  pBold: { base: TYPOGRAPHY.touchBodyBold },
  labelBold: { base: TYPOGRAPHY.touchSmallBold },
};

/**
 * Also used by `textStyleRules`, which keeps the class in the markup and the selector in the
 * stylesheet the same.
 */
export function desktopTextClass(style: DesktopTextStyle): string {
  return `desktop_text_${style}`;
}

export function touchscreenTextClass(style: TouchscreenTextStyle): string {
  return `touchscreen_text_${style}`;
}

/** No class for what the table doesn't know, not even that of the plain tag. */
export function legacyTextClass(tag: string | undefined, fontWeight: unknown): string | undefined {
  // The comparison is strict and by number: 600 and 700 have a suffix, and anything else, such as
  // 500 or the string '600', is treated as regular.
  const { semiBold, bold } = TYPOGRAPHY.fontWeight;
  const suffix = fontWeight === semiBold ? 'SemiBold' : fontWeight === bold ? 'Bold' : '';
  // `label` with 600 gives `labelSemiBold`, which is in the table. `h1` with 600 gives
  // `h1SemiBold`, which is not, so the result is undefined. A missing tag gives the key
  // `undefined`, which isn't there either.
  const key = `${tag}${suffix}`;
  // Asks for own keys only, so that a name inherited from `Object.prototype` can't pass for a
  // style.
  return Object.hasOwn(LEGACY_TEXT_STYLES, key) ? `legacy_text_${key}` : undefined;
}

/**
 * Each name is also a key of `TYPOGRAPHY`, where `linkRules` looks up its values.
 */
export type LinkTextStyle = 'link' | 'mutedLink' | 'smallMutedLink';

/** The looks of a link beside or among text, with their colour under the pointer. */
export function linkTextClass(style: LinkTextStyle): string {
  return `text_${style}`;
}

function linkRules(style: LinkTextStyle): string[] {
  // The colours are taken out because `declarations` writes only size, weight, line height and
  // case.
  const { color, hoverColor, ...font } = TYPOGRAPHY[style];
  const name = linkTextClass(style);
  // For `link` this gives `.text_link` with the colour #0056c8, and a second rule that changes it
  // to #004196 under the pointer.
  return [`.${name} { ${declarations(font)}; color: ${color} }`, `.${name}:hover { color: ${hoverColor} }`];
}

/** Neither axis of `StyledText` holds on both screens, so that the two never meet. */
export function textStyleRules(): string {
  const desktop = Object.entries(STYLED_TEXT_STYLES.desktop).map(
    ([name, style]) => `.${desktopTextClass(name as DesktopTextStyle)} { ${style} }`,
  );
  const touchscreen = Object.entries(STYLED_TEXT_STYLES.touchscreen).map(
    ([name, style]) => `.${touchscreenTextClass(name as TouchscreenTextStyle)} { ${style} }`,
  );
  // Collected apart because the base rules stand outside the media queries and the touch rules
  // inside the last one.
  const legacyBase: string[] = [];
  const legacyTouch: string[] = [];
  for (const [key, { base, touch }] of Object.entries(LEGACY_TEXT_STYLES)) {
    // An entry with only a base, such as `h4SemiBold`, looks the same on both screens; one with
    // only a touch part, such as `h4`, has no rule on the desktop.
    if (base) legacyBase.push(`.legacy_text_${key} { ${declarations(base)} }`);
    if (touch) legacyTouch.push(`.legacy_text_${key} { ${declarations(touch)} }`);
  }
  // The order matters: base and touch rules have the same specificity, so the touch rules win only
  // by coming later. They replace just what they declare, so `labelSemiBold` keeps its weight of
  // 600 from the base. The brackets after `not` make it negate the whole query rather than its
  // first condition.
  return [
    ...(['link', 'mutedLink', 'smallMutedLink'] as const).flatMap(linkRules),
    ...legacyBase,
    `@media not (${TOUCHSCREEN_MEDIA_QUERY}) {`,
    ...desktop,
    '}',
    `@media ${TOUCHSCREEN_MEDIA_QUERY} {`,
    ...touchscreen,
    ...legacyTouch,
    '}',
  ].join('\n');
}

/**
 * Accepts a partial style, and colours in it are ignored. `touch1` becomes `font-size: 5rem;
 * font-weight: 700; line-height: 6rem`.
 */
function declarations({ fontSize, fontWeight, lineHeight, textTransform }: Partial<TextStyle>): string {
  // Absent values are dropped, as they would otherwise be printed as the word undefined.
  return Object.entries({
    'font-size': fontSize,
    'font-weight': fontWeight,
    'line-height': lineHeight,
    'text-transform': textTransform,
  })
    .filter(([, value]) => value !== undefined)
    .map(([property, value]) => `${property}: ${value}`)
    .join('; ');
}
