import {
  type RefObject,
  useEffect,
  useEffectEvent,
  useInsertionEffect,
  useRef,
  useSyncExternalStore,
} from 'react';
import { tabbable } from 'tabbable';
import { focusStart, followNewContent, hasHeading, isFocusOnPage } from './focus-start.ts';

/** The last one lies on top. */
const openDialogs: HTMLElement[] = [];
const watchers = new Set<() => void>();

function tellWatchers(): void {
  for (const watcher of watchers) watcher();
}

function watch(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

export function isAnyDialogOpen(): boolean {
  return openDialogs.length > 0;
}

export function useIsAnyDialogOpen(): boolean {
  return useSyncExternalStore(watch, isAnyDialogOpen);
}

/** Whether a dialog lies above the element: what the user types is then meant for the dialog. */
export function isUnderDialog(element: Element | null): boolean {
  const top = openDialogs.at(-1);
  return top !== undefined && !top.contains(element);
}

/** The dialog that has closed in this very moment: a wizard may bring a new one of the same title for each step. */
let predecessor: { title: string; opener: Element | null } | null = null;

function getTitle(dialog: HTMLElement): string {
  return dialog.querySelector(`[id="${dialog.getAttribute('aria-labelledby')}"]`)?.textContent ?? '';
}

/**
 * Takes the keyboard into a dialog while it is open and gives it back afterwards. The focus only turns round at
 * the dialog's ends: it is never pulled back, so that a notice or another dialog can have it at any time. Where the
 * control that had it is gone, such as the button of a wizard's last step, the new step gets it.
 */
export function useDialogFocus(
  dialogRef: RefObject<HTMLElement | null>,
  { isOpen = true, onEscape }: { isOpen?: boolean; onEscape: () => void },
): void {
  const handleKey = useEffectEvent((event: KeyboardEvent, dialog: HTMLElement) => {
    if (event.defaultPrevented) return;
    if (event.key === 'Escape') {
      event.stopPropagation();
      onEscape();
    } else if (event.key === 'Tab') {
      turnRound(event, dialog);
    }
  });

  const openerRef = useRef<Element>(null);
  // Before a field of the dialog takes the focus by itself.
  useInsertionEffect(() => {
    if (isOpen) openerRef.current = document.activeElement;
  }, [isOpen]);

  useEffect(() => {
    const dialog = dialogRef.current;
    if (!isOpen || !dialog) return;
    const isOpenerGone = openerRef.current === document.body || !openerRef.current?.isConnected;
    const opener = predecessor && isOpenerGone ? predecessor.opener : openerRef.current;
    const isNextStep = predecessor !== null && predecessor.title === getTitle(dialog);
    let isStartAwaited = false;
    if (!dialog.contains(document.activeElement)) {
      if (isNextStep) isStartAwaited = !focusStart(dialog);
      else dialog.focus({ preventScroll: true });
    }
    openDialogs.push(dialog);
    tellWatchers();

    const handleOwnKey = (event: KeyboardEvent) => handleKey(event, dialog);
    // The page has the focus once the control that had it is gone.
    const handlePageKey = (event: KeyboardEvent) => {
      if (event.target === document.body && openDialogs.at(-1) === dialog) handleKey(event, dialog);
    };
    dialog.addEventListener('keydown', handleOwnKey);
    document.addEventListener('keydown', handlePageKey);
    const mayTakeFocus = () => openDialogs.at(-1) === dialog;
    // Nothing to do yet but to leave: the robot moves, or something loads.
    const isHeadingAwaited = !hasHeading(dialog) && tabbable(dialog).length < 2;
    const stopFollowing = followNewContent(dialog, { isStartAwaited, isHeadingAwaited, mayTakeFocus });
    return () => {
      stopFollowing();
      dialog.removeEventListener('keydown', handleOwnKey);
      document.removeEventListener('keydown', handlePageKey);
      openDialogs.splice(openDialogs.indexOf(dialog), 1);
      tellWatchers();
      if (isFocusOnPage() || dialog.contains(document.activeElement)) giveBack(opener);
      predecessor = { title: getTitle(dialog), opener };
      queueMicrotask(() => {
        predecessor = null;
      });
    };
  }, [isOpen, dialogRef]);
}

/** To what had the focus before, or else to where the top dialog or the page begins. */
export function giveBack(opener: Element | null): void {
  // Slots of a deck drawing open dialogs, too.
  if (opener instanceof HTMLElement || opener instanceof SVGElement) opener.focus({ preventScroll: true });
  if (document.activeElement === opener && !isFocusOnPage()) return;
  const area = openDialogs.at(-1) ?? document.querySelector('main');
  if (area) focusStart(area);
}

function turnRound(event: KeyboardEvent, dialog: HTMLElement): void {
  // From where the last control was, the window itself goes on.
  if (isFocusOnPage()) return;
  const controls = tabbable(dialog);
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  // A heading or the robot's state may have the focus, too, also behind the last control.
  const isAhead = (control: Element) =>
    (document.activeElement!.compareDocumentPosition(control) & ahead) !== 0;
  if (controls.some(isAhead)) return;
  event.preventDefault();
  controls.at(event.shiftKey ? -1 : 0)?.focus();
}
