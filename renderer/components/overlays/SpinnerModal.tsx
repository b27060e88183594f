import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Icon } from '../icons/Icon.tsx';
import styles from './legacy-modals.module.css';
import { Overlay } from './Overlay.tsx';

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
  return (
    <div className={styles.modal}>
      <Overlay alertOverlay={alertOverlay} />
      <div className={clsx(styles.spinner_modal_contents, contentsClassName)}>
        <Icon name="qm-spinner" className={styles.spinner_modal_icon} spin />
        <p>{message}</p>
      </div>
    </div>
  );
}
