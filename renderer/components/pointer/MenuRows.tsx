/*
 * Renders a menu's box and moves the focus through its enabled buttons by key. The listener sits
 * on the document, because the focus may still be on the button that opened the menu. `findRow`
 * picks the target, and a key without one keeps its usual effect.
 */
import clsx from 'clsx';
import { type ComponentProps, type ReactElement, type RefObject, useEffect, useRef } from 'react';
import styles from './menu.module.css';

interface MenuRowsProps extends ComponentProps<'div'> {
  ref?: RefObject<HTMLDivElement | null>;
}

/** The box of a shown menu. Arrows, Home, End and first letters lead through its rows, also from its button. */
export function MenuRows({ className, ref, ...rest }: MenuRowsProps): ReactElement {
  const ownRef = useRef<HTMLDivElement>(null);
  const menuRef = ref ?? ownRef;

  useEffect(() => {
    function handleKey(event: KeyboardEvent): void {
      const isForOthers =
        event.ctrlKey || event.metaKey || event.altKey || event.target instanceof HTMLInputElement;
      const row = isForOthers ? undefined : findRow(menuRef.current!, event.key);
      if (!row) return;
      event.preventDefault();
      row.focus();
    }
    document.addEventListener('keydown', handleKey);
    return () => document.removeEventListener('keydown', handleKey);
  }, [menuRef]);

  return <div ref={menuRef} className={clsx(styles.menu, className)} {...rest} />;
}

/** The row to which a key leads from the focused one. */
function findRow(menu: HTMLElement, key: string): HTMLElement | undefined {
  const rows = [...menu.querySelectorAll<HTMLElement>('button:enabled')];
  // -1 while the focus is outside the rows, as on the menu's button.
  const position = rows.indexOf(document.activeElement as HTMLElement);
  switch (key) {
    case 'ArrowDown':
      // From -1 this gives the first row, from the last it wraps round. Without rows the index is
      // NaN and the result undefined.
      return rows[(position + 1) % rows.length];
    case 'ArrowUp':
      // Both -1 and 0 lead to `at(-1)`, the last row.
      return rows.at(Math.max(position, 0) - 1);
    case 'Home':
      return rows[0];
    case 'End':
      return rows.at(-1);
    default: {
      // The search starts after the focused row and ends with it, so repeating a letter steps
      // through the rows that share it.
      const inOrder = [...rows.slice(position + 1), ...rows.slice(0, position + 1)];
      const isLetter = key.length === 1 && key !== ' ';
      return inOrder.find(
        ({ textContent }) => isLetter && textContent.trim().toLowerCase().startsWith(key.toLowerCase()),
      );
    }
  }
}
