import clsx from 'clsx';
import type { HTMLAttributes, ReactElement, Ref } from 'react';
import styles from './primitives.module.css';
import { separateStyleProps, type WithStyleProps } from './style-props.ts';

export type TextTag =
  'h1' | 'h2' | 'h3' | 'h4' | 'h5' | 'h6' | 'p' | 'span' | 'label' | 'div' | 'strong' | 'em' | 'li';

export interface TextProps extends WithStyleProps<HTMLAttributes<HTMLElement>> {
  as?: TextTag;
  ref?: Ref<HTMLElement>;
  /** For a label. */
  htmlFor?: string;
}

export function Text({ as = 'p', style, className, ...props }: TextProps): ReactElement {
  const Tag = as as 'span'; // Whichever it is, it takes what a span takes.
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  return <Tag {...rest} className={clsx(styles.text, className)} style={{ ...inlineStyle, ...style }} />;
}
