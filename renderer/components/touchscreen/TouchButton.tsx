/*
 * Passes a look's colours to the stylesheet as CSS custom properties on a `Btn`, so that one class
 * can serve every look. `MediumButton` and `SmallButton` choose the look and add their size.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import type { TouchButtonLook } from './touch-button-types.ts';
import styles from './touch-buttons.module.css';

export type TouchButtonCategory = 'default' | 'rounded';

export interface TouchButtonProps extends BtnProps {
  look: TouchButtonLook;
  buttonCategory?: TouchButtonCategory;
}

/** What the filled touchscreen buttons have in common: colours that answer to the finger, not to a pointer. */
export function TouchButton({
  look,
  buttonCategory = 'default',
  className,
  style,
  ...rest
}: TouchButtonProps): ReactElement {
  const colors = {
    '--background': look.background,
    '--text': look.text,
    '--icon': look.icon,
    '--pressed-background': look.pressed,
    '--disabled-background': look.disabled,
  };
  // The caller's `style` is spread last and can therefore replace a single colour, for example
  // `--background`, while the others stay.
  return (
    <Btn
      type="button"
      {...rest}
      className={clsx(styles.touch_button, buttonCategory === 'rounded' && styles.rounded, className)}
      style={{ ...(colors as CSSProperties), ...style }}
    />
  );
}
