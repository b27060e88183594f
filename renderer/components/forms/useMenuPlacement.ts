import { type RefObject, useLayoutEffect, useState } from 'react';

export type MenuPlacement = 'top' | 'bottom';

/** Between the menu and the window's edge. */
const EDGE_DISTANCE = 16;

export interface UseMenuPlacementOptions {
  isOpen: boolean;
  /** "auto": below the box if the menu fits there, else above, else wherever there is more space. */
  menuPlacement: 'auto' | MenuPlacement;
  boxRef: RefObject<HTMLElement | null>;
  menuRef: RefObject<HTMLElement | null>;
  optionCount: number;
}

/** Finds the side of its box on which an open menu has space, and how much. */
export function useMenuPlacement({
  isOpen,
  menuPlacement,
  boxRef,
  menuRef,
  optionCount,
}: UseMenuPlacementOptions): { placement: MenuPlacement; maxHeight?: string } {
  const [placement, setPlacement] = useState<MenuPlacement>('bottom');
  const [space, setSpace] = useState<number>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: more options make a higher menu
  useLayoutEffect(() => {
    if (!isOpen) return;
    function place(): void {
      if (!boxRef.current || !menuRef.current) return;
      const { top: above, bottom } = boxRef.current.getBoundingClientRect();
      const below = window.innerHeight - bottom;
      const menuHeight = menuRef.current.scrollHeight;
      const roomier = below >= above ? 'bottom' : 'top';
      const fitting = below >= menuHeight ? 'bottom' : above >= menuHeight ? 'top' : roomier;
      const chosen = menuPlacement === 'auto' ? fitting : menuPlacement;
      setPlacement(chosen);
      setSpace(chosen === 'bottom' ? below : above);
    }
    place();
    window.addEventListener('resize', place);
    document.addEventListener('scroll', place, true);
    return () => {
      window.removeEventListener('resize', place);
      document.removeEventListener('scroll', place, true);
    };
  }, [isOpen, menuPlacement, boxRef, menuRef, optionCount]);

  return { placement, maxHeight: space === undefined ? undefined : `min(20rem, ${space - EDGE_DISTANCE}px)` };
}
