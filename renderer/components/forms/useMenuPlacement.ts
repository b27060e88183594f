import { type RefObject, useLayoutEffect, useState } from 'react';

export type MenuPlacement = 'top' | 'bottom';

/** Between the menu and the edge behind which it can't be seen. */
const EDGE_DISTANCE = 16;

/** Where a scrolling area has less than this, the menu reaches over its end and is scrolled to. */
const LEAST_HEIGHT = 128;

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
      const menuHeight = menuRef.current.scrollHeight;
      const { above, below } = getSpace(boxRef.current, menuHeight);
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

/** Above and below the box, up to the end of the scrolling area that it stands in, or of the window. */
function getSpace(box: HTMLElement, menuHeight: number): { above: number; below: number } {
  const { top, bottom } = box.getBoundingClientRect();
  const inWindow = { above: top, below: window.innerHeight - bottom };
  const area = findScrollingArea(box)?.getBoundingClientRect();
  if (!area) return inWindow;
  const inArea = {
    above: Math.min(inWindow.above, top - area.top),
    below: Math.min(inWindow.below, area.bottom - bottom),
  };
  return Math.max(inArea.above, inArea.below) < Math.min(menuHeight, LEAST_HEIGHT) ? inWindow : inArea;
}

function findScrollingArea({ parentElement }: HTMLElement): HTMLElement | null {
  if (parentElement === null) return null;
  const { overflowY, position } = getComputedStyle(parentElement);
  if (overflowY === 'auto' || overflowY === 'scroll') return parentElement;
  return position === 'fixed' ? null : findScrollingArea(parentElement);
}
