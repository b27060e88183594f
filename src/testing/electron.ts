/**
 * Stands in for the desktop runtime's module in unit tests: a fresh user-data folder, requests that can be
 * called, and native services that do nothing until a test replaces them.
 */
import { EventEmitter } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const userData = mkdtempSync(join(tmpdir(), 'main-process-test-'));
foldersToRemove().push(userData);

/** Of the process, as tests that load their modules anew also load this one anew. */
function foldersToRemove(): string[] {
  const shared = globalThis as { testFolders?: string[] };
  if (shared.testFolders) return shared.testFolders;
  const folders: string[] = [];
  shared.testFolders = folders;
  process.once('exit', () => {
    for (const folder of folders) rmSync(folder, { recursive: true, force: true });
  });
  // The test runner ends its workers by this signal, which by itself would skip the lines above.
  process.once('SIGTERM', () => process.exit());
  return folders;
}

type Answer = (event: unknown, ...args: unknown[]) => unknown;

class IpcMain extends EventEmitter {
  readonly #answers = new Map<string, Answer>();
  /** The page that asks. */
  readonly sender = { send: (..._message: unknown[]) => {}, isDestroyed: () => false };

  handle(channel: string, answer: Answer): void {
    if (this.#answers.has(channel))
      throw new Error(`Attempted to register a second handler for '${channel}'`);
    this.#answers.set(channel, answer);
  }

  removeHandler(channel: string): void {
    this.#answers.delete(channel);
  }

  /** Asks as a page would. */
  async request(channel: string, ...args: unknown[]): Promise<unknown> {
    const answer = this.#answers.get(channel);
    if (!answer) throw new Error(`No handler registered for '${channel}'`);
    return answer({ sender: this.sender }, ...args);
  }
}

export const ipcMain = new IpcMain();

export const app = Object.assign(new EventEmitter(), {
  isPackaged: false,
  getPath: (name: string) => (name === 'userData' ? userData : join(userData, name)),
  getAppPath: () => join(userData, 'app'),
  getName: () => 'Quillmark',
  getVersion: () => '9.1.0',
  getPreferredSystemLanguages: () => ['en-US'],
  getApplicationNameForProtocol: () => '',
  setAsDefaultProtocolClient: () => true,
  whenReady: async () => undefined,
  quit: () => undefined,
});

export const dialog = {
  showOpenDialog: async (): Promise<{ canceled: boolean; filePaths: string[] }> => ({
    canceled: true,
    filePaths: [],
  }),
  showMessageBox: async (): Promise<{ response: number }> => ({ response: 0 }),
  showMessageBoxSync: (): number => 0,
};

export const shell = {
  openPath: async () => '',
  openExternal: async () => undefined,
  showItemInFolder: () => undefined,
  trashItem: async (_path: string): Promise<void> => {
    throw new Error('There is no trash');
  },
};

export const crashReporter = { start: () => undefined };

/** As much of a window as receives messages. */
export class BrowserWindow extends EventEmitter {
  static readonly open = new Set<BrowserWindow>();
  static #count = 0;

  readonly id = ++BrowserWindow.#count;
  readonly sent: unknown[][] = [];
  readonly webContents = Object.assign(new EventEmitter(), {
    send: (...message: unknown[]) => this.sent.push(message),
    setWindowOpenHandler: () => undefined,
  });

  readonly options: object;

  constructor(options: object = {}) {
    super();
    this.options = options;
    BrowserWindow.open.add(this);
  }

  static getAllWindows(): BrowserWindow[] {
    return [...BrowserWindow.open];
  }

  close(): void {
    BrowserWindow.open.delete(this);
    this.emit('closed');
  }

  isDestroyed(): boolean {
    return !BrowserWindow.open.has(this);
  }

  getContentSize(): number[] {
    return [800, 600];
  }

  setContentSize(): void {}
  show(): void {}
  focus(): void {}
  setTitle(): void {}
  loadURL = async (): Promise<void> => undefined;
}
