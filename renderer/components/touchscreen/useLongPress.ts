import { type RefCallback, useEffect, useState } from 'react';

/** Shorter than the browser's own long press, which may take the finger away from the page. */
const HOLD_TIME = 450;
/** Pixels that a resting finger may move. */
const TOLERANCE = 10;
/** The browser's click follows the finger's release within this time. */
const CLICK_DELAY = 100;

export interface LongPress {
  ref: RefCallback<HTMLElement>;
  /** True from the moment when the press counts as long, until the caller ends it. */
  isLongPressed: boolean;
  setIsLongPressed: (isLongPressed: boolean) => void;
}

/** Watches an element for a finger that rests on it. The end of a long press is no click. */
export function useLongPress(): LongPress {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const [isLongPressed, setIsLongPressed] = useState(false);

  useEffect(() => {
    if (!element) return;
    const listening = new AbortController();
    const { signal } = listening;
    let start = { x: 0, y: 0 };
    let isLong = false;
    let timer: ReturnType<typeof setTimeout> | undefined;

    function handleDown({ isPrimary, button, clientX, clientY }: PointerEvent): void {
      clearTimeout(timer);
      isLong = false;
      if (!isPrimary || button !== 0) return;
      start = { x: clientX, y: clientY };
      timer = setTimeout(() => {
        isLong = true;
        setIsLongPressed(true);
      }, HOLD_TIME);
    }
    function handleMove({ clientX, clientY }: PointerEvent): void {
      if (Math.hypot(clientX - start.x, clientY - start.y) > TOLERANCE) clearTimeout(timer);
    }
    function handleEnd(): void {
      clearTimeout(timer);
      if (isLong) swallowClick();
      isLong = false;
    }

    element.addEventListener('pointerdown', handleDown, { signal });
    element.addEventListener('pointermove', handleMove, { signal });
    element.addEventListener('pointerup', handleEnd, { signal });
    element.addEventListener('pointercancel', handleEnd, { signal });
    element.addEventListener('pointerleave', handleEnd, { signal });
    return () => {
      clearTimeout(timer);
      listening.abort();
    };
  }, [element]);

  return { ref: setElement, isLongPressed, setIsLongPressed };
}

/** Whatever has opened under the finger would otherwise get the click, and a menu close at once. */
function swallowClick(): void {
  const signal = AbortSignal.timeout(CLICK_DELAY);
  window.addEventListener('click', event => event.stopPropagation(), { capture: true, once: true, signal });
}
