import clsx from 'clsx';
import type { HTMLAttributes, ReactElement, ReactNode, Ref } from 'react';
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

/** Some two hundred lines. Files and robots may bring texts over which the window would stand still. */
const LONGEST_TEXT = 20_000;

export function Text({ as = 'p', style, className, children, ...props }: TextProps): ReactElement {
  const Tag = as as 'span'; // Whichever it is, it takes what a span takes.
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  return (
    <Tag {...rest} className={clsx(styles.text, className)} style={{ ...inlineStyle, ...style }}>
      {cutOff(children)}
    </Tag>
  );
}

function cutOff(children: ReactNode): ReactNode {
  if (typeof children === 'string')
    return isTooLong(children) ? `${children.slice(0, LONGEST_TEXT)}…` : children;
  return Array.isArray(children) && children.some(isTooLong) ? children.map(cutOff) : children;
}

function isTooLong(child: unknown): boolean {
  return typeof child === 'string' && child.length > LONGEST_TEXT;
}
