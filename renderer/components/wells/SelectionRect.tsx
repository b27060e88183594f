/*
 * Follows a drag from its press on the content to its release anywhere in the document and reports
 * it as a rectangle. The press stores the starting point in a ref, each move updates the other
 * corner, and the end reports the last rectangle and clears the ref. Coordinates are relative to
 * the viewport.
 */
import { type ReactElement, type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { LayoutBox } from '../primitives/LayoutBox.tsx';
import type { SelectionRectangle } from './colliding-wells.ts';
import styles from './wells.module.css';

export interface SelectionRectProps {
  onSelectionMove: (rectangle: SelectionRectangle) => void;
  onSelectionDone: (rectangle: SelectionRectangle) => void;
  children?: ReactNode;
}

interface Point {
  x: number;
  y: number;
}

/** Lets the user drag a rectangle over its content. The drag goes on outside, until the finger is lifted. */
export function SelectionRect({
  onSelectionMove,
  onSelectionDone,
  children,
}: SelectionRectProps): ReactElement {
  // Null means that no drag is under way. A ref is enough because nothing drawn here depends on
  // it, so moves cause no render of this component by themselves.
  const drag = useRef<{ start: Point; current: Point } | null>(null);

  const handleMove = useEffectEvent((event: PointerEvent) => {
    if (!drag.current) return;
    drag.current.current = { x: event.clientX, y: event.clientY };
    onSelectionMove(toRectangle(drag.current));
  });
  const handleEnd = useEffectEvent(() => {
    if (!drag.current) return;
    const rectangle = toRectangle(drag.current);
    // Cleared before the callback runs, so later moves and releases are ignored until the next
    // press.
    drag.current = null;
    onSelectionDone(rectangle);
  });

  useEffect(() => {
    const endings = ['pointerup', 'pointercancel'] as const;
    // The same function objects must be passed when adding and removing. The effect events inside
    // still see the callbacks of the latest render, although the effect subscribes only once.
    const move = (event: PointerEvent) => handleMove(event);
    const end = () => handleEnd();
    document.addEventListener('pointermove', move);
    for (const type of endings) document.addEventListener(type, end);
    return () => {
      document.removeEventListener('pointermove', move);
      for (const type of endings) document.removeEventListener(type, end);
    };
  }, []);

  return (
    <LayoutBox
      className={styles.selection_rect}
      justifyContent="center"
      width="100%"
      onPointerDown={({ clientX: x, clientY: y }) => {
        // Both corners start at the same point, so a tap without movement still ends in a
        // rectangle, one without size.
        drag.current = { start: { x, y }, current: { x, y } };
      }}
    >
      {children}
    </LayoutBox>
  );
}

/**
 * Orders the corners whichever way the finger went: from (120, 80) to (40, 200) gives x0 = 40, y0
 * = 80, x1 = 120 and y1 = 200.
 */
function toRectangle({ start, current }: { start: Point; current: Point }): SelectionRectangle {
  return {
    x0: Math.min(start.x, current.x),
    y0: Math.min(start.y, current.y),
    x1: Math.max(start.x, current.x),
    y1: Math.max(start.y, current.y),
  };
}
