/*
 * Keeps one timer that makes the answer true when it runs out, and that every sign of use starts
 * again.
 */
import { useEffect, useState } from 'react';

const SIGNS_OF_USE = ['pointerdown', 'pointermove', 'wheel', 'keydown'] as const;

/** Whether nobody has touched the screen for so many milliseconds. */
export function useIsIdle(timeoutMs: number): boolean {
  const [isIdle, setIsIdle] = useState(false);

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function startAnew(): void {
      setIsIdle(false);
      // Otherwise the timer of an earlier touch would still run out in the midst of use.
      clearTimeout(timer);
      timer = setTimeout(() => setIsIdle(true), timeoutMs);
    }
    startAnew();
    // Capturing on the window hears the event even if an element further down stops it.
    for (const sign of SIGNS_OF_USE) window.addEventListener(sign, startAnew, { capture: true });
    return () => {
      clearTimeout(timer);
      for (const sign of SIGNS_OF_USE) window.removeEventListener(sign, startAnew, { capture: true });
    };
  }, [timeoutMs]);

  return isIdle;
}
