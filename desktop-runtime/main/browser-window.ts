import { EventEmitter } from 'node:events';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import type * as Electron from 'electron';
import { app } from './app.ts';
import { createEvent, WebContents } from './web-contents.ts';
import { findWindowFrame, type WindowFrame } from './window-frame.ts';

type Supported = Pick<
  Electron.BrowserWindow,
  | 'close'
  | 'destroy'
  | 'focus'
  | 'getContentSize'
  | 'getMinimumSize'
  | 'getTitle'
  | 'id'
  | 'isDestroyed'
  | 'isFocused'
  | 'isMinimized'
  | 'isVisible'
  | 'loadFile'
  | 'loadURL'
  | 'minimize'
  | 'reload'
  | 'restore'
  | 'setAspectRatio'
  | 'setContentSize'
  | 'setMinimumSize'
  | 'setTitle'
  | 'show'
>;

/** How long a page may take to draw something after it has loaded before it counts as ready all the same. */
const PAINTING_TIME_MS = 500;

/** How long the size must rest before a window that the user resizes is brought back within its limits. */
const RESIZING_PAUSE_MS = 150;

let lastId = 0;
let focused: BrowserWindow | null = null;

/**
 * A window of the browser in the place of a native one. It emits "ready-to-show", "show", "focus", "close" and
 * "closed". The browser opens every window at once; until it is shown it lies outside the screen. The size limits
 * are applied after the user has let go of the border, and "close" can hold up `close` but not the user.
 */
export class BrowserWindow extends EventEmitter implements Supported {
  static getAllWindows(): BrowserWindow[] {
    return [...app.windows];
  }

  static getFocusedWindow(): BrowserWindow | null {
    return focused;
  }

  static fromWebContents(contents: WebContents): BrowserWindow | null {
    return BrowserWindow.getAllWindows().find(window => window.webContents === contents) ?? null;
  }

  static fromId(id: number): BrowserWindow | null {
    return BrowserWindow.getAllWindows().find(window => window.id === id) ?? null;
  }

  readonly #id = ++lastId;
  readonly #contents: WebContents;
  readonly #frame: Promise<WindowFrame>;
  readonly #place: { x: number; y: number } | undefined;
  #contentSize: [number, number];
  #minimumSize: [number, number];
  #aspectRatio = 0;
  #title: string;
  #isVisible = false;
  #isMinimized = false;
  #isDestroyed = false;
  #resizing: NodeJS.Timeout | undefined;

  constructor(options: Electron.BrowserWindowConstructorOptions = {}) {
    super();
    const { preload, contextIsolation } = options.webPreferences ?? {};
    if (preload !== undefined && contextIsolation !== false) {
      throw new Error('Here pages and their preload script share one world: set contextIsolation to false');
    }
    const { width = 800, height = 600, minWidth = 0, minHeight = 0, x, y, show = true } = options;
    this.#title = options.title ?? app.name;
    this.#contentSize = [width, height];
    this.#minimumSize = [minWidth, minHeight];
    this.#place = x === undefined || y === undefined ? undefined : { x, y };

    const page = app.browser.openWindow();
    this.#contents = new WebContents(page, preload);
    this.#frame = page.then(findWindowFrame);
    this.#arrange(frame => frame.resizePage(...this.#contentSize));
    this.#watch(this.#contents);
    app.windows.add(this);
    app.emit('web-contents-created', createEvent(), this.#contents);
    app.emit('browser-window-created', createEvent(), this);
    if (show) this.show();
  }

  #watch(contents: WebContents): void {
    const announceReady = () => {
      contents.off('runtime:painted', announceReady);
      clearTimeout(timer);
      if (!this.#isDestroyed) this.emit('ready-to-show');
    };
    let timer: NodeJS.Timeout | undefined;
    contents.once('did-finish-load', () => {
      timer = setTimeout(announceReady, PAINTING_TIME_MS);
    });
    contents.once('runtime:painted', announceReady);

    contents.on('runtime:focused', () => {
      focused = this;
      this.emit('focus');
    });
    contents.on('runtime:stays', () => app.noteQuitRefused());
    contents.on('runtime:hidden', (isHidden: boolean) => {
      this.#isMinimized = isHidden;
    });
    contents.on('runtime:resized', (width: number, height: number) => {
      this.#contentSize = [width, height];
      this.emit('resize');
      clearTimeout(this.#resizing);
      this.#resizing = setTimeout(() => this.#keepLimits(), RESIZING_PAUSE_MS);
    });
    contents.on('certificate-error', (event, url, error, certificate, callback) => {
      app.emit('certificate-error', event, contents, url, error, certificate, callback, false);
    });
    contents.on('destroyed', () => {
      clearTimeout(this.#resizing);
      clearTimeout(timer);
      if (focused === this) focused = null;
      this.#isDestroyed = true;
      app.windows.delete(this);
      this.emit('closed');
      app.noteWindowClosed();
    });
  }

  #keepLimits(): void {
    const [width, height] = this.#contentSize;
    const wide = Math.max(width, this.#minimumSize[0]);
    const high = this.#aspectRatio > 0 ? wide / this.#aspectRatio : height;
    const allowed = [wide, Math.max(Math.round(high), this.#minimumSize[1])] as const;
    if (allowed[0] !== width || allowed[1] !== height) this.#arrange(frame => frame.resizePage(...allowed));
  }

  #arrange(change: (frame: WindowFrame) => void): void {
    this.#refuseDestroyed();
    this.#frame.then(change).catch(() => {});
  }

  /** The desktop runtime takes a window's members away with the window; what relies on them shall fail here too. */
  #refuseDestroyed(): void {
    if (this.#isDestroyed) throw new TypeError('Object has been destroyed');
  }

  get id(): number {
    this.#refuseDestroyed();
    return this.#id;
  }

  get webContents(): WebContents {
    this.#refuseDestroyed();
    return this.#contents;
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  isVisible(): boolean {
    this.#refuseDestroyed();
    return this.#isVisible;
  }

  isFocused(): boolean {
    this.#refuseDestroyed();
    return focused === this;
  }

  loadURL(url: string, options?: Electron.LoadURLOptions): Promise<void> {
    return this.webContents.loadURL(url, options);
  }

  loadFile(path: string): Promise<void> {
    return this.loadURL(pathToFileURL(join(app.getAppPath(), path)).href);
  }

  reload(): void {
    this.webContents.reload();
  }

  show(): void {
    const isFirstTime = !this.#isVisible;
    this.#isVisible = true;
    this.#arrange(frame => {
      if (isFirstTime) frame.moveIntoView(this.#place);
      frame.bringForward();
    });
    this.emit('show');
  }

  focus(): void {
    this.#arrange(frame => frame.bringForward());
  }

  minimize(): void {
    this.#arrange(frame => frame.minimize());
  }

  restore(): void {
    this.#arrange(frame => frame.restore());
  }

  isMinimized(): boolean {
    this.#refuseDestroyed();
    return this.#isMinimized;
  }

  close(): void {
    this.#refuseDestroyed();
    const event = createEvent();
    this.emit('close', event);
    if (event.defaultPrevented) app.noteQuitRefused();
    else this.destroy();
  }

  destroy(): void {
    if (!this.#isDestroyed) this.#arrange(frame => frame.close());
  }

  getTitle(): string {
    this.#refuseDestroyed();
    return this.#title;
  }

  /** The browser takes a window's title from its page. */
  setTitle(title: string): void {
    this.#title = title;
    void this.webContents.request('setTitle', title).catch(() => {});
  }

  getContentSize(): [number, number] {
    this.#refuseDestroyed();
    return this.#contentSize;
  }

  setContentSize(width: number, height: number): void {
    this.#contentSize = [width, height];
    this.#arrange(frame => frame.resizePage(width, height));
  }

  getMinimumSize(): [number, number] {
    this.#refuseDestroyed();
    return this.#minimumSize;
  }

  setMinimumSize(width: number, height: number): void {
    this.#minimumSize = [width, height];
    this.#keepLimits();
  }

  /** Of the page area, which is what the extra size of the desktop runtime's own operation amounts to. */
  setAspectRatio(ratio: number): void {
    this.#aspectRatio = ratio;
    this.#keepLimits();
  }
}
