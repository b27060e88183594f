/**
 * For the element around a menu, as its reference. Escape closes the open menu and leaves the dialog around it
 * open: a dialog ignores what is already handled, but it hears of a key before React does.
 */
export function keepEscapeFromDialog(element: HTMLElement | null): (() => void) | undefined {
  if (!element) return;
  function handleKey(event: KeyboardEvent): void {
    if (event.key === 'Escape' && element?.querySelector('[aria-expanded="true"]')) event.preventDefault();
  }
  element.addEventListener('keydown', handleKey);
  return () => element.removeEventListener('keydown', handleKey);
}
