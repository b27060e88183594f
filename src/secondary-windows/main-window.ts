import type { BrowserWindow } from 'electron';
import type { Action } from '#contract/action.ts';
import { MESSAGES } from '#contract/channels.ts';

let mainWindow: BrowserWindow | null = null;

export function setMainWindow(window: BrowserWindow): void {
  mainWindow = window;
}

export function clearMainWindow(): void {
  mainWindow = null;
}

export function isMainWindow(window: BrowserWindow): boolean {
  return mainWindow !== null && window === mainWindow;
}

/** Without a main window the action is dropped. */
export function dispatchActionToMainWindow(action: Action): void {
  if (mainWindow && !mainWindow.isDestroyed()) mainWindow.webContents.send(MESSAGES.dispatch, action);
}
