/*
 * Holds the widths of two side columns in pixels and changes them while the mouse is dragged.
 * Starting a drag stores the pointer position and the current width in a ref, then sets a flag
 * that makes the effect listen on the window until the button is released. A move computes the
 * width from that stored start, not from the move before it, so errors don't add up.
 */
import { type MouseEvent, type RefObject, useEffect, useRef, useState } from 'react';

type Side = 'left' | 'right';
export type ColumnWidths = Record<Side, number>;

const VISUALIZER_DEFAULT_COLUMN_WIDTH = 230;
const MIN_WIDTHS: ColumnWidths = { left: 148, right: 172 };
const VISUALIZER_COLUMN_MAX_WIDTH = 600;
const VISUALIZER_CENTER_MIN_WIDTH = 148;
const VISUALIZER_GUTTER_WIDTH = 16;

interface Drag {
  side: Side;
  startX: number;
  startWidth: number;
}

/** The widths of the columns beside the deck, which the user changes by dragging what separates them. */
export function useColumnWidths(layoutRef: RefObject<HTMLElement | null>): {
  widths: ColumnWidths;
  isDragging: boolean;
  startDrag: (side: Side, event: MouseEvent) => void;
} {
  const [widths, setWidths] = useState<ColumnWidths>({
    left: VISUALIZER_DEFAULT_COLUMN_WIDTH,
    right: VISUALIZER_DEFAULT_COLUMN_WIDTH,
  });
  const [isDragging, setIsDragging] = useState(false);
  const drag = useRef<Drag>(null);

  useEffect(() => {
    if (!isDragging) return;
    function handleMove({ clientX }: globalThis.MouseEvent): void {
      // A layout that isn't mounted or has no width yet gives 0, and the move is ignored.
      const available = layoutRef.current?.clientWidth ?? 0;
      if (drag.current === null || available === 0) return;
      const { side, startX, startWidth } = drag.current;
      // The right column grows as the pointer goes left: from 230, a move from x 900 to 880 gives
      // 250.
      const width = startWidth + (side === 'left' ? clientX - startX : startX - clientX);
      setWidths(previous => {
        const next = { ...previous, [side]: width };
        // With 1000 available and both columns at 230, the centre keeps 1000 - 460 - 32 = 508.
        const center = available - next.left - next.right - 2 * VISUALIZER_GUTTER_WIDTH;
        const isAllowed =
          width >= MIN_WIDTHS[side] &&
          width <= VISUALIZER_COLUMN_MAX_WIDTH &&
          center >= VISUALIZER_CENTER_MIN_WIDTH;
        // A width outside the limits is dropped, not clamped, so a fast move can leave the column
        // short of its limit.
        return isAllowed ? next : previous;
      });
    }
    const handleRelease = () => setIsDragging(false);
    window.addEventListener('mousemove', handleMove);
    window.addEventListener('mouseup', handleRelease);
    return () => {
      window.removeEventListener('mousemove', handleMove);
      window.removeEventListener('mouseup', handleRelease);
    };
  }, [isDragging, layoutRef]);

  function startDrag(side: Side, event: MouseEvent): void {
    event.preventDefault();
    drag.current = { side, startX: event.clientX, startWidth: widths[side] };
    setIsDragging(true);
  }

  return { widths, isDragging, startDrag };
}
