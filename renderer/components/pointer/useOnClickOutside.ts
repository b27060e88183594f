/*
 * Listens on the whole document while mounted and compares each press with the element held in the
 * returned reference.
 */
import { type RefObject, useEffect, useRef } from 'react';

export interface UseOnClickOutsideOptions {
  onClickOutside: (event: MouseEvent) => void;
}

/** Watches for presses anywhere but on the element that gets the returned reference. */
export function useOnClickOutside<T extends Element = HTMLDivElement>({
  onClickOutside,
}: UseOnClickOutsideOptions): RefObject<T | null> {
  const node = useRef<T>(null);

  useEffect(() => {
    function handlePress(event: MouseEvent): void {
      const isNode = event.target instanceof Node;
      console.assert(
        isNode,
        'expected clicked element to be Node - something went wrong in onClickOutside hook',
      );
      // The element contains itself, so a press right on it counts as inside. While the reference
      // is empty, nothing is reported.
      if (isNode && node.current && !node.current.contains(event.target as Node)) onClickOutside(event);
    }
    document.addEventListener('mousedown', handlePress);
    // A new `onClickOutside` swaps the listener, so a press never reaches an outdated callback.
    return () => document.removeEventListener('mousedown', handlePress);
  }, [onClickOutside]);

  return node;
}
