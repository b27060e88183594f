import { type RefCallback, useEffect, useState } from 'react';

const HOLD_TIME = 600;
/** Pixels that a resting finger may move. */
const TOLERANCE = 10;

export interface LongPress {
  ref: RefCallback<HTMLElement>;
  /** True from the moment when the press counts as long, until the caller ends it. */
  isLongPressed: boolean;
  setIsLongPressed: (isLongPressed: boolean) => void;
}

/** Watches an element for a finger that rests on it. */
export function useLongPress(): LongPress {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const [isLongPressed, setIsLongPressed] = useState(false);

  useEffect(() => {
    if (!element) return;
    let start = { x: 0, y: 0 };
    let timer: ReturnType<typeof setTimeout> | undefined;

    function handleDown({ isPrimary, button, clientX, clientY }: PointerEvent): void {
      clearTimeout(timer);
      if (!isPrimary || button !== 0) return;
      start = { x: clientX, y: clientY };
      timer = setTimeout(() => setIsLongPressed(true), HOLD_TIME);
    }
    function handleMove({ clientX, clientY }: PointerEvent): void {
      if (Math.hypot(clientX - start.x, clientY - start.y) > TOLERANCE) clearTimeout(timer);
    }
    function handleEnd(): void {
      clearTimeout(timer);
    }

    element.addEventListener('pointerdown', handleDown);
    element.addEventListener('pointermove', handleMove);
    for (const end of ['pointerup', 'pointercancel', 'pointerleave'])
      element.addEventListener(end, handleEnd);
    return () => {
      clearTimeout(timer);
      element.removeEventListener('pointerdown', handleDown);
      element.removeEventListener('pointermove', handleMove);
      for (const end of ['pointerup', 'pointercancel', 'pointerleave']) {
        element.removeEventListener(end, handleEnd);
      }
    };
  }, [element]);

  return { ref: setElement, isLongPressed, setIsLongPressed };
}
