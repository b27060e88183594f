import { type RefObject, useEffect, useState } from 'react';

const CHECK_MS = 1000;
/** Longer than the video needs to load its next part. */
const LONGEST_STANDSTILL_MS = 6000;

/** Whether the picture has stopped moving on: somebody may look at it to see whether the robot is still. */
export function useIsVideoStalled(videoRef: RefObject<HTMLVideoElement | null>): boolean {
  const [isStalled, setIsStalled] = useState(false);
  useEffect(() => {
    let position = -1;
    let standstill = 0;
    const timer = setInterval(() => {
      const { currentTime = -1 } = videoRef.current ?? {};
      standstill = currentTime === position ? standstill + CHECK_MS : 0;
      position = currentTime;
      setIsStalled(standstill >= LONGEST_STANDSTILL_MS);
    }, CHECK_MS);
    return () => clearInterval(timer);
  }, [videoRef]);
  return isStalled;
}
