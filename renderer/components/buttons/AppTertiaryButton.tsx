/*
 * Puts the small tertiary look on Btn; the caller's className is added to these classes, not
 * swapped for them.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import styles from './small-buttons.module.css';

export function AppTertiaryButton({ className, ...rest }: BtnProps): ReactElement {
  return <Btn {...rest} className={clsx(styles.small_button, styles.tertiary, className)} />;
}
