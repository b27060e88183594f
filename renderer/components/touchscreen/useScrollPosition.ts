import { type RefCallback, useEffect, useState } from 'react';

export interface ScrollPosition {
  /** For an empty element above what reacts to scrolling. */
  scrollRef: RefCallback<HTMLElement>;
  /** Whether that element has left its scroller at the top. */
  isScrolled: boolean;
}

export function useScrollPosition(): ScrollPosition {
  const [marker, setMarker] = useState<HTMLElement | null>(null);
  const [isScrolled, setIsScrolled] = useState(false);

  useEffect(() => {
    if (!marker) return;
    function handleScroll({ target: scroller }: Event): void {
      if (!marker || !(scroller instanceof Node) || !scroller.contains(marker)) return;
      const top = scroller instanceof Element ? scroller.getBoundingClientRect().top : 0;
      setIsScrolled(marker.getBoundingClientRect().top < top);
    }
    // Scrolling doesn't bubble, and whichever element scrolls belongs to the page.
    document.addEventListener('scroll', handleScroll, { capture: true, passive: true });
    return () => document.removeEventListener('scroll', handleScroll, { capture: true });
  }, [marker]);

  return { scrollRef: setMarker, isScrolled };
}
