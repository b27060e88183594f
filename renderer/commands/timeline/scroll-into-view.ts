const BOTTOM_TOLERANCE = 8;
const TOP_TOLERANCE = 1;

/** Brings a clipped element to the top of what scrolls it, and tells whether it had to. */
export function scrollCommandIntoViewIfClipped(container: HTMLElement, element: HTMLElement): boolean {
  const outer = container.getBoundingClientRect();
  const inner = element.getBoundingClientRect();
  const isClipped = inner.bottom >= outer.bottom - BOTTOM_TOLERANCE || inner.top <= outer.top + TOP_TOLERANCE;
  if (isClipped) container.scrollTop = Math.max(0, container.scrollTop + inner.top - outer.top);
  return isClipped;
}
