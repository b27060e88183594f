/*
 * A menu row as a plain button that also takes style props.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import type { BtnProps } from '../primitives/Btn.tsx';
import { separateStyleProps } from '../primitives/style-props.ts';
import styles from './menu.module.css';

export interface MenuItemProps extends BtnProps {
  /** For what destroys something; only the touchscreen shows it in red. */
  isAlert?: boolean;
}

export function MenuItem({ isAlert = false, className, style, ...props }: MenuItemProps): ReactElement {
  // Style props must leave `rest`, which goes onto the DOM element. They become inline styles, and
  // an explicit `style` wins over them.
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  return (
    <button
      type="button"
      {...rest}
      className={clsx(styles.item, isAlert && styles.alert, className)}
      style={{ ...inlineStyle, ...style }}
    />
  );
}
