/*
 * Renders a modal dialog over an overlay that covers the window, and moves focus and scroll lock
 * into hooks. The dialog never hides itself; a click beside it or Escape ends in `onCloseClick`,
 * and the caller decides.
 */
import clsx from 'clsx';
import { type MouseEventHandler, type ReactElement, type ReactNode, type Ref, useId, useRef } from 'react';
import { DialogTitleContext } from './dialog-title.ts';
import styles from './legacy-modals.module.css';
import { Overlay } from './Overlay.tsx';
import { useDialogFocus } from './useDialogFocus.ts';
import { useScrollLock } from './useScrollLock.ts';

export interface LegacyModalProps {
  heading?: string;
  contentsClassName?: string;
  className?: string;
  alertOverlay?: boolean;
  /** Called for a click beside the dialog. */
  onCloseClick?: MouseEventHandler<HTMLDivElement>;
  innerRef?: Ref<HTMLDivElement>;
  /** Keeps the page behind from scrolling. */
  restrictOuterScroll?: boolean;
  children?: ReactNode;
}

/** A dialog in the style of the older pages. */
export function LegacyModal({
  heading,
  contentsClassName,
  className,
  alertOverlay = false,
  onCloseClick,
  innerRef,
  restrictOuterScroll = true,
  children,
}: LegacyModalProps): ReactElement {
  // Names the dialog for screen readers. It sits on the heading drawn here, or a child takes it
  // from the context; only one element may carry it.
  const titleId = useId();
  const dialogRef = useRef<HTMLDivElement>(null);
  const overlayRef = useRef<HTMLDivElement>(null);
  useScrollLock(restrictOuterScroll);
  // Escape clicks the overlay, so `onCloseClick` receives a mouse event either way. Without that
  // handler, Escape closes nothing.
  useDialogFocus(dialogRef, { onEscape: () => overlayRef.current?.click() });
  return (
    <div
      ref={dialogRef}
      className={clsx(styles.modal, alertOverlay && styles.alert_modal, className)}
      role="dialog"
      aria-modal="true"
      aria-labelledby={titleId}
      tabIndex={-1}
    >
      <Overlay ref={overlayRef} onClick={onCloseClick} alertOverlay={alertOverlay} />
      <div ref={innerRef} className={clsx(styles.modal_contents, contentsClassName)}>
        {heading && (
          <h3 id={titleId} className={styles.modal_heading}>
            {heading}
          </h3>
        )}
        <DialogTitleContext value={titleId}>{children}</DialogTitleContext>
      </div>
    </div>
  );
}
