import { createContext, useContext, useEffect } from 'react';
import type { SnackbarProps } from '#components/notices/Snackbar.tsx';
import type { ToastProps, ToastType } from '#components/notices/Toast.tsx';

export interface ToastOptions extends Partial<Omit<ToastProps, 'message' | 'type'>> {
  /** Its time begins only when the user leaves the page. */
  staysOnPage?: boolean;
  /** For news that nobody waits for: while a dialog or wizard is open it would only cover its buttons. */
  waitsForDialogs?: boolean;
  /** Comes at once, but not over a dialog: it is hidden while one is open. */
  staysBehindDialogs?: boolean;
}

/** Short notices at the window's edge. Outside of a window's frame none appears. */
export interface Toaster {
  /** Returns the toast's id. */
  makeToast: (message: string, type: ToastType, options?: ToastOptions) => string;
  eatToast: (toastId: string) => void;
  /** Replaces the snackbar before it. The duration is in milliseconds. */
  makeSnackbar: (message: string, duration?: number, options?: Partial<SnackbarProps>) => void;
}

export const ToasterContext = createContext<Toaster>({
  makeToast: () => '',
  eatToast: () => {},
  makeSnackbar: () => {},
});

export function useToaster(): Toaster {
  return useContext(ToasterContext);
}

/** Keeps back what waits for dialogs, until the function that it gives is called. */
export const NewsHoldContext = createContext<() => () => void>(() => () => {});

/** For pages with work to finish and buttons down to their end, such as wizards that are no dialogs. */
export function useNewsHold(): void {
  const holdNews = useContext(NewsHoldContext);
  useEffect(() => holdNews(), [holdNews]);
}

/** Takes away the notice that tells of an update of the application. */
export const AppUpdateToastContext = createContext<{ removeActiveAppUpdateToast: () => void }>({
  removeActiveAppUpdateToast: () => {},
});

export function useAppUpdateToast(): { removeActiveAppUpdateToast: () => void } {
  return useContext(AppUpdateToastContext);
}
