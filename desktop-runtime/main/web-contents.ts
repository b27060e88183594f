/*
 * Stands for the page of one window towards the application and turns what happens in the browser
 * into events. The constructor gets a page that is still opening; once it is there, the link, the
 * navigation watcher and the certificate watcher are set up together. Commands to the page then go
 * through the link or the navigation, while their callbacks come back as events or as calls to the
 * message handlers. Methods that return a promise wait for the setup, the others do nothing until
 * it is done. When the page closes, the object stays but counts as destroyed.
 */
import { EventEmitter } from 'node:events';
import type * as Electron from 'electron';
import type { BrowserPage } from '../browser/browser.ts';
import type { Services } from '../link/peer.ts';
import type { ContextMenuRequest } from '../link/requests.ts';
import { watchCertificates } from './certificates.ts';
import { findPath, listFolder, makeFolder } from './folders.ts';
import { ipcMain } from './ipc-main.ts';
import { LoadError, type Navigation, watchNavigation } from './navigation.ts';
import { linkPage, type PageLink } from './page-link.ts';

type Supported = Pick<
  Electron.WebContents,
  | 'copy'
  | 'getURL'
  | 'id'
  | 'inspectElement'
  | 'isDestroyed'
  | 'loadURL'
  | 'openDevTools'
  | 'reload'
  | 'reloadIgnoringCache'
  | 'send'
  | 'setWindowOpenHandler'
>;
type WindowOpenHandler = Parameters<Electron.WebContents['setWindowOpenHandler']>[0];

interface OpenPage {
  link: PageLink;
  navigation: Navigation;
}

/**
 * Shared by all instances: the first gets the id 1, the next 2, and no number is used twice.
 */
let lastId = 0;

/**
 * The page of one window. It emits what the application listens to, in the desktop runtime's order:
 * "will-navigate", "did-finish-load", "did-fail-load", "context-menu", "destroyed". What begins with "runtime:" is
 * for the other files here.
 */
export class WebContents extends EventEmitter implements Supported {
  readonly id = ++lastId;
  /** Where the user last asked for a context menu. */
  pointer = { x: 0, y: 0 };
  readonly #opening: Promise<OpenPage>;
  /**
   * Stays null until everything in #prepare has succeeded. Until then send() and the reload
   * methods skip their work, while loadURL() and request() wait for #opening.
   */
  #page: OpenPage | null = null;
  /**
   * Empty until the navigation first reports a page as entered; a load that has merely begun does
   * not change it.
   */
  #url = '';
  #isDestroyed = false;
  #windowOpenHandler: WindowOpenHandler | null = null;

  constructor(opening: Promise<BrowserPage>, preload: string | undefined) {
    super();
    this.#opening = opening.then(page => this.#prepare(page, preload));
    // Marks a rejection as handled, so that a failed opening is not reported as unhandled when
    // nobody waits for it. Those who await #opening still get the error.
    this.#opening.catch(() => {});
    // A window that could not be opened counts as closed.
    opening
      .then(page => page.closed)
      .catch(() => {})
      .then(() => {
        // Set before the event goes out, so that a listener for "destroyed" already finds
        // isDestroyed() true.
        this.#isDestroyed = true;
        this.#page?.link.close('The window has closed');
        this.emit('destroyed');
      });
  }

  async #prepare(page: BrowserPage, preload: string | undefined): Promise<OpenPage> {
    // The calls are made in the order of the list, so a page that waits for the debugger is told
    // to run after the other three have been started.
    const [link, navigation] = await Promise.all([
      linkPage(page, preload, this.#services()),
      watchNavigation(page, {
        mayLeaveFor: url => {
          const event = createEvent({ url, isMainFrame: true, isSameDocument: false });
          // Listeners run before emit() returns, so the next line sees a preventDefault() made
          // during the event. One that comes later, after an await for example, has no effect.
          this.emit('will-navigate', event, url);
          return !event.defaultPrevented;
        },
        wantsWindow: (url, frameName, features) => this.#answerWindowRequest(url, frameName, features),
        entered: url => {
          this.#url = url;
        },
        loaded: () => this.emit('did-finish-load', createEvent()),
        painted: () => this.emit('runtime:painted'),
        stays: () => this.emit('runtime:stays'),
      }),
      watchCertificates(page.session, (url, error, certificate) => {
        return new Promise(resolve => {
          const event = createEvent();
          this.emit('certificate-error', event, url, error, certificate, resolve);
          // Without preventDefault() the answer is false at once. A listener that calls it takes
          // over the decision and must call the function it was given, or the promise stays
          // pending.
          if (!event.defaultPrevented) resolve(false);
        });
      }),
      page.session.send('Runtime.runIfWaitingForDebugger'),
    ]);
    this.#page = { link, navigation };
    return this.#page;
  }

  /** What the page's half of the runtime may ask for. */
  #services(): Services {
    // Builds a new event for each message, with the URL that the page has at that moment.
    const ipcEvent = () =>
      createEvent({
        type: 'frame' as const,
        sender: this as unknown as Electron.WebContents,
        frameId: 0,
        processId: 0,
        senderFrame: { url: this.#url } as Electron.WebFrameMain,
        reply: (channel: string, ...args: unknown[]) => this.send(channel, ...args),
      });
    return {
      ipc: (channel: string, ...args: unknown[]) => ipcMain.emit(channel, ipcEvent(), ...args),
      ipcRequest: (channel: string, ...args: unknown[]) => ipcMain.answer(ipcEvent(), channel, args),
      getPathForFile: (fileId: number) => this.#page?.link.getFilePath(fileId),
      contextMenu: (request: ContextMenuRequest) => {
        this.pointer = { x: request.x, y: request.y };
        this.emit('context-menu', createEvent(), request);
      },
      focused: () => this.emit('runtime:focused'),
      hidden: (isHidden: boolean) => this.emit('runtime:hidden', isHidden),
      resized: (width: number, height: number) => this.emit('runtime:resized', width, height),
      menuBarWanted: () => this.emit('runtime:menu-bar-wanted'),
      listFolder,
      findPath,
      makeFolder,
    };
  }

  /** Unlike the desktop runtime this one never opens the window, also where the handler would allow it. */
  #answerWindowRequest(url: string, frameName: string, features: string): void {
    // Without a handler nothing happens, and what a handler returns is not used. Empty features
    // give "foreground-tab", while "width=300" gives "new-window".
    this.#windowOpenHandler?.({
      url,
      frameName,
      features,
      disposition: features === '' ? 'foreground-tab' : 'new-window',
      referrer: { url: '', policy: 'default' },
    });
  }

  setWindowOpenHandler(handler: WindowOpenHandler): void {
    this.#windowOpenHandler = handler;
  }

  async loadURL(url: string, { extraHeaders }: Electron.LoadURLOptions = {}): Promise<void> {
    // Outside the try block: a window that failed to open rejects the call without a
    // "did-fail-load".
    const { navigation } = await this.#opening;
    try {
      await navigation.load(url, extraHeaders);
    } catch (error) {
      // The application can learn of a failed load in two ways, by this event and by the rejection
      // that follows it. Other errors only reject.
      if (error instanceof LoadError) this.emit('did-fail-load', createEvent(), -2, error.code, url, true);
      throw error;
    }
  }

  reload(): void {
    this.#refuseDestroyed();
    // The method returns before the reload is done, so a failure has no caller to go to and is
    // dropped.
    this.#page?.navigation.reload(false).catch(() => {});
  }

  reloadIgnoringCache(): void {
    this.#refuseDestroyed();
    this.#page?.navigation.reload(true).catch(() => {});
  }

  send(channel: string, ...args: unknown[]): void {
    this.#refuseDestroyed();
    // Cloning throws here, in the caller, for values that cannot be copied, such as functions.
    // While #page is null the arguments are not even cloned.
    this.#page?.link.send('ipc', channel, ...structuredClone(args));
  }

  /** Asks the page's half of the runtime. */
  async request(name: string, ...args: unknown[]): Promise<unknown> {
    const { link } = await this.#opening;
    return link.request(name, ...args);
  }

  copy(): void {
    void this.request('edit', 'copy').catch(() => {});
  }

  getURL(): string {
    return this.#url;
  }

  isDestroyed(): boolean {
    return this.#isDestroyed;
  }

  openDevTools(): void {
    console.error(
      'The developer tools open with F12 in the window, or in any browser that attaches to --remote-debugging-port.',
    );
  }

  inspectElement(): void {
    this.openDevTools();
  }

  #refuseDestroyed(): void {
    if (this.#isDestroyed) throw new TypeError('Object has been destroyed');
  }
}

export function createEvent<Details extends object>(details = {} as Details) {
  const event = {
    ...details,
    defaultPrevented: false,
    // Writes to the variable instead of "this", so it also works when a listener passes the method
    // on by itself.
    preventDefault() {
      event.defaultPrevented = true;
    },
  };
  return event;
}
