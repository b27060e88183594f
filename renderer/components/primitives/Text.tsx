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
/** The time to break one word into lines grows with the square of its length. */
const LONGEST_WORD = 1000;
/** Chinese and its like may break anywhere. */
const LETTER = String.raw`[^\s\u2e80-\uffff]`;
const ENDLESS_WORDS = new RegExp(`(${LETTER}{${LONGEST_WORD}})${LETTER}+`, 'g');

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
  if (typeof children === 'string') return isLong(children) ? shorten(children) : children;
  return Array.isArray(children) && children.some(isLong) ? children.map(cutOff) : children;
}

function isLong(child: unknown): boolean {
  return typeof child === 'string' && child.length > LONGEST_WORD;
}

function shorten(text: string): string {
  const start = text.length > LONGEST_TEXT ? `${text.slice(0, LONGEST_TEXT)}…` : text;
  return start.replace(ENDLESS_WORDS, '$1…');
}
