/**
 * Scrolls a container just far enough to put a clipped element at its top, and leaves an element
 * in full view alone. Both edges have a tolerance in pixels: with the container's bottom at 600,
 * an element that ends at 592 already counts as clipped.
 */
const BOTTOM_TOLERANCE = 8;
const TOP_TOLERANCE = 1;

export function isClipped(container: HTMLElement, element: HTMLElement): boolean {
  const outer = container.getBoundingClientRect();
  const inner = element.getBoundingClientRect();
  return inner.bottom >= outer.bottom - BOTTOM_TOLERANCE || inner.top <= outer.top + TOP_TOLERANCE;
}

/** Brings a clipped element to the top of what scrolls it. */
export function scrollCommandIntoViewIfClipped(container: HTMLElement, element: HTMLElement): void {
  if (!isClipped(container, element)) return;
  // Both tops are relative to the window, so their difference is how far to scroll from here. With
  // tops of 340 and 100 and a scrollTop of 50, the new scrollTop is 290.
  const distance = element.getBoundingClientRect().top - container.getBoundingClientRect().top;
  container.scrollTop = Math.max(0, container.scrollTop + distance);
}
