import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './menu.module.css';

export interface OverflowBtnProps extends BtnProps {
  /** The colour of the dots at rest. */
  fillColor?: string;
}

/** Three dots that open a menu. */
export function OverflowBtn({
  fillColor = COLORS.grey50,
  className,
  ...rest
}: OverflowBtnProps): ReactElement {
  return (
    <Btn type="button" {...rest} className={clsx(styles.overflow_button, className)}>
      <svg width="19" height="31" viewBox="0 0 19 31" fill={fillColor} aria-hidden="true">
        <circle cx="9.5" cy="9.5" r="1.5" />
        <circle cx="9.5" cy="15.5" r="1.5" />
        <circle cx="9.5" cy="21.5" r="1.5" />
      </svg>
    </Btn>
  );
}
