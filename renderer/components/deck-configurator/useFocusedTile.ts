import { type FocusEvent, useEffect, useRef } from 'react';
import { isFocusOnPage } from '../overlays/focus-start.ts';

/** Whoever has changed a slot by keyboard stays there: what takes the place of its tile has the focus. */
export function useFocusedTile(tiles: unknown) {
  const place = useRef<{ drawing: Element; slot: string } | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: only other tiles can have taken the place
  useEffect(() => {
    if (!place.current || !isFocusOnPage()) return;
    const { drawing, slot } = place.current;
    drawing.querySelector<HTMLElement>(`[data-slot="${slot}"]`)?.focus({ preventScroll: true });
  }, [tiles]);

  return {
    onFocus({ currentTarget: drawing, target }: FocusEvent<SVGSVGElement>) {
      const slot = target.getAttribute('data-slot');
      place.current = slot === null ? null : { drawing, slot };
    },
    onBlur({ relatedTarget }: FocusEvent) {
      if (relatedTarget) place.current = null;
    },
  };
}
