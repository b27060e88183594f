/*
 * Covers the page with a spinning icon and a message, which also names the dialog through a shared
 * id. It has no open state: it takes the focus when mounted, and unmounting it is what ends it and
 * gives the focus back.
 */
import clsx from 'clsx';
import { type ReactElement, type ReactNode, useId, useRef } from 'react';
import { Icon } from '../icons/Icon.tsx';
import styles from './legacy-modals.module.css';
import { Overlay } from './Overlay.tsx';
import { useDialogFocus } from './useDialogFocus.ts';

export interface SpinnerModalProps {
  message?: ReactNode;
  alertOverlay?: boolean;
  contentsClassName?: string;
}

/** Covers the page until what it waits for is over; the user can't close it. */
export function SpinnerModal({
  message,
  alertOverlay = false,
  contentsClassName,
}: SpinnerModalProps): ReactElement {
  const messageId = useId();
  const dialogRef = useRef<HTMLDivElement>(null);
  // Escape is still caught and stopped at this dialog; the empty handler just does nothing with
  // it.
  useDialogFocus(dialogRef, { onEscape: () => {} });
  return (
    <div
      ref={dialogRef}
      className={styles.modal}
      role="dialog"
      aria-modal="true"
      aria-labelledby={messageId}
      tabIndex={-1}
    >
      <Overlay alertOverlay={alertOverlay} />
      <div className={clsx(styles.spinner_modal_contents, contentsClassName)}>
        <Icon name="qm-spinner" className={styles.spinner_modal_icon} spin />
        <p id={messageId}>{message}</p>
      </div>
    </div>
  );
}
