/*
 * Implements a slider from 0 to 100 for mouse and keyboard. A press, a drag or a key is turned
 * into a value and reported through `onChange`, while what is drawn comes from `track` alone. The
 * only state is whether a drag is going on, which decides whether the window is listened to.
 */
import clsx from 'clsx';
import {
  type KeyboardEvent,
  type MouseEvent,
  type ReactElement,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import styles from './TimelineScrubber.module.css';

/** The thumb's centre stays this far from both ends of the track. */
const INSET = 6;

export interface Track {
  /** Unique within its scrubber. */
  id: string;
  /** 0 to 100. */
  value: number;
  /** What a key moves it by: 1 without it. */
  step?: number;
  label?: string;
  /** The value in words, as a screen reader says it. */
  valueText?: string;
}

export interface TrackSliderProps {
  track: Track;
  onChange: (id: string, value: number) => void;
}

/** A track to press and drag along. Its thumb moves only when the caller hands the new value back. */
export function TrackSlider({ track, onChange }: TrackSliderProps): ReactElement {
  const containerRef = useRef<HTMLDivElement>(null);
  const [isDragging, setIsDragging] = useState(false);

  // Measures the track at each call, so that the result stays right after scrolling or resizing
  // during a drag.
  function report(clientX: number): void {
    const { left, width } = containerRef.current!.getBoundingClientRect();
    onChange(track.id, getValue(clientX - left, width));
  }

  function handlePress(event: MouseEvent): void {
    event.preventDefault(); // Dragging marks no text.
    setIsDragging(true);
    report(event.clientX);
  }

  function handleKeyDown(event: KeyboardEvent): void {
    const value = getValueAfterKey(event.key, track);
    // Keys without a meaning here, such as Tab, keep their default action. The check is for null
    // because Home gives 0, a valid value.
    if (value === null) return;
    event.preventDefault();
    // A step may overshoot: PageUp at 95 gives 105, which is reported as 100.
    onChange(track.id, Math.min(Math.max(value, 0), 100));
  }

  // Lets the listeners below call the newest `report`, with the current track and callback,
  // without being attached again whenever the track changes.
  const reportMove = useEffectEvent(report);

  // The listeners sit on the window so that the drag goes on, and its end is noticed, when the
  // pointer leaves the track. The cleanup removes them on release and also on unmounting.
  useEffect(() => {
    if (!isDragging) return;
    const handleMove = (event: globalThis.MouseEvent) => reportMove(event.clientX);
    const handleRelease = () => setIsDragging(false);
    window.addEventListener('mousemove', handleMove);
    window.addEventListener('mouseup', handleRelease);
    return () => {
      window.removeEventListener('mousemove', handleMove);
      window.removeEventListener('mouseup', handleRelease);
    };
  }, [isDragging]);

  return (
    <div
      ref={containerRef}
      role="slider"
      tabIndex={0}
      aria-label={track.label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(track.value)}
      aria-valuetext={track.valueText}
      className={clsx(styles.track_container, isDragging && styles.dragging)}
      onMouseDown={handlePress}
      onKeyDown={handleKeyDown}
    >
      <div className={styles.track_background} />
      <div className={styles.track_progress} style={{ width: `${track.value}%` }} />
      <div
        className={styles.track_thumb}
        style={{ left: `calc(${INSET}px + (100% - ${2 * INSET}px) * ${track.value / 100})` }}
      />
    </div>
  );
}

/**
 * Reverses the thumb's position formula: on a track 212 pixels wide, 200 are usable, so x = 56
 * gives (56 - 6) / 200, or 25. Positions within the inset or outside the track give 0 or 100.
 */
function getValue(x: number, width: number): number {
  const usableWidth = width - 2 * INSET;
  // A track of 12 pixels or less has no usable width, and dividing by it would give no sensible
  // value.
  if (usableWidth <= 0) return 0;
  return (Math.min(Math.max(x - INSET, 0), usableWidth) / usableWidth) * 100;
}

/**
 * Returns the value before it is limited to the range, or null for a key that the slider doesn't
 * handle.
 */
function getValueAfterKey(key: string, { value, step = 1 }: Track): number | null {
  switch (key) {
    case 'ArrowRight':
    case 'ArrowUp':
      return value + step;
    case 'ArrowLeft':
    case 'ArrowDown':
      return value - step;
    case 'PageUp':
      // A page moves by 10 at least, but never by less than an arrow key: with a step of 25 it
      // moves by 25.
      return value + Math.max(10, step);
    case 'PageDown':
      return value - Math.max(10, step);
    case 'Home':
      return 0;
    case 'End':
      return 100;
    default:
      return null;
  }
}
