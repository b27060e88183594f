/*
 * Reports mouse presses outside one element. The child function must attach the `ref` it gets to
 * that element; until then nothing is reported.
 */
import { type ReactElement, type RefObject, useEffect, useEffectEvent, useRef } from 'react';

export interface ClickOutsideProps {
  onClickOutside?: (event: MouseEvent) => void;
  /** Gets the reference for the element to watch. */
  children: (props: { ref: RefObject<HTMLElement | null> }) => ReactElement;
}

export function ClickOutside({ onClickOutside, children }: ClickOutsideProps): ReactElement {
  const ref = useRef<HTMLElement>(null);

  const handlePress = useEffectEvent((event: MouseEvent) => {
    if (!(event.target instanceof Node)) {
      console.warn('expected clicked element to be Node - something went wrong in ClickOutside');
    } else if (ref.current && !ref.current.contains(event.target)) {
      onClickOutside?.(event);
    }
  });

  // The document listener is added once per mount. `handlePress` is an effect event and sees the
  // latest `onClickOutside`, so a new callback needs no new listener.
  useEffect(() => {
    const listener = (event: MouseEvent) => handlePress(event);
    document.addEventListener('mousedown', listener);
    return () => document.removeEventListener('mousedown', listener);
  }, []);

  return children({ ref });
}
