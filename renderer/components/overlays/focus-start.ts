const HEADINGS = 'h1, h2, h3, h4, [role="heading"]';

/** The page has it once the control that had it is gone. */
export function isFocusOnPage(): boolean {
  return !document.activeElement || document.activeElement === document.body;
}

/** While the robot moves, a step has no more than its state. */
const STATE = '[role="status"]';

function findNew(area: HTMLElement, selector: string): HTMLElement | undefined {
  const title = document.getElementById(area.getAttribute('aria-labelledby') ?? '');
  const isNew = (start: Element) => !title?.contains(start) && !start.contains(title);
  return [...area.querySelectorAll<HTMLElement>(selector)].find(isNew);
}

/** Of its contents, beside what names the area. */
export function hasHeading(area: HTMLElement): boolean {
  return findNew(area, HEADINGS) !== undefined;
}

/**
 * Puts the focus where something new begins, a page or a dialog's step: a screen reader then reads its heading, and
 * the next Tab leads to its first control. What names the area itself isn't new. Until there is more, the area has the
 * focus: false says so.
 */
export function focusStart(area: HTMLElement): boolean {
  const start = findNew(area, HEADINGS) ?? findNew(area, STATE) ?? area;
  if (!start.hasAttribute('tabindex')) start.tabIndex = -1;
  start.focus({ preventScroll: true });
  return start !== area;
}

/** Does so whenever new content has taken the place of the control that had the focus. Returns what ends this. */
export function followNewContent(
  area: HTMLElement,
  {
    isStartAwaited = false,
    isHeadingAwaited = false,
    mayTakeFocus,
  }: { isStartAwaited?: boolean; isHeadingAwaited?: boolean; mayTakeFocus: () => boolean },
): () => void {
  let isAwaited = isStartAwaited;
  let pendingLook: ReturnType<typeof setTimeout>;
  function look(): void {
    const hasStart = isAwaited || (isHeadingAwaited && hasHeading(area));
    const isLost = isFocusOnPage() || (hasStart && document.activeElement === area);
    if (isLost && mayTakeFocus()) isAwaited = !focusStart(area);
  }
  const changes = new MutationObserver(() => {
    // A field may show something new as it is left. Then the page has the focus until the next one gets it.
    clearTimeout(pendingLook);
    pendingLook = setTimeout(look);
  });
  changes.observe(area, { childList: true, subtree: true });
  return () => {
    clearTimeout(pendingLook);
    changes.disconnect();
  };
}
