import type { CSSProperties } from 'react';

const CSS_PROPERTIES = [
  'margin',
  'marginTop',
  'marginRight',
  'marginBottom',
  'marginLeft',
  'padding',
  'paddingTop',
  'paddingRight',
  'paddingBottom',
  'paddingLeft',
  'width',
  'height',
  'minWidth',
  'maxWidth',
  'minHeight',
  'maxHeight',
  'color',
  'backgroundColor',
  'opacity',
  'border',
  'borderTop',
  'borderBottom',
  'borderColor',
  'borderWidth',
  'borderRadius',
  'boxShadow',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'lineHeight',
  'textAlign',
  'textTransform',
  'textDecoration',
  'textOverflow',
  'whiteSpace',
  'overflowWrap',
  'display',
  'flexDirection',
  'flexWrap',
  'flexShrink',
  'flex',
  'alignItems',
  'alignSelf',
  'justifyContent',
  'gridGap',
  'gap',
  'columnGap',
  'gridTemplateColumns',
  'position',
  'top',
  'right',
  'bottom',
  'left',
  'zIndex',
  'transform',
  'overflow',
  'overflowY',
  'cursor',
] as const satisfies readonly (keyof CSSProperties)[];

/** The style properties that every primitive takes beside its own. */
export interface StyleProps extends Pick<CSSProperties, (typeof CSS_PROPERTIES)[number]> {
  /** Width and height alike. */
  size?: CSSProperties['width'];
  /** Left and right. */
  marginX?: CSSProperties['marginLeft'];
  /** Top and bottom. */
  marginY?: CSSProperties['marginTop'];
  paddingX?: CSSProperties['paddingLeft'];
  paddingY?: CSSProperties['paddingTop'];
}

/** An element's properties with the style properties in place of the attributes of the same names. */
export type WithStyleProps<ElementProps> = Omit<ElementProps, keyof StyleProps> & StyleProps;

const STYLE_PROPERTIES = new Set<string>([
  ...CSS_PROPERTIES,
  'size',
  'marginX',
  'marginY',
  'paddingX',
  'paddingY',
]);
const SHORTHANDS = ['border', 'flex', 'gap', 'overflow'] as const;

/** Parts the style properties, as inline style, from what goes on to the element. */
export function separateStyleProps<Props extends StyleProps>(
  props: Props,
): { styles: CSSProperties; rest: Omit<Props, keyof StyleProps> } {
  const given: Record<string, unknown> = {};
  const rest: Record<string, unknown> = {};
  for (const [name, value] of Object.entries(props)) {
    if (!STYLE_PROPERTIES.has(name)) rest[name] = value;
    else if (value !== undefined) given[name] = value;
  }
  return { styles: toInlineStyle(given), rest: rest as Omit<Props, keyof StyleProps> };
}

function toInlineStyle({ size, ...given }: StyleProps): CSSProperties {
  const styles: Record<string, unknown> = { ...edges('margin', given), ...edges('padding', given) };
  if (size !== undefined) Object.assign(styles, { width: size, height: size });
  // Inline styles apply in order: a shorthand that came last would undo its own details.
  for (const name of SHORTHANDS) {
    if (given[name] !== undefined) styles[name] = given[name];
  }
  for (const [name, value] of Object.entries(given)) {
    if (!/^(margin|padding)/.test(name)) styles[name] = value;
  }
  return styles;
}

/**
 * `margin` beside `marginTop` becomes four margins: React sets only the properties that changed, and a changed
 * shorthand would wipe out the detail that stayed the same.
 */
function edges(name: 'margin' | 'padding', given: StyleProps): CSSProperties {
  const whole = given[name];
  const details = {
    Top: given[`${name}Top`] ?? given[`${name}Y`],
    Right: given[`${name}Right`] ?? given[`${name}X`],
    Bottom: given[`${name}Bottom`] ?? given[`${name}Y`],
    Left: given[`${name}Left`] ?? given[`${name}X`],
  };
  if (Object.values(details).every(detail => detail === undefined)) {
    return whole === undefined ? {} : { [name]: whole };
  }
  const [top, right = top, bottom = top, left = right] = splitShorthand(whole);
  const sides = Object.entries({
    [`${name}Top`]: details.Top ?? top,
    [`${name}Right`]: details.Right ?? right,
    [`${name}Bottom`]: details.Bottom ?? bottom,
    [`${name}Left`]: details.Left ?? left,
  });
  return Object.fromEntries(sides.filter(([, value]) => value !== undefined));
}

/** The one to four values of a shorthand; blanks inside brackets part nothing. */
function splitShorthand(value: string | number | undefined): (string | number | undefined)[] {
  if (typeof value !== 'string') return [value];
  const values = [''];
  let depth = 0;
  for (const character of value.trim()) {
    if (character === '(') depth++;
    if (character === ')') depth--;
    if (character === ' ' && depth === 0) values.push('');
    else values[values.length - 1] += character;
  }
  return values.filter(part => part !== '');
}
