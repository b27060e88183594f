import type { MouseEvent } from 'react';

/**
 * After a click with the pointer, the next key shall move the pipette and not be taken for one of the button. Whoever
 * presses the button by keyboard keeps it.
 */
export function releaseFocus({ detail, currentTarget }: MouseEvent<HTMLElement>): void {
  const wasPointer = detail > 0;
  if (wasPointer) currentTarget.blur();
}
