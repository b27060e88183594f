/*
 * Draws a track with a bar as wide as the given percentage, and announces the same figure to
 * assistive technology.
 */
import type { CSSProperties, ReactElement, ReactNode } from 'react';
import styles from './ProgressBar.module.css';

export interface ProgressBarProps {
  /** 0 to 100. */
  percentComplete: number;
  outerStyles?: CSSProperties;
  /**
   * A `width` in here has no effect, since the computed one is spread after it.
   */
  innerStyles?: CSSProperties;
  /** Drawn inside the track. */
  children?: ReactNode;
}

export function ProgressBar({
  percentComplete,
  outerStyles,
  innerStyles,
  children,
}: ProgressBarProps): ReactElement {
  // Clamped once for both uses, so the bar and `aria-valuenow` agree: 120 gives 100 and -5 gives
  // 0.
  const percent = Math.min(Math.max(percentComplete, 0), 100);
  return (
    <div
      role="progressbar"
      aria-valuenow={percent}
      aria-valuemin={0}
      aria-valuemax={100}
      className={styles.track}
      style={outerStyles}
    >
      <div className={styles.bar} style={{ ...innerStyles, width: `${percent}%` }} />
      {children}
    </div>
  );
}
