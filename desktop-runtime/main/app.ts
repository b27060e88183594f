import { spawnSync } from 'node:child_process';
import { EventEmitter } from 'node:events';
import type * as Electron from 'electron';
import type { Browser } from '../browser/browser.ts';
import type { Application } from './application-folder.ts';
import type { BrowserWindow } from './browser-window.ts';
import { preferredLanguages } from './languages.ts';
import { createEvent } from './web-contents.ts';

type Supported = Pick<
  Electron.App,
  | 'exit'
  | 'getAppPath'
  | 'getApplicationNameForProtocol'
  | 'getLocale'
  | 'getName'
  | 'getPath'
  | 'getPreferredSystemLanguages'
  | 'getVersion'
  | 'isPackaged'
  | 'isReady'
  | 'name'
  | 'quit'
  | 'requestSingleInstanceLock'
  | 'setAsDefaultProtocolClient'
  | 'whenReady'
>;

interface Surroundings {
  application: Application;
  folders: Record<string, string>;
  launchBrowser: () => Browser;
  isOnlyInstance: boolean;
}

class App extends EventEmitter implements Supported {
  readonly isPackaged = false;
  readonly windows = new Set<BrowserWindow>();
  #surroundings: Surroundings | null = null;
  #browser: Browser | null = null;
  #hasLock = false;
  #isReady = false;
  #isQuitting = false;

  /** Takes over what the runtime has found out before it loads the application. */
  begin(surroundings: Surroundings): void {
    this.#surroundings = surroundings;
    // At once, so that it is there when the application has loaded. A second run most likely ends without a window.
    if (surroundings.isOnlyInstance) this.#browser = surroundings.launchBrowser();
  }

  announceReady(): void {
    this.#isReady = true;
    this.emit('ready', createEvent(), {});
  }

  get #given(): Surroundings {
    if (!this.#surroundings) throw new Error('The desktop runtime has not started');
    return this.#surroundings;
  }

  get browser(): Browser {
    this.#browser ??= this.#given.launchBrowser();
    return this.#browser;
  }

  /** True for the first run on a folder for stored data; that one hears of later runs by "second-instance". */
  requestSingleInstanceLock(): boolean {
    this.#hasLock = this.#given.isOnlyInstance;
    return this.#hasLock;
  }

  noteLaterStart(): void {
    if (this.#hasLock) this.emit('second-instance', createEvent(), [], '', null);
  }

  get name(): string {
    return this.#given.application.name;
  }

  getName(): string {
    return this.name;
  }

  getVersion(): string {
    return this.#given.application.version;
  }

  getAppPath(): string {
    return this.#given.application.folder;
  }

  getPath(name: string): string {
    const path = this.#given.folders[name];
    if (path === undefined) throw new Error(`Failed to get '${name}' path`);
    return path;
  }

  isReady(): boolean {
    return this.#isReady;
  }

  whenReady(): Promise<void> {
    return this.#isReady ? Promise.resolve() : new Promise(resolve => this.once('ready', () => resolve()));
  }

  getPreferredSystemLanguages(): string[] {
    return preferredLanguages(process.env);
  }

  getLocale(): string {
    return this.getPreferredSystemLanguages()[0] ?? 'en-US';
  }

  /** An application that runs from its sources has no start entry that the system could call for an address. */
  setAsDefaultProtocolClient(): boolean {
    return false;
  }

  getApplicationNameForProtocol(url: string): string {
    if (process.platform !== 'linux') return '';
    const scheme = url.split(':', 1)[0];
    const query = ['query', 'default', `x-scheme-handler/${scheme}`];
    const { stdout } = spawnSync('xdg-mime', query, { encoding: 'utf8' });
    return stdout?.trim() ?? '';
  }

  /** Asks every window to close; the last one to do so ends the application. A window may refuse. */
  quit(): void {
    if (this.#isQuitting) return;
    const event = createEvent();
    this.emit('before-quit', event);
    if (event.defaultPrevented) return;
    this.#isQuitting = true;
    if (this.windows.size === 0) this.#shutDown();
    for (const window of this.windows) window.close();
  }

  noteWindowClosed(): void {
    if (this.windows.size > 0) return;
    if (this.#isQuitting) this.#shutDown();
    else if (!this.emit('window-all-closed')) this.quit();
  }

  /** A window that won't close ends the attempt to quit. */
  noteQuitRefused(): void {
    this.#isQuitting = false;
  }

  #shutDown(): void {
    const event = createEvent();
    this.emit('will-quit', event);
    if (event.defaultPrevented) {
      this.#isQuitting = false;
      return;
    }
    this.exit();
  }

  /** Ends the process at once, without asking the windows. */
  exit(code = 0): void {
    this.#isQuitting = true;
    this.emit('quit', createEvent(), code);
    if (!this.#browser) process.exit(code);
    void this.#browser.close().then(() => process.exit(code));
  }
}

export const app = new App();
