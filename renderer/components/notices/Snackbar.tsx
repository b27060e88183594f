/*
 * Shows one line of text that fades out after its duration and then tells the caller through
 * `onClose`. It goes on rendering after that, so the caller has to remove it.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useState } from 'react';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { REPORT_DELAY } from './closing.ts';
import styles from './Snackbar.module.css';

const DEFAULT_DURATION = 4000;

export interface SnackbarProps extends LayoutBoxProps {
  message: string;
  /** Called when the snackbar has faded out. */
  onClose?: () => void;
  /** Milliseconds; 0 or null for no time limit. */
  duration?: number | null;
}

export function Snackbar({
  message,
  onClose,
  duration = DEFAULT_DURATION,
  className,
  ...rest
}: SnackbarProps): ReactElement {
  const [isLeaving, setIsLeaving] = useState(false);

  // Two timers run in turn: with the defaults the exit starts at 4000 ms and the report follows at
  // 4450. A change of `duration` or `onClose` clears both and starts the count again, and removal
  // clears them for good.
  useEffect(() => {
    if (!duration) return;
    let report: ReturnType<typeof setTimeout> | undefined;
    const timer = setTimeout(() => {
      setIsLeaving(true);
      if (onClose) report = setTimeout(onClose, REPORT_DELAY);
    }, duration);
    return () => {
      clearTimeout(timer);
      clearTimeout(report);
    };
  }, [duration, onClose]);

  return (
    <LayoutBox
      role="status"
      data-testid="Snackbar"
      {...rest}
      className={clsx(styles.snackbar, isLeaving ? styles.leaving : styles.entering, className)}
    >
      <StyledText as="span" oddStyle="bodyTextSemiBold" desktopStyle="bodyDefaultSemiBold">
        {message}
      </StyledText>
    </LayoutBox>
  );
}
