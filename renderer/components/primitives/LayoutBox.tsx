/*
 * Draws a div from style props and attributes, and lets only valid attribute names reach the page.
 */
import isValidAttribute from '@emotion/is-prop-valid';
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import styles from './primitives.module.css';
import { separateStyleProps, type WithStyleProps } from './style-props.ts';

export type LayoutBoxProps = WithStyleProps<ComponentProps<'div'>>;

/** A block whose children stand in a row, or in a column when `flexDirection` says so. */
export function LayoutBox({ style, className, ref, children, ...props }: LayoutBoxProps): ReactElement {
  // `ref` and `children` were taken out beforehand, so neither depends on the filter below.
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  // Other props would end up on the div, where React warns about many of them. Names starting with
  // `data-` or `aria-` pass.
  const attributes = Object.fromEntries(Object.entries(rest).filter(([name]) => isValidAttribute(name)));
  return (
    <div
      {...attributes}
      ref={ref}
      className={clsx(styles.layout_box, className)}
      style={{ ...inlineStyle, ...style }}
    >
      {children}
    </div>
  );
}
