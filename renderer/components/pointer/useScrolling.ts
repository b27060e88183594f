/*
 * Turns scroll events into a boolean that falls back to false after a pause.
 */
import { useEffect, useState } from 'react';

const PAUSE_AFTER_SCROLLING = 200;

/** Whether the element is being scrolled right now. */
export function useScrolling(element: HTMLElement | null): boolean {
  const [isScrolling, setIsScrolling] = useState(false);

  useEffect(() => {
    if (!element) return;
    let pause: ReturnType<typeof setTimeout> | undefined;
    function handleScroll(): void {
      setIsScrolling(true);
      clearTimeout(pause);
      // Each event restarts the pause: events at 0, 150 and 300 ms keep it true until 500.
      pause = setTimeout(() => setIsScrolling(false), PAUSE_AFTER_SCROLLING);
    }
    element.addEventListener('scroll', handleScroll);
    return () => {
      element.removeEventListener('scroll', handleScroll);
      clearTimeout(pause);
      // The timer that would have reset this has just been cleared.
      setIsScrolling(false);
    };
  }, [element]);

  return isScrolling;
}
