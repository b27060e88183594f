import { type RefObject, useEffect, useState } from 'react';

const CHECK_MS = 250;
/** Longer than the video needs to load its next part. */
const LONGEST_STANDSTILL_MS = 6000;
/** The `readyState` of a video before its first picture. */
const HAVE_NOTHING = 0;

/** "waiting": there is no picture yet. "stopped": somebody may look at an old one to see whether the robot is still. */
export type VideoProgress = 'waiting' | 'moving' | 'stopped';

export function useVideoProgress(videoRef: RefObject<HTMLVideoElement | null>): VideoProgress {
  const [progress, setProgress] = useState<VideoProgress>('waiting');
  useEffect(() => {
    let position = -1;
    let standstill = 0;
    const timer = setInterval(() => {
      const { readyState = 0, currentTime = 0 } = videoRef.current ?? {};
      standstill = currentTime === position ? standstill + CHECK_MS : 0;
      position = currentTime;
      if (readyState === HAVE_NOTHING) setProgress('waiting');
      else setProgress(standstill >= LONGEST_STANDSTILL_MS ? 'stopped' : 'moving');
    }, CHECK_MS);
    return () => clearInterval(timer);
  }, [videoRef]);
  return progress;
}
