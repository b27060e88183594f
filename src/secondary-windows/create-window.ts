import { BrowserWindow, type BrowserWindowConstructorOptions } from 'electron';
import { createLogger } from '../log/logger.ts';
import { COMMON_WINDOW_OPTS, PAGE_URL, showPage } from '../ui/page.ts';

export const log = createLogger('camera-stream');

export const SECONDARY_WINDOW_OPTS: BrowserWindowConstructorOptions = {
  ...COMMON_WINDOW_OPTS,
  width: 500,
  height: 413,
  minWidth: 400,
  minHeight: 300,
};

interface SecondaryWindow {
  /** What the log calls it. */
  name: string;
  subject: Record<string, unknown>;
  title: string;
  route: string;
  options?: BrowserWindowConstructorOptions;
  /** Width by height, kept while the user resizes the window. */
  aspectRatio?: number;
}

/** Creates one of the small windows beside the main one and starts loading its page. */
export function createSecondaryWindow(wanted: SecondaryWindow): BrowserWindow {
  const { name, subject, title, route, aspectRatio } = wanted;
  const options = { ...SECONDARY_WINDOW_OPTS, ...wanted.options };
  log.debug(`Creating ${name} window`, subject);
  const window = new BrowserWindow(options);
  // The page's own title is that of the application, and it would come back whenever the page loads again.
  window.on('page-title-updated', event => event.preventDefault());
  window.once('ready-to-show', () => {
    log.debug(`${name[0]!.toUpperCase()}${name.slice(1)} window ready to show`);
    window.setTitle(title);
    if (aspectRatio !== undefined) window.setAspectRatio(aspectRatio);
    window.show();
  });
  log.info(`Loading ${name} from ${PAGE_URL}#${route}`);
  showPage(window, { type: 'secondary', route, log });
  return window;
}
