import clsx from 'clsx';
import { type MouseEvent, type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import styles from './TimelineScrubber.module.css';

/** The thumb's centre stays this far from both ends of the track. */
const INSET = 6;

export interface Track {
  /** Unique within its scrubber. */
  id: string;
  /** 0 to 100. */
  value: number;
}

export interface TrackSliderProps {
  track: Track;
  onChange: (id: string, value: number) => void;
}

/** A track to press and drag along. Its thumb moves only when the caller hands the new value back. */
export function TrackSlider({ track, onChange }: TrackSliderProps): ReactElement {
  const containerRef = useRef<HTMLDivElement>(null);
  const [isDragging, setIsDragging] = useState(false);

  function report(clientX: number): void {
    const { left, width } = containerRef.current!.getBoundingClientRect();
    onChange(track.id, getValue(clientX - left, width));
  }

  function handlePress(event: MouseEvent): void {
    event.preventDefault(); // Dragging marks no text.
    setIsDragging(true);
    report(event.clientX);
  }

  const reportMove = useEffectEvent(report);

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
    // biome-ignore lint/a11y/noStaticElementInteractions: the keyboard steps with the player's buttons
    <div
      ref={containerRef}
      className={clsx(styles.track_container, isDragging && styles.dragging)}
      onMouseDown={handlePress}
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

function getValue(x: number, width: number): number {
  const usableWidth = width - 2 * INSET;
  if (usableWidth <= 0) return 0;
  return (Math.min(Math.max(x - INSET, 0), usableWidth) / usableWidth) * 100;
}
