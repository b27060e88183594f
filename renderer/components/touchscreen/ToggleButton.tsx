/*
 * Draws a switch whose position is decided entirely by the caller: a tap only reaches the
 * `onClick` passed in, and the icon moves once `toggledOn` comes back changed.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import styles from './ToggleButton.module.css';

export interface ToggleButtonProps extends BtnProps {
  /** The switch's name for assistive technology; nothing of it is shown. */
  label: string;
  toggledOn: boolean;
}

/** An on/off switch. */
export function ToggleButton({
  label,
  toggledOn,
  size = '2rem',
  className,
  ...rest
}: ToggleButtonProps): ReactElement {
  // The name and state for assistive technology precede `rest`, so a caller's own attributes win.
  return (
    <Btn
      type="button"
      role="switch"
      aria-label={label}
      aria-checked={toggledOn}
      size={size}
      {...rest}
      className={clsx(styles.toggle, toggledOn && styles.on, className)}
    >
      <Icon name={toggledOn ? 'qm-toggle-input-on' : 'qm-toggle-input-off'} height="1rem" />
    </Btn>
  );
}
