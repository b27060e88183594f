import { type FocusableElement, tabbable } from 'tabbable';

/**
 * Lets Tab visit what can be chosen in a drawing slot by slot, row by row, in whatever order it is painted. It is the
 * `ref` of the drawing.
 */
export function tabInRows(drawing: SVGSVGElement | null): (() => void) | undefined {
  if (!drawing) return undefined;

  let isTabOutside = false;

  function handleKey(event: KeyboardEvent): void {
    const isInside = drawing!.contains(event.target as Element);
    isTabOutside = event.key === 'Tab' && !isInside;
    if (event.key !== 'Tab' || !isInside) return;
    const painted = tabbable(drawing!);
    const controls = sortInRows(painted);
    const next = controls[controls.indexOf(event.target as FocusableElement) + (event.shiftKey ? -1 : 1)];
    if (next) event.preventDefault();
    // From the drawing's end, as the window sees it, the key leads out.
    (next ?? painted.at(event.shiftKey ? 0 : -1))?.focus({ preventScroll: !next });
  }

  function handleFocus({ target }: FocusEvent): void {
    const isEntering = isTabOutside && drawing!.contains(target as Element);
    isTabOutside = false;
    if (!isEntering) return;
    const painted = tabbable(drawing!);
    const end = [0, -1].find(place => painted.at(place) === target);
    if (end !== undefined) sortInRows(painted).at(end)?.focus();
  }

  // Not on the drawing: one that listens to its focus would have one of its own.
  document.addEventListener('keydown', handleKey, { capture: true });
  document.addEventListener('focusin', handleFocus);
  return () => {
    document.removeEventListener('keydown', handleKey, { capture: true });
    document.removeEventListener('focusin', handleFocus);
  };
}

/** What stands in one row may differ in height. */
function sortInRows(controls: readonly FocusableElement[]): FocusableElement[] {
  const places = controls
    .map(control => ({ control, box: control.getBoundingClientRect() }))
    .map(({ control, box }) => ({ control, x: box.x, y: box.y + box.height / 2, height: box.height }))
    .sort((a, b) => a.y - b.y);
  const rows: (typeof places)[] = [];
  for (const place of places) {
    const first = rows.at(-1)?.[0];
    if (first && place.y - first.y < Math.min(first.height, place.height) / 2) rows.at(-1)!.push(place);
    else rows.push([place]);
  }
  return rows.flatMap(row => row.sort((a, b) => a.x - b.x)).map(({ control }) => control);
}
