/*
 * Draws a button whose style props become inline styles, beneath whatever `style` sets.
 */
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import styles from './primitives.module.css';
import { separateStyleProps, type WithStyleProps } from './style-props.ts';

export type BtnProps = WithStyleProps<ComponentProps<'button'>>;

/** A native button without a look of its own. */
export function Btn({ style, className, ...props }: BtnProps): ReactElement {
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  // No `type` is set here, so inside a form the button submits it unless the caller passes
  // `type="button"`.
  return (
    <button
      {...rest}
      className={clsx(styles.btn_container, className)}
      style={{ ...inlineStyle, ...style }}
    />
  );
}
