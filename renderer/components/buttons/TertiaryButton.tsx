/*
 * Puts the tertiary look on `Btn`; `buttonType` is itself the name of a class, so a new value
 * needs one in the stylesheet.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import styles from './TertiaryButton.module.css';

export interface TertiaryButtonProps extends BtnProps {
  buttonType?: 'primary' | 'secondary' | 'white';
}

export function TertiaryButton({
  buttonType = 'primary',
  className,
  ...rest
}: TertiaryButtonProps): ReactElement {
  return <Btn {...rest} className={clsx(styles.tertiary_button, styles[buttonType], className)} />;
}
