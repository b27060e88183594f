import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { app, type BrowserWindow, type BrowserWindowConstructorOptions, dialog } from 'electron';
import { MESSAGES, type WindowType } from '#contract/channels.ts';
import type { Logger } from '#contract/logger.ts';
import { sayInAppLanguage } from '../config/app-language.ts';
import { getConfig } from '../config/store.ts';
import { openExternalAddress } from './external-address.ts';

export const UI_CONFIG = getConfig('ui');

const { protocol, path } = UI_CONFIG.url;
const { webSecurity, ...webPreferences } = UI_CONFIG.webPreferences;

/** The one page that every window shows; its part after "#" tells what of it. */
export const PAGE_URL =
  protocol === 'file:' ? pathToFileURL(join(app.getAppPath(), path)).href : `${protocol}//${path}`;

/** What all windows have in common. They stay hidden until their page can be seen. */
export const COMMON_WINDOW_OPTS = {
  show: false,
  useContentSize: true,
  webPreferences: {
    preload: join(app.getAppPath(), 'main', 'preload.js'),
    nodeIntegration: false,
    contextIsolation: false,
    // Pages follow robots also while another window covers them.
    backgroundThrottling: false,
    ...webPreferences,
    webSecurity: Boolean(webSecurity),
  },
} satisfies BrowserWindowConstructorOptions;

/** Starts loading the page at a route and tells it after every load what kind of window it is in. */
export function showPage(
  window: BrowserWindow,
  { type, route = '', log }: { type: WindowType; route?: string; log: Logger },
): void {
  const contents = window.webContents;
  keepToOwnPage(window);
  askBeforeLeaving(window);
  keepOffTouchscreenSize(window);
  contents.on('did-finish-load', () => contents.send(MESSAGES.windowType, type));
  const url = `${PAGE_URL}${route && `#${route}`}`;
  window
    .loadURL(url, { extraHeaders: 'pragma: no-cache' })
    .catch((error: Error) => log.error('Could not load a page', { url, error }));
}

/** A page can do what the application can, so no other page may take its place. */
function keepToOwnPage(window: BrowserWindow): void {
  window.webContents.setWindowOpenHandler(({ url }) => {
    openExternalAddress(url);
    return { action: 'deny' };
  });
  window.webContents.on('will-navigate', event => {
    if (isOwnPage(event.url)) return;
    event.preventDefault();
    openExternalAddress(event.url);
  });
}

/** The runtime itself asks nobody: without this a window whose page holds unsaved work could never be closed. */
function askBeforeLeaving(window: BrowserWindow): void {
  window.webContents.on('will-prevent-unload', event => {
    const answer = dialog.showMessageBoxSync(window, {
      type: 'question',
      message: sayInAppLanguage({
        'en-US': 'Are you sure you want to leave? You may have unsaved changes.',
        'zh-CN': '确定要离开吗？可能有尚未保存的更改。',
      }),
      buttons: [
        sayInAppLanguage({ 'en-US': 'Leave', 'zh-CN': '离开' }),
        sayInAppLanguage({ 'en-US': 'Stay', 'zh-CN': '留下' }),
      ],
      defaultId: 1,
      cancelId: 1,
    });
    // What would be prevented is that the page stays.
    if (answer === 0) event.preventDefault();
  });
}

/** At exactly the size of a robot's touchscreen a page takes the look of one. */
function keepOffTouchscreenSize(window: BrowserWindow): void {
  const avoid = (): void => {
    const [width, height] = window.getContentSize();
    if (width === 1024 && height === 600) window.setContentSize(1024, 601);
  };
  avoid();
  window.on('resize', avoid);
}

function isOwnPage(url: string): boolean {
  return URL.canParse(PAGE_URL) && url.split('#', 1)[0] === new URL(PAGE_URL).href;
}
