import {
  type FocusEvent,
  type ReactElement,
  type ReactNode,
  useCallback,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useLocation } from 'react-router';
import { Snackbar, type SnackbarProps } from '#components/notices/Snackbar.tsx';
import { Toast, type ToastType } from '#components/notices/Toast.tsx';
import { isFocusOnPage } from '#components/overlays/focus-start.ts';
import { giveBack, isAnyDialogOpen, useIsAnyDialogOpen } from '#components/overlays/useDialogFocus.ts';
import { Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { useLatest } from '../data/useLatest.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import styles from './ToasterOven.module.css';
import { NewsHoldContext, type Toaster, ToasterContext, type ToastOptions } from './toaster-context.ts';

interface ToastEntry extends ToastOptions {
  id: string;
  message: string;
  type: ToastType;
  /** Where it appeared. */
  path: string;
}

interface SnackbarEntry extends SnackbarProps {
  id: string;
}

/** Shows the toasts and the snackbar of everything beneath it. */
export function ToasterOven({ children }: { children: ReactNode }): ReactElement {
  const displayType = useAppSelector(getIsOnDevice) ? 'odd' : 'desktop';
  const { pathname } = useLocation();
  const latestPath = useLatest(pathname);
  const isDialogOpen = useIsAnyDialogOpen();
  const [wizardCount, setWizardCount] = useState(0);
  const latestWizardCount = useLatest(wizardCount);
  const holdNews = useCallback(() => {
    setWizardCount(count => count + 1);
    return () => setWizardCount(count => count - 1);
  }, []);
  const [toasts, setToasts] = useState<readonly ToastEntry[]>([]);
  const [snackbar, setSnackbar] = useState<SnackbarEntry | null>(null);

  const toaster = useMemo<Toaster>(
    () => ({
      makeToast(message, type, options) {
        const id = crypto.randomUUID();
        const path = latestPath.current;
        const toast = { id, message, type, path, zIndex: Z_INDEX_LAYERS.DETAILS, ...options };
        setToasts(earlier => [toast, ...makeRoom(earlier, toast, latestWizardCount.current > 0)]);
        return id;
      },
      eatToast: id => setToasts(all => all.filter(toast => toast.id !== id)),
      makeSnackbar(message, duration, options) {
        const entry: SnackbarEntry = {
          id: crypto.randomUUID(),
          message,
          duration,
          ...options,
          onClose() {
            options?.onClose?.();
            setSnackbar(current => (current === entry ? null : current));
          },
        };
        setSnackbar(entry);
      },
    }),
    [latestPath, latestWizardCount],
  );

  const focusKeeper = useFocusBefore(toasts);
  const isNewsHeld = isDialogOpen || wizardCount > 0;
  const shownToasts = toasts.filter(
    toast => !isWaiting(toast, toasts, isNewsHeld) && !(toast.staysBehindDialogs && isDialogOpen),
  );
  const layers = shownToasts.map(({ zIndex }) => (typeof zIndex === 'number' ? zIndex : 0));
  return (
    <ToasterContext value={toaster}>
      {shownToasts.length > 0 && (
        <div
          {...focusKeeper}
          className={styles.toasts}
          style={{ zIndex: Math.max(Z_INDEX_LAYERS.TOASTS, ...layers) }}
        >
          {shownToasts.map(
            ({ id, path, staysOnPage, waitsForDialogs, staysBehindDialogs, onClose, ...toast }) => (
              <Toast
                key={id}
                {...toast}
                disableTimeout={staysOnPage ? path === pathname : toast.disableTimeout}
                displayType={displayType}
                onClose={() => {
                  onClose?.();
                  toaster.eatToast(id);
                }}
              />
            ),
          )}
        </div>
      )}
      {snackbar && (
        // biome-ignore lint/a11y: it goes by itself, the click only hastens it
        <div className={styles.snackbar} onClick={() => setSnackbar(null)}>
          <Snackbar key={snackbar.id} {...snackbar} />
        </div>
      )}
      <NewsHoldContext value={holdNews}>{children}</NewsHoldContext>
    </ToasterContext>
  );
}

/** A toast that is closed by keyboard hands the focus back to where that was before. */
function useFocusBefore(toasts: readonly ToastEntry[]) {
  const before = useRef<Element | null>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a toast that goes takes the focus with it
  useEffect(() => {
    if (!before.current || !isFocusOnPage()) return;
    giveBack(before.current);
    before.current = null;
  }, [toasts]);
  const isInside = ({ currentTarget, relatedTarget }: FocusEvent) => currentTarget.contains(relatedTarget);
  return {
    onFocus(event: FocusEvent) {
      if (!isInside(event)) before.current = event.relatedTarget;
    },
    onBlur(event: FocusEvent) {
      if (event.relatedTarget && !isInside(event)) before.current = null;
    },
  };
}

/** News that nobody waits for come when no dialog is open and nothing else is being said. */
function isWaiting(toast: ToastEntry, toasts: readonly ToastEntry[], isNewsHeld: boolean): boolean {
  if (!toast.waitsForDialogs || toast.exitNow) return false;
  // One after the other: together they would reach up to the buttons of a run that has just gone on.
  return isNewsHeld || toasts.some(goesByItself);
}

function goesByItself({ waitsForDialogs, exitNow, disableTimeout, staysOnPage }: ToastEntry): boolean {
  return !(waitsForDialogs || exitNow || disableTimeout || staysOnPage);
}

/** Older toasts leave as soon as there is a newer one. One that nobody has seen yet gives way only to its like. */
function makeRoom(earlier: readonly ToastEntry[], newest: ToastEntry, isWizardOpen: boolean): ToastEntry[] {
  const isNewsHeld = isWizardOpen || isAnyDialogOpen();
  return earlier.flatMap(toast => {
    if (toast.staysBehindDialogs && isAnyDialogOpen()) return [];
    if (!isWaiting(toast, earlier, isNewsHeld)) {
      return { ...toast, exitNow: true, zIndex: Z_INDEX_LAYERS.BASE, position: undefined };
    }
    return newest.waitsForDialogs ? [] : toast;
  });
}
