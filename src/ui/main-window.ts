/*
 * Builds the main window hidden, shows it once its page can be painted, and leaves loading and
 * navigation rules to showPage, which sends the window type again after every load.
 */
import { BrowserWindow, type BrowserWindowConstructorOptions } from 'electron';
import { MESSAGES } from '#contract/channels.ts';
import { createLogger } from '../log/logger.ts';
import { COMMON_WINDOW_OPTS, PAGE_URL, showPage, UI_CONFIG } from './page.ts';

const log = createLogger('ui');

const WINDOW_OPTS: BrowserWindowConstructorOptions = {
  ...COMMON_WINDOW_OPTS,
  width: UI_CONFIG.width,
  height: UI_CONFIG.height,
  minWidth: UI_CONFIG.minWidth,
  minHeight: UI_CONFIG.minHeight,
};

/** Creates the main window and starts loading its page. */
export function createUi(): BrowserWindow {
  log.debug('Creating main window', { options: WINDOW_OPTS });
  const window = new BrowserWindow(WINDOW_OPTS);
  // Attached before loading starts, so the event can't be missed; a later reload doesn't show the
  // window again.
  window.once('ready-to-show', () => {
    log.debug('Main window ready to show');
    window.show();
    window.webContents.send(MESSAGES.windowType, 'desktop-main');
  });
  log.info(`Loading ${PAGE_URL}`);
  showPage(window, { type: 'desktop-main', log });
  return window;
}
