import clsx from 'clsx';
import { type MouseEvent, type ReactElement, type ReactNode, type RefObject, useRef } from 'react';
import { useMenuPlacement } from '../forms/useMenuPlacement.ts';
import { MenuItem } from './MenuItem.tsx';
import { MenuRows } from './MenuRows.tsx';
import styles from './menu.module.css';
import { Tooltip } from './Tooltip.tsx';
import { useHoverTooltip } from './useHoverTooltip.ts';
import { useMenuHandleClickOutside } from './useMenuHandleClickOutside.tsx';

export interface PopupMenuEntry {
  text: ReactNode;
  onClick: () => void;
  testId?: string;
  /** Sets it apart from the entries above. */
  hasDividerAbove?: boolean;
  isDisabled?: boolean;
  /** Shows while the pointer rests on the entry, such as why it is disabled. */
  hint?: string | null;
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
            // biome-ignore lint/suspicious/noArrayIndexKey: entries keep their places while the menu is open
            <Entry key={index} entry={entry} onClick={event => choose(event, entry)} />
          ))}
        </MenuRows>
      )}
      {menuOverlay}
    </div>
  );
}

interface EntryProps {
  entry: PopupMenuEntry;
  onClick: (event: MouseEvent) => void;
}

function Entry({ entry, onClick }: EntryProps): ReactElement {
  const item = (
    <MenuItem
      className={entry.hasDividerAbove ? styles.after_divider : undefined}
      data-testid={entry.testId}
      disabled={entry.isDisabled}
      onClick={onClick}
    >
      {entry.text}
    </MenuItem>
  );
  return entry.hint ? <HintedRow hint={entry.hint}>{item}</HintedRow> : item;
}

function HintedRow({ hint, children }: { hint: string; children: ReactElement }): ReactElement {
  // Fixed, because the menu cuts off what reaches over its edge.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'left', strategy: 'fixed' });
  return (
    <div className={styles.hinted_row} {...targetProps}>
      {children}
      <Tooltip tooltipProps={tooltipProps} whiteSpace="normal">
        {hint}
      </Tooltip>
    </div>
  );
}
