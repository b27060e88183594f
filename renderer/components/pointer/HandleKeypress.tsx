import { type ReactNode, type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { isUnderDialog } from '../overlays/useDialogFocus.ts';

export interface KeypressHandler {
  /** As the keyboard event names it: "Enter", "-", "ArrowUp". */
  key: string;
  /** Absent: with or without shift. */
  shiftKey?: boolean;
  onPress: () => void;
}

export interface HandleKeypressProps {
  handlers: KeypressHandler[];
  preventDefault?: boolean;
  /** What the keys belong to: they rest while a dialog lies above it. */
  ownerRef?: RefObject<Element | null>;
  children?: ReactNode;
}

/** The window presses these itself, unless that is prevented. */
const PRESSED_BY_ENTER = 'button, a, input, select, textarea, summary';

/** Listens to the keys of the whole window for as long as it is shown. */
export function HandleKeypress({
  handlers,
  preventDefault = false,
  ownerRef,
  children,
}: HandleKeypressProps): ReactNode {
  /** By key: whether shift was held when it went down. Many let go of shift first. */
  const pressedKeys = useRef(new Map<string, boolean>());

  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    if (ownerRef && isUnderDialog(ownerRef.current)) {
      pressedKeys.current.clear();
      return;
    }
    const wasShifted = pressedKeys.current.get(event.key) ?? event.shiftKey;
    if (event.type === 'keydown') pressedKeys.current.set(event.key, wasShifted);
    else pressedKeys.current.delete(event.key);
    const matching = handlers.filter(
      ({ key, shiftKey }) => key === event.key && (shiftKey === undefined || shiftKey === wasShifted),
    );
    if (matching.length === 0) return;
    if (preventDefault) event.preventDefault();
    if (event.type !== 'keyup') return;

    // A control that was reached by keyboard has the keys for itself. A dialog that only holds the focus hasn't.
    const focused = document.querySelector<HTMLElement>(':focus-visible:not([tabindex="-1"])');
    if (!focused) for (const { onPress } of matching) onPress();
    else if (event.key === 'Enter' && (preventDefault || !focused.matches(PRESSED_BY_ENTER))) focused.click();
  });

  useEffect(() => {
    const listener = (event: KeyboardEvent) => handleKey(event);
    window.addEventListener('keydown', listener);
    window.addEventListener('keyup', listener);
    return () => {
      window.removeEventListener('keydown', listener);
      window.removeEventListener('keyup', listener);
    };
  }, []);

  return children;
}
