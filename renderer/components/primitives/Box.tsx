/*
 * Draws a div that also takes style props, which `separateStyleProps` splits from the element's
 * own attributes.
 */
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import styles from './primitives.module.css';
import { separateStyleProps, type WithStyleProps } from './style-props.ts';

export type BoxProps = WithStyleProps<ComponentProps<'div'>>;

export function Box({ style, className, ...props }: BoxProps): ReactElement {
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  // `style` is spread last, so it wins over a style prop for the same property.
  return <div {...rest} className={clsx(styles.box, className)} style={{ ...inlineStyle, ...style }} />;
}
