/*
 * Shows a percentage as text above a native range input, which brings the keyboard and pointer
 * handling. The slider is controlled: a movement is only reported through `adjustValue`, and the
 * text, the thumb and the filled part follow when the caller passes the new `value`.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement } from 'react';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './Slider.module.css';

/**
 * As the range ends at 100, the value serves directly as the percentage in the text and in the
 * CSS.
 */
const MAXIMUM = 100;

export interface SliderProps {
  /** A whole percentage from `min` to 100. */
  value: number;
  /**
   * Gets a number, converted from the string that the input holds. It is called repeatedly during
   * a drag, not just at its end.
   */
  adjustValue: (value: number) => void;
  /**
   * Left out, it is 1, so a slider that must reach 0 has to pass 0.
   */
  min?: number;
  label?: string;
  /** Names it for screen readers, where another text is its label. */
  'aria-labelledby'?: string;
  /** The colour of the part that isn't filled. */
  backgroundColor?: string;
  type?: 'large' | 'small';
}

export function Slider({
  value,
  adjustValue,
  min = 1,
  label,
  'aria-labelledby': labelledBy,
  backgroundColor,
  type = 'large',
}: SliderProps): ReactElement {
  // Custom properties carry the state into the stylesheet: a value of 40 becomes `--value-percent:
  // 40%`. Without a background colour the second property isn't set at all. React's style type
  // doesn't know such names, hence the cast below.
  const properties = {
    '--value-percent': `${value}%`,
    ...(backgroundColor && { '--slider-unfilled': backgroundColor }),
  };
  return (
    <div className={clsx(styles.slider_container, type === 'small' && styles.slider_container_small)}>
      <div className={label ? styles.slider_text_container_label : styles.slider_text_container_no_label}>
        {label && <StyledText desktopStyle="bodyDefaultRegular">{label}</StyledText>}
        <StyledText desktopStyle="bodyDefaultRegular">{`${value}%`}</StyledText>
      </div>
      <div className={styles.slider_track_wrapper} style={properties as CSSProperties}>
        <input
          type="range"
          min={min}
          max={MAXIMUM}
          value={value}
          aria-label={label}
          aria-labelledby={labelledBy}
          className={styles.slider}
          onChange={event => adjustValue(Number(event.target.value))}
        />
      </div>
    </div>
  );
}
