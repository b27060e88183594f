import { type RefObject, useEffect, useEffectEvent, useState } from 'react';

/** Where a press may pull the curtain, in pixels from the top edge. */
const HOLD_ZONE = 150;
const HOLD_MS = 800;
/** Pixels that a resting finger may move. */
const TOLERANCE = 10;
/** Where a press grabs the handle at once. */
const HANDLE_ZONE = 24;
/** How far down the window the curtain has to be let go. */
const THRESHOLD = 0.75;
const LOG_OUT_FALLBACK_MS = 3000;
const HANDLE_MS = 2000;

/** `returning`: let go too early, and the handle still shows. */
export type CurtainPhase = 'hidden' | 'dragging' | 'returning' | 'falling';

/**
 * Lets a finger that rests at the top edge pull a curtain down. Its edge follows the finger in the custom property
 * "--drag-overlay-y". Let go low enough, it falls, and `onFallen` runs.
 */
export function useCurtainDrag(
  curtainRef: RefObject<HTMLElement | null>,
  onFallen: () => void,
): CurtainPhase {
  const [phase, setPhase] = useState<CurtainPhase>('hidden');
  const reportFallen = useEffectEvent(() => onFallen());

  useEffect(() => {
    const curtain = curtainRef.current!;
    const windowHeight = window.innerHeight;
    const listening = new AbortController();
    const options = { signal: listening.signal };
    let currentPhase: CurtainPhase = 'hidden';
    let press: { pointerId: number; startY: number } | null = null;
    let holdTimer: ReturnType<typeof setTimeout> | undefined;
    let phaseTimer: ReturnType<typeof setTimeout> | undefined;

    function enter(nextPhase: CurtainPhase, edge: number): void {
      clearTimeout(phaseTimer);
      currentPhase = nextPhase;
      setPhase(nextPhase);
      moveEdge(edge);
    }
    function moveEdge(edge: number): void {
      curtain.style.setProperty('--drag-overlay-y', `${edge}px`);
    }
    function startDrag(pointerId: number, y: number): void {
      enter('dragging', y);
      // What lies beneath the finger gets no click of this press.
      curtain.setPointerCapture(pointerId);
    }
    function finishFall(): void {
      if (currentPhase !== 'falling') return;
      enter('hidden', 0);
      reportFallen();
    }

    function handleDown({ isPrimary, pointerId, clientY }: PointerEvent): void {
      if (!isPrimary || clientY > HOLD_ZONE || currentPhase === 'falling') return;
      clearTimeout(holdTimer);
      press = { pointerId, startY: clientY };
      if (currentPhase === 'returning' && clientY <= HANDLE_ZONE) startDrag(pointerId, clientY);
      else holdTimer = setTimeout(() => startDrag(pointerId, clientY), HOLD_MS);
    }
    function handleMove({ pointerId, clientY }: PointerEvent): void {
      if (press?.pointerId !== pointerId) return;
      if (currentPhase === 'dragging') moveEdge(clientY);
      else if (Math.abs(clientY - press.startY) > TOLERANCE) clearTimeout(holdTimer);
    }
    function endPress(pointerId: number, isLowEnough: boolean): void {
      if (press?.pointerId !== pointerId) return;
      press = null;
      clearTimeout(holdTimer);
      if (currentPhase !== 'dragging') return;
      if (isLowEnough) {
        enter('falling', windowHeight - HANDLE_ZONE);
        phaseTimer = setTimeout(finishFall, LOG_OUT_FALLBACK_MS);
      } else {
        enter('returning', 0);
        phaseTimer = setTimeout(() => enter('hidden', 0), HANDLE_MS);
      }
    }

    window.addEventListener('pointerdown', handleDown, options);
    window.addEventListener('pointermove', handleMove, options);
    window.addEventListener(
      'pointerup',
      ({ pointerId, clientY }) => endPress(pointerId, clientY > THRESHOLD * windowHeight),
      options,
    );
    window.addEventListener('pointercancel', ({ pointerId }) => endPress(pointerId, false), options);
    curtain.addEventListener('transitionend', finishFall, options);
    // The browser would take the finger to scroll the page, or for its own long press.
    const keepFinger = (event: Event): void => {
      if (currentPhase === 'dragging') event.preventDefault();
    };
    window.addEventListener('touchmove', keepFinger, { ...options, passive: false });
    window.addEventListener('contextmenu', event => press && event.preventDefault(), options);

    return () => {
      listening.abort();
      clearTimeout(holdTimer);
      clearTimeout(phaseTimer);
    };
  }, [curtainRef]);

  return phase;
}
