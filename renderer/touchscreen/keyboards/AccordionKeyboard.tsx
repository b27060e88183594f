import clsx from 'clsx';
import { type ReactElement, type ReactNode, type RefObject, useEffect } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import styles from './AccordionKeyboard.module.css';

export interface AccordionKeyboardProps {
  children: ReactNode;
  isOpen: boolean;
  /** Opens or closes it. */
  onToggle: () => void;
  /** The field that the keyboard types into. */
  inputRef: RefObject<HTMLElement | null>;
}

/** Slides a keyboard in and out at the bottom of a page. */
export function AccordionKeyboard({
  children,
  isOpen,
  onToggle,
  inputRef,
}: AccordionKeyboardProps): ReactElement {
  useEffect(() => {
    // Whoever types on a keyboard of their own doesn't need this one.
    function handleKeyDown(event: KeyboardEvent): void {
      if (event.key === 'WakeUp' || event.target !== inputRef.current) return;
      if (isOpen || event.key === 'Escape') onToggle();
    }
    // Dialogs keep some keys to themselves.
    window.addEventListener('keydown', handleKeyDown, { capture: true });
    return () => window.removeEventListener('keydown', handleKeyDown, { capture: true });
  }, [isOpen, onToggle, inputRef]);

  return (
    <div className={clsx(styles.holder, !isOpen && styles.closed)}>
      <div className={styles.header}>
        <Btn
          type="button"
          className={styles.toggle}
          aria-expanded={isOpen}
          aria-label={isOpen ? 'Hide software keyboard' : 'Show software keyboard'}
          onMouseDown={event => event.preventDefault()}
          onClick={() => onToggle()}
        >
          <Icon name={isOpen ? 'chevron-down' : 'chevron-up'} size="2.75rem" />
        </Btn>
      </div>
      <div className={styles.body} data-testid="AccordionKeyboard_body">
        {children}
      </div>
    </div>
  );
}
