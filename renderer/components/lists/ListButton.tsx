import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import styles from './ListButton.module.css';

export interface ListButtonProps extends Omit<BtnProps, 'type'> {
  /** "notConnected" for a row that needs attention or can't be used right now. */
  type: 'noActive' | 'notConnected';
}

/** A row of a touchscreen list that is one button. */
export function ListButton({ type, className, ...rest }: ListButtonProps): ReactElement {
  return (
    <Btn
      type="button"
      data-testid={`ListButton_${type}`}
      {...rest}
      className={clsx(styles.list_button, styles[type], className)}
    />
  );
}
