/*
 * Lists one slider for each track and holds no values itself: a slider's id and new value are
 * joined into one object for the caller, who must pass updated tracks back.
 */
import type { ReactElement } from 'react';
import styles from './TimelineScrubber.module.css';
import { type Track, TrackSlider } from './TrackSlider.tsx';

export interface TimelineScrubberProps {
  tracks: readonly Track[];
  onTrackChange: (track: Track) => void;
}

export function TimelineScrubber({ tracks, onTrackChange }: TimelineScrubberProps): ReactElement {
  return (
    <div className={styles.scrubber_container}>
      {tracks.map(track => (
        <TrackSlider key={track.id} track={track} onChange={(id, value) => onTrackChange({ id, value })} />
      ))}
    </div>
  );
}
