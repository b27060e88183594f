import type { WellGroup } from '../labware/well-types.ts';
import type { Rectangle } from '../space/shapes.ts';
import { wellsToSelection } from './well-sets.ts';

/** In window pixels; the first corner is never right of or below the second. */
export interface SelectionRectangle {
  x0: number;
  y0: number;
  x1: number;
  y1: number;
}

/** The wells on the page that the rectangle touches, as far as the user can see them. */
export function getCollidingWells({ x0, y0, x1, y1 }: SelectionRectangle): WellGroup {
  const selection = { x: x0, y: y0, width: x1 - x0, height: y1 - y0 };
  const wells = [...document.querySelectorAll<SVGElement>('[data-wellname]')];
  return wellsToSelection(
    wells
      .filter(well => {
        const box = well.getBoundingClientRect();
        return rectsIntersect(selection, rectFromClientRect(box)) && isInWindow(box) && isOnTop(well, box);
      })
      .map(well => well.dataset.wellname!),
  );
}

/** Touching edges don't count. */
export function rectsIntersect(a: Rectangle, b: Rectangle): boolean {
  return a.x < b.x + b.width && a.x + a.width > b.x && a.y < b.y + b.height && a.y + a.height > b.y;
}

export function rectFromClientRect({ left, top, width, height }: DOMRect): Rectangle {
  return { x: left, y: top, width, height };
}

function isInWindow({ top, left, bottom, right }: DOMRect): boolean {
  const { clientHeight, clientWidth } = document.documentElement;
  return (
    top >= 0 &&
    left >= 0 &&
    bottom <= (window.innerHeight || clientHeight) &&
    right <= (window.innerWidth || clientWidth)
  );
}

function isOnTop(well: Element, { left, top, width, height }: DOMRect): boolean {
  const topmost = document.elementFromPoint(left + width / 2, top + height / 2);
  return topmost != null && well.contains(topmost);
}
