import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { LayoutBox, type LayoutBoxProps } from '#components/primitives/LayoutBox.tsx';
import styles from './columns.module.css';

interface TwoChildren extends Omit<LayoutBoxProps, 'children'> {
  children: [ReactNode, ReactNode];
}

/** Spreads its content from top to bottom. */
export function OneColumn({ className, ...props }: LayoutBoxProps): ReactElement {
  return <LayoutBox {...props} className={clsx(styles.one_column, className)} />;
}

/** Side by side, or below each other where there is no room. */
export function TwoColumn({ children, className, ...props }: TwoChildren): ReactElement {
  const [left, right] = children;
  return (
    <LayoutBox {...props} className={clsx(styles.row, className)}>
      <div>{left}</div>
      <div>{right}</div>
    </LayoutBox>
  );
}
