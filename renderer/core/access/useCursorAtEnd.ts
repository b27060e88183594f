import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';

/**
 * Puts the caret after the last character of a field whenever the watched value changes: a field that switches
 * between hidden and plain text forgets where it was.
 */
export function useCursorAtEnd(
  field: RefObject<HTMLInputElement | null>,
  watchedValue: unknown,
  isEnabled: boolean,
  onCaretChange?: (position: number) => void,
): void {
  const lastValue = useRef(watchedValue);

  const moveToEnd = useEffectEvent(() => {
    const position = field.current?.value.length;
    if (position === undefined) return;
    field.current?.focus();
    field.current?.setSelectionRange(position, position);
    onCaretChange?.(position);
  });

  useEffect(() => {
    const hasChanged = !Object.is(lastValue.current, watchedValue);
    lastValue.current = watchedValue;
    if (!isEnabled || !hasChanged) return;
    moveToEnd();
    // The switch of the type may reset it once more.
    const frame = requestAnimationFrame(() => moveToEnd());
    return () => cancelAnimationFrame(frame);
  }, [watchedValue, isEnabled]);
}
