import clsx from 'clsx';
import {
  type ComponentProps,
  type MouseEvent,
  type ReactElement,
  type ReactNode,
  useId,
  useRef,
} from 'react';
import { separateStyleProps, type WithStyleProps } from '../primitives/style-props.ts';
import { Z_INDEX_LAYERS } from '../styles/tokens.ts';
import { DialogTitleContext } from './dialog-title.ts';
import styles from './ModalShell.module.css';
import { useDialogFocus } from './useDialogFocus.ts';

type DialogAreaProps = Omit<WithStyleProps<ComponentProps<'div'>>, 'ref' | 'zIndex' | 'position'>;

export interface ModalShellProps extends DialogAreaProps {
  /** Called for a click on the overlay beside the dialog. */
  onOutsideClick?: (event: MouseEvent<HTMLDivElement>) => void;
  /** The layer of the whole dialog against the page. */
  zIndexOverlay?: number;
  /** The layer of the content inside the overlay. */
  zIndex?: number;
  /** Without it the page stays clear, but still can't be clicked. */
  showOverlay?: boolean;
  /** In the middle, or in the corner at the end of both axes. */
  position?: 'center' | 'end';
  noPadding?: boolean;
  fullPage?: boolean;
  /** Above the scrolling body. */
  header?: ReactNode;
  /** Below the scrolling body. */
  footer?: ReactNode;
}

/** The frame of every dialog on the desktop. It never closes itself: its caller stops rendering it. */
export function ModalShell({
  onOutsideClick,
  zIndexOverlay = Z_INDEX_LAYERS.BASE,
  zIndex = Z_INDEX_LAYERS.MODALS,
  showOverlay = true,
  position = 'center',
  noPadding = false,
  fullPage = false,
  header,
  footer,
  className,
  style,
  onClick,
  children,
  ...props
}: ModalShellProps): ReactElement {
  const titleId = useId();
  const overlayRef = useRef<HTMLDivElement>(null);
  const dialogRef = useRef<HTMLDivElement>(null);
  const isPressStartedInside = useRef(false);
  const { styles: inlineStyle, rest } = separateStyleProps(props);
  const isOverflowing = [inlineStyle.overflow, inlineStyle.overflowY].includes('visible');

  useDialogFocus(dialogRef, {
    onEscape: () => {
      isPressStartedInside.current = false;
      pressClose(dialogRef.current, overlayRef.current);
    },
  });

  function handleOverlayClick(event: MouseEvent<HTMLDivElement>): void {
    event.stopPropagation();
    // Text that was marked with the pointer ending up outside is no wish to close, nor is the second half of the
    // double click that opened the dialog.
    if (!isPressStartedInside.current && event.detail < 2) {
      dialogRef.current?.focus({ preventScroll: true });
      onOutsideClick?.(event);
    }
  }

  return (
    // biome-ignore lint/a11y: the keyboard closes the dialog by Escape
    <div
      ref={overlayRef}
      className={clsx(styles.overlay, showOverlay && styles.dimmed)}
      style={{ zIndex: zIndexOverlay }}
      aria-label="BackgroundOverlay_ModalShell"
      onPointerDown={event => {
        isPressStartedInside.current = dialogRef.current!.contains(event.target as Node);
      }}
      onClick={handleOverlayClick}
    >
      <div
        className={clsx(
          styles.content_area,
          position !== 'center' && styles.at_end,
          noPadding && styles.no_padding,
        )}
        style={{ zIndex }}
      >
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: it only keeps clicks from counting as outside */}
        <div
          aria-label="ModalShell_ModalArea"
          aria-labelledby={titleId}
          {...rest}
          ref={dialogRef}
          role="dialog"
          aria-modal="true"
          tabIndex={-1}
          className={clsx(styles.dialog, fullPage && styles.full_page, className)}
          style={{ ...inlineStyle, ...style }}
          onClick={event => {
            event.stopPropagation();
            onClick?.(event);
          }}
        >
          <DialogTitleContext value={titleId}>
            {header && <div className={styles.header}>{header}</div>}
            <div className={clsx(styles.body, isOverflowing && styles.overflowing)}>{children}</div>
            {footer && <div className={styles.footer}>{footer}</div>}
          </DialogTitleContext>
        </div>
      </div>
    </div>
  );
}

/** Escape does what the pointer could do: it presses the dialog's close button, else the overlay. */
function pressClose(dialog: HTMLElement | null, overlay: HTMLElement | null): void {
  const closeButton = dialog?.querySelector<HTMLElement>('[data-closes-dialog]');
  (closeButton ?? overlay)?.click();
}
