import clsx from 'clsx';
import { type MouseEvent, type ReactElement, type ReactNode, type RefObject, useRef } from 'react';
import { useMenuPlacement } from '../forms/useMenuPlacement.ts';
import { MenuItem } from './MenuItem.tsx';
import { MenuRows } from './MenuRows.tsx';
import styles from './menu.module.css';
import { useMenuHandleClickOutside } from './useMenuHandleClickOutside.tsx';

export interface PopupMenuEntry {
  text: ReactNode;
  onClick: () => void;
  testId?: string;
  /** Sets it apart from the entries above. */
  hasDividerAbove?: boolean;
}

export interface PopupMenuButtonProps {
  ref: RefObject<HTMLButtonElement | null>;
  onClick: (event: MouseEvent) => void;
  'aria-haspopup': 'true';
  'aria-expanded': boolean;
}

export interface PopupMenuProps {
  entries: readonly PopupMenuEntry[];
  /** Draws the button that opens the menu, such as an `OverflowBtn`. */
  children: (buttonProps: PopupMenuButtonProps) => ReactElement;
}

/**
 * A button with a menu beneath it, or above it where there is more space. Their clicks reach nothing behind them, such
 * as a card.
 */
export function PopupMenu({ entries, children }: PopupMenuProps): ReactElement {
  const { showOverflowMenu, setShowOverflowMenu, handleOverflowClick, menuOverlay } =
    useMenuHandleClickOutside();
  const buttonRef = useRef<HTMLButtonElement>(null);
  const menuRef = useRef<HTMLDivElement>(null);
  const { placement } = useMenuPlacement({
    isOpen: showOverflowMenu,
    menuPlacement: 'auto',
    boxRef: buttonRef,
    menuRef,
    optionCount: entries.length,
  });

  function choose(event: MouseEvent, entry: PopupMenuEntry): void {
    event.preventDefault();
    event.stopPropagation();
    // A dialog that the entry opens gives the focus back to here.
    buttonRef.current?.focus();
    entry.onClick();
    setShowOverflowMenu(false);
  }

  return (
    <div className={styles.popup_container}>
      {children({
        ref: buttonRef,
        onClick: handleOverflowClick,
        'aria-haspopup': 'true',
        'aria-expanded': showOverflowMenu,
      })}
      {showOverflowMenu && (
        <MenuRows ref={menuRef} className={clsx(styles.popup, placement === 'top' && styles.popup_above)}>
          {entries.map((entry, index) => (
            <MenuItem
              // biome-ignore lint/suspicious/noArrayIndexKey: entries keep their places while the menu is open
              key={index}
              className={entry.hasDividerAbove ? styles.after_divider : undefined}
              data-testid={entry.testId}
              onClick={event => choose(event, entry)}
            >
              {entry.text}
            </MenuItem>
          ))}
        </MenuRows>
      )}
      {menuOverlay}
    </div>
  );
}
