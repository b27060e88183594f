/*
 * Puts the outline look on `Button`; `inverted` adds a class here and still reaches `Button` with
 * the other props.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Button, type ButtonProps } from './Button.tsx';
import styles from './legacy-buttons.module.css';

export function OutlineButton(props: ButtonProps): ReactElement {
  const { className, inverted } = props;
  return (
    <Button {...props} className={clsx(styles.button_outline, className, inverted && styles.inverted)} />
  );
}
