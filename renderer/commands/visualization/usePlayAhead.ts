import { useEffect } from 'react';
import type { Playback } from '#renderer/step-generation/playback/playback.ts';

const COMMANDS_AT_ONCE = 100;
/** Short enough not to be felt between two pictures. */
const WORK_MS = 6;
const PAUSE_MS = 10;

/** Simulates the whole protocol bit by bit, so that a jump to its end doesn't have to. */
export function usePlayAhead(playback: Playback, commandCount: number): void {
  useEffect(() => {
    let next = 0;
    let timer = setTimeout(work, PAUSE_MS);
    function work(): void {
      const end = performance.now() + WORK_MS;
      while (next < commandCount && performance.now() < end) {
        next += COMMANDS_AT_ONCE;
        playback.getFrame(next);
      }
      if (next < commandCount) timer = setTimeout(work, PAUSE_MS);
    }
    return () => clearTimeout(timer);
  }, [playback, commandCount]);
}
