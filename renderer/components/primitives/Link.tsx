/*
 * Draws an anchor that takes style props, with extra attributes for links that open in a window of
 * their own.
 */
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import styles from './primitives.module.css';
import { separateStyleProps, type WithStyleProps } from './style-props.ts';

export interface LinkProps extends WithStyleProps<ComponentProps<'a'>> {
  /** Opens in a window of its own, which learns nothing about this one. */
  external?: boolean;
}

export function Link({ external = false, style, className, ...props }: LinkProps): ReactElement {
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  // `rest` follows the external pair, so a caller's `target` or `rel` replaces it. A `rel` given
  // together with `external` has to name `noopener noreferrer` itself to keep them.
  return (
    <a
      {...(external ? { target: '_blank', rel: 'noopener noreferrer' } : {})}
      {...rest}
      className={clsx(styles.link, className)}
      style={{ ...inlineStyle, ...style }}
    />
  );
}
