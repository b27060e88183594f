import {
  type KeyboardEvent,
  type MouseEvent,
  type ReactElement,
  type ReactNode,
  type RefObject,
  useRef,
} from 'react';
import { keepEscapeFromDialog } from '../forms/keep-escape-from-dialog.ts';
import { MenuItem } from './MenuItem.tsx';
import styles from './PopupMenu.module.css';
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

/** A button with a menu beneath it. Their clicks reach nothing behind them, such as a card. */
export function PopupMenu({ entries, children }: PopupMenuProps): ReactElement {
  const { showOverflowMenu, setShowOverflowMenu, handleOverflowClick, menuOverlay } =
    useMenuHandleClickOutside();
  const buttonRef = useRef<HTMLButtonElement>(null);

  function choose(event: MouseEvent, entry: PopupMenuEntry): void {
    event.preventDefault();
    event.stopPropagation();
    // A dialog that the entry opens gives the focus back to here.
    buttonRef.current?.focus();
    entry.onClick();
    setShowOverflowMenu(false);
  }

  function handleKey(event: KeyboardEvent<HTMLDivElement>): void {
    if (!showOverflowMenu) return;
    if (event.key === 'Escape') {
      setShowOverflowMenu(false);
      buttonRef.current?.focus();
    } else if (event.key === 'ArrowDown' || event.key === 'ArrowUp') {
      event.preventDefault();
      const buttons = [...event.currentTarget.querySelectorAll('button')];
      const position = buttons.indexOf(event.target as HTMLButtonElement);
      buttons.at((position + (event.key === 'ArrowDown' ? 1 : -1)) % buttons.length)?.focus();
    }
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the keys are those of the buttons inside
    <div ref={keepEscapeFromDialog} className={styles.container} onKeyDown={handleKey}>
      {children({
        ref: buttonRef,
        onClick: handleOverflowClick,
        'aria-haspopup': 'true',
        'aria-expanded': showOverflowMenu,
      })}
      {showOverflowMenu && (
        <div className={styles.menu}>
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
        </div>
      )}
      {menuOverlay}
    </div>
  );
}
