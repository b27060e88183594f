/*
 * Keeps one keyboard-use flag for the whole page and shares it among all components that ask. Tab
 * sets it, a mouse press clears it, and a change notifies the subscribers so that they render
 * again.
 */
import { useSyncExternalStore } from 'react';

let isTabbing = false;
const subscribers = new Set<() => void>();

function change(value: boolean): void {
  if (value === isTabbing) return;
  isTabbing = value;
  for (const notify of subscribers) notify();
}

const handleKey = (event: KeyboardEvent) => event.key === 'Tab' && change(true);
const handlePress = () => change(false);

function subscribe(notify: () => void): () => void {
  // The first subscriber attaches the listeners and the last one to leave removes them. They
  // listen in the capture phase, so an element that stops the event from bubbling can't hide it.
  if (subscribers.size === 0) {
    document.addEventListener('keydown', handleKey, true);
    document.addEventListener('mousedown', handlePress, true);
  }
  subscribers.add(notify);
  return () => {
    subscribers.delete(notify);
    if (subscribers.size > 0) return;
    document.removeEventListener('keydown', handleKey, true);
    document.removeEventListener('mousedown', handlePress, true);
  };
}

/** Whether the user moves from field to field by keyboard. The browser itself doesn't tell it for text fields. */
export function useIsTabbing(): boolean {
  return useSyncExternalStore(subscribe, () => isTabbing);
}
