import clsx from 'clsx';
import type { ReactElement } from 'react';
import { legacyTextClass } from '../styles/text-styles.ts';
import { separateStyleProps } from './style-props.ts';
import { Text, type TextProps, type TextTag } from './Text.tsx';

export interface LegacyStyledTextProps extends TextProps {
  /** The tag, with the margins of `Text`. `as` keeps whatever margins the bare element has. */
  forwardedAs?: TextTag;
}

/** Text whose look follows from its tag and `fontWeight`. */
export function LegacyStyledText({
  as,
  forwardedAs,
  className,
  ...props
}: LegacyStyledTextProps): ReactElement {
  const classes = clsx(legacyTextClass(forwardedAs ?? as, props.fontWeight), className) || undefined;
  if (as === undefined) return <Text {...props} as={forwardedAs} className={classes} />;

  const Tag = as as 'span'; // Whichever it is, it takes what a span takes.
  const { styles, rest } = separateStyleProps(props);
  return <Tag {...rest} className={classes} style={{ ...styles, ...props.style }} />;
}
