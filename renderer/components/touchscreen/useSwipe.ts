/*
 * Turns a press and its release into one of four swipe directions, kept as state until the caller
 * clears it. The start is taken on the element, the end on the window, and the distance between
 * the two decides.
 */
import { type CSSProperties, type RefCallback, useEffect, useState } from 'react';

const SWIPE_DISTANCE = 50;

export type SwipeType = 'swipe-left' | 'swipe-right' | 'swipe-up' | 'swipe-down' | '';

export interface Swipe {
  ref: RefCallback<HTMLElement>;
  /** Keeps the browser from scrolling while the finger moves. */
  style: CSSProperties;
  /** The last swipe; callers set it back to "" once they have acted on it. */
  swipeType: SwipeType;
  setSwipeType: (type: SwipeType) => void;
  isEnabled: boolean;
  enable: () => void;
  disable: () => void;
}

/** Watches an element for one-finger swipes. */
export function useSwipe(): Swipe {
  const [element, setElement] = useState<HTMLElement | null>(null);
  const [swipeType, setSwipeType] = useState<SwipeType>('');
  const [isEnabled, setIsEnabled] = useState(true);

  useEffect(() => {
    if (!element || !isEnabled) return;
    let start: { x: number; y: number } | null = null;

    function handleDown({ isPrimary, clientX, clientY }: PointerEvent): void {
      // A second finger is not primary, so its touch drops the start and the gesture no longer
      // counts as a swipe.
      start = isPrimary ? { x: clientX, y: clientY } : null;
    }
    function handleUp({ clientX, clientY }: PointerEvent): void {
      const swipe = start && toSwipeType(clientX - start.x, clientY - start.y);
      // A movement that is too short or exactly diagonal gives "", which is skipped here so that
      // it doesn't erase an earlier swipe.
      if (swipe) setSwipeType(swipe);
      start = null;
    }
    function handleCancel(): void {
      start = null;
    }

    element.addEventListener('pointerdown', handleDown);
    // A mouse may leave the element before it is released.
    window.addEventListener('pointerup', handleUp);
    window.addEventListener('pointercancel', handleCancel);
    return () => {
      element.removeEventListener('pointerdown', handleDown);
      window.removeEventListener('pointerup', handleUp);
      window.removeEventListener('pointercancel', handleCancel);
    };
  }, [element, isEnabled]);

  return {
    ref: setElement,
    style: { touchAction: 'none' },
    swipeType,
    setSwipeType,
    isEnabled,
    enable: () => setIsEnabled(true),
    disable: () => setIsEnabled(false),
  };
}

/**
 * Both distances are in pixels, and down is positive because screen coordinates grow downwards.
 * With right = -80 and down = 30 the result is "swipe-left"; exactly 50 pixels is still too short.
 */
function toSwipeType(right: number, down: number): SwipeType {
  const distance = Math.max(Math.abs(right), Math.abs(down));
  if (distance <= SWIPE_DISTANCE || Math.abs(right) === Math.abs(down)) return '';
  if (Math.abs(right) > Math.abs(down)) return right > 0 ? 'swipe-right' : 'swipe-left';
  return down > 0 ? 'swipe-down' : 'swipe-up';
}
