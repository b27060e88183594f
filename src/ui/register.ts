import { app, type BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { systemLanguage } from '#contract/actions/shell.ts';
import { MESSAGES, type WindowType } from '#contract/channels.ts';
import { createLogger } from '../log/logger.ts';
import { isMainWindow } from '../secondary-windows/main-window.ts';

const log = createLogger('ui');

/** Reloads the window's page when it asks for it. */
export function registerReloadUi(window: BrowserWindow): ActionHandler {
  return action => {
    if (action.type !== 'shell:RELOAD_UI') return;
    log.info(`reloading UI: ${action.payload.message}`);
    window.webContents.once('did-finish-load', () => tellWindowType(window));
    window.webContents.reload();
  };
}

/** Tells a starting page what to show while its code is still starting, and not only once it has loaded. */
export function registerWindowType(window: BrowserWindow): ActionHandler {
  return action => {
    if (action.type === 'shell:UI_INITIALIZED') tellWindowType(window);
  };
}

function tellWindowType(window: BrowserWindow): void {
  const type: WindowType = isMainWindow(window) ? 'desktop-main' : 'secondary';
  window.webContents.send(MESSAGES.windowType, type);
}

/** Tells a starting window which languages the user prefers. */
export function registerSystemLanguage(dispatch: Dispatch): ActionHandler {
  return action => {
    if (action.type === 'shell:UI_INITIALIZED') dispatch(systemLanguage(app.getPreferredSystemLanguages()));
  };
}
