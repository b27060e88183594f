/*
 * Renders a native button that also takes style props: `separateStyleProps` splits them off as
 * inline style, and what remains goes to the element.
 */
import clsx from 'clsx';
import type { ComponentProps, ReactElement } from 'react';
import { separateStyleProps, type WithStyleProps } from '../primitives/style-props.ts';
import styles from './SecondaryButton.module.css';

export interface SecondaryButtonProps extends WithStyleProps<ComponentProps<'button'>> {
  isDangerous?: boolean;
  /** Looks disabled but stays focusable; a click still calls `onClick`, which has to check for itself. */
  'aria-disabled'?: boolean;
}

export function SecondaryButton({
  isDangerous = false,
  'aria-disabled': ariaDisabled = false,
  className,
  style,
  ...props
}: SecondaryButtonProps): ReactElement {
  // `style` was taken out beforehand and is spread after the inline style, so it wins where both
  // set the same property.
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  return (
    <button
      {...rest}
      aria-disabled={ariaDisabled}
      className={clsx(styles.secondary_button, isDangerous && styles.dangerous, className)}
      style={{ ...inlineStyle, ...style }}
    />
  );
}
