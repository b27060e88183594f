import clsx from 'clsx';
import { type MouseEvent, type ReactElement, useId, useRef } from 'react';
import { DialogTitleContext } from '../overlays/dialog-title.ts';
import { useDialogFocus } from '../overlays/useDialogFocus.ts';
import { Box, type BoxProps } from '../primitives/Box.tsx';
import { Z_INDEX_LAYERS } from '../styles/tokens.ts';
import { BackgroundOverlay } from './BackgroundOverlay.tsx';
import styles from './OddModal.module.css';
import { OddModalHeader, type OddModalHeaderProps } from './OddModalHeader.tsx';

const WIDTHS = { small: '32.375rem', smallMedium: '38rem', medium: '45.625rem', large: '60rem' } as const;

export interface OddModalProps extends BoxProps {
  modalSize?: keyof typeof WIDTHS;
  header?: Omit<OddModalHeaderProps, 'onClick'>;
  /** Called for a tap beside the dialog, and by the header's exit icon. */
  onOutsideClick?: () => void;
  modalZIndex?: number;
  modalClassName?: string;
}

/** The touchscreen's dialog. It never closes itself; its remaining properties go to the body. */
export function OddModal({
  modalSize = 'medium',
  header,
  onOutsideClick,
  modalZIndex = Z_INDEX_LAYERS.MODALS,
  modalClassName,
  className,
  ...bodyProps
}: OddModalProps): ReactElement {
  const titleId = useId();
  const dialogRef = useRef<HTMLDivElement>(null);
  const isPressStartedInside = useRef(false);
  useDialogFocus(dialogRef, { onEscape: () => onOutsideClick?.() });

  function handleOverlayClick(event: MouseEvent): void {
    event.stopPropagation();
    // A finger that slid out of the dialog is no wish to close it, nor is the second half of the tap that opened it.
    if (!isPressStartedInside.current && event.detail < 2) {
      dialogRef.current?.focus({ preventScroll: true });
      onOutsideClick?.();
    }
  }

  return (
    <BackgroundOverlay
      zIndex={modalZIndex}
      alignItems="center"
      justifyContent="center"
      onPointerDown={event => {
        isPressStartedInside.current = dialogRef.current!.contains(event.target as Node);
      }}
      onClick={handleOverlayClick}
    >
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: it only keeps taps from counting as outside */}
      <div
        ref={dialogRef}
        role="dialog"
        aria-modal="true"
        aria-label={`modal_${modalSize}`}
        aria-labelledby={titleId}
        tabIndex={-1}
        className={clsx(styles.dialog, modalClassName)}
        style={{ width: WIDTHS[modalSize] }}
        onClick={event => event.stopPropagation()}
      >
        <DialogTitleContext value={titleId}>
          {header && <OddModalHeader {...header} onClick={onOutsideClick} />}
          <Box {...bodyProps} className={clsx(styles.body, !header && styles.without_header, className)} />
        </DialogTitleContext>
      </div>
    </BackgroundOverlay>
  );
}
