import clsx from 'clsx';
import type { KeyboardEvent, ReactElement } from 'react';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import styles from './ListItem.module.css';

export type ListItemType =
  | 'default'
  | 'error'
  | 'success'
  | 'warning'
  | 'unavailable'
  /** These stand on a coloured surface. */
  | 'defaultOnColor'
  | 'successOnColor'
  | 'warningOnColor'
  | 'errorOnColor';

export interface ListItemProps extends LayoutBoxProps {
  type: ListItemType;
}

/** One row of a list, as a coloured box. With `onClick` it can be reached and pressed by keyboard, too. */
export function ListItem({ type, onClick, className, ...rest }: ListItemProps): ReactElement {
  return (
    <LayoutBox
      data-testid={`ListItem_${type}`}
      {...(onClick && { role: 'button', tabIndex: 0, onKeyDown: pressByKey })}
      {...rest}
      className={clsx(styles.list_item, styles[type], className)}
      onClick={onClick}
    />
  );
}

function pressByKey(event: KeyboardEvent<HTMLDivElement>): void {
  // A button inside the row has its keys for itself.
  if (event.target !== event.currentTarget || ![' ', 'Enter'].includes(event.key)) return;
  event.preventDefault();
  event.currentTarget.click();
}
