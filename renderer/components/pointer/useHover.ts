/*
 * Turns pointer events into a boolean, with an optional delay for each direction. Both handlers go
 * through `change` and share one timer, so the latest event decides.
 */
import { useEffect, useRef, useState } from 'react';

export interface UseHoverOptions {
  /** Milliseconds. */
  enterDelay?: number;
  leaveDelay?: number;
}

export interface HoverHandlers {
  onPointerEnter: () => void;
  onPointerLeave: () => void;
}

export function useHover({ enterDelay, leaveDelay }: UseHoverOptions = {}): [boolean, HoverHandlers] {
  const [isHovered, setIsHovered] = useState(false);
  const pendingChange = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(pendingChange.current), []);

  function change(hovered: boolean, delay: number | undefined): void {
    // Leaving before `enterDelay` has passed drops the pending change, so a brief crossing never
    // shows as hovering.
    clearTimeout(pendingChange.current);
    // A delay of 0 counts as none and changes the state at once.
    if (delay) pendingChange.current = setTimeout(() => setIsHovered(hovered), delay);
    else setIsHovered(hovered);
  }

  return [
    isHovered,
    {
      onPointerEnter: () => change(true, enterDelay),
      onPointerLeave: () => change(false, leaveDelay),
    },
  ];
}
