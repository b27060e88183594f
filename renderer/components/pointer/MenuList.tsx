import type { ReactElement, ReactNode } from 'react';
import { ModalShell } from '../overlays/ModalShell.tsx';
import { BORDERS } from '../styles/tokens.ts';
import { MenuRows } from './MenuRows.tsx';
import styles from './menu.module.css';

export interface MenuListProps {
  /** The `MenuItem` rows. */
  children?: ReactNode;
  /** The touchscreen shows the menu as a dialog. */
  isOnDevice?: boolean;
  /** Called for a tap beside the touchscreen's dialog. */
  onClick?: () => void;
  opensUpward?: boolean;
}

/** The rows of an overflow menu. It stands in the positioned container of its `OverflowBtn`. */
export function MenuList({
  children,
  isOnDevice = false,
  onClick,
  opensUpward = false,
}: MenuListProps): ReactElement {
  if (isOnDevice && onClick) {
    return (
      <ModalShell width="max-content" borderRadius={BORDERS.radius[16]} onOutsideClick={() => onClick()}>
        <div className={styles.touchscreen_rows}>{children}</div>
      </ModalShell>
    );
  }
  return (
    <MenuRows className={opensUpward ? styles.above : styles.below} data-testid="MenuList">
      {children}
    </MenuRows>
  );
}
