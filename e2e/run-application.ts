import { type ChildProcess, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { type BrowserContext, chromium, type Locator, type Page } from 'playwright-core';

/** Plain JavaScript without types, as it has to run before any package is installed. */
const { findRuntime } = (await import(new URL('../scripts/runtime.mjs', import.meta.url).href)) as {
  findRuntime: (options: RunOptions) => {
    command: string;
    args: string[];
    environment: Record<string, string>;
  };
};

export interface RunOptions {
  /** The folder of the application; without it the built one runs. */
  application?: string;
  switches?: string[];
  environment?: Record<string, string>;
  /** For tests that use what only the stand-in for the desktop runtime has, such as dialogs in the page. */
  standIn?: boolean;
  /** A folder for settings and stored data that outlives the run. */
  userData?: string;
}

/** Nothing listens there: tests ask nobody outside for updates, unless they bring a release server. */
const NO_RELEASE_SERVER = { QUILLMARK_RELEASE_SERVER: 'http://127.0.0.1:1' };

export interface RunningApplication {
  /** Of the main process. */
  pid: number;
  /** Its folder for settings and stored data: a new one for each run, gone after it, unless the run was given one. */
  userData: string;
  /** What it has printed, line by line. */
  output: string[];
  /** The window whose address matches, as soon as it is there. */
  window: (address: RegExp) => Promise<Page>;
  /** Settles with the exit code once the application has ended by itself. */
  ended: Promise<number | null>;
  /** Ends it as Ctrl+C does. */
  stop: () => Promise<void>;
}

const running = new Set<ChildProcess>();

// Also when a test or measure has failed before it could stop them.
process.once('exit', () => {
  for (const child of running) child.kill();
});
// The test runner ends its workers by this signal, which by itself would skip the lines above.
process.once('SIGTERM', () => process.exit());

/** Starts an application in its runtime, and attaches to its windows the way any browser tool does. */
export async function runApplication(options: RunOptions = {}): Promise<RunningApplication> {
  const { switches = [], environment = {} } = options;
  const runtime = findRuntime(options);
  const userData = options.userData ?? mkdtempSync(join(tmpdir(), 'application-'));
  const child = spawn(
    runtime.command,
    [...runtime.args, `--user-data-dir=${userData}`, '--remote-debugging-port=0', ...switches],
    {
      stdio: ['ignore', 'pipe', 'pipe'],
      env: { ...process.env, ...runtime.environment, ...NO_RELEASE_SERVER, ...environment },
    },
  );
  running.add(child);
  const output: string[] = [];
  createInterface({ input: child.stdout }).on('line', line => output.push(line));

  const ended = new Promise<number | null>(resolve => child.on('close', resolve)).finally(() => {
    running.delete(child);
    if (!options.userData) rmSync(userData, { recursive: true, force: true, maxRetries: 5 });
  });
  const address = await new Promise<string>((resolve, reject) => {
    const errors: string[] = [];
    createInterface({ input: child.stderr }).on('line', line => {
      errors.push(line);
      const [, found] = line.match(/^DevTools listening on (.*)$/) ?? [];
      if (found) resolve(found);
    });
    ended.then(() => reject(new Error(`The application has ended:\n${errors.join('\n')}`)));
  });
  let context: BrowserContext | undefined;

  return {
    pid: child.pid as number,
    userData,
    output,
    ended,
    async window(pattern) {
      // Not before: a page that is watched starts later.
      context ??= (await chromium.connectOverCDP(address)).contexts()[0] as BrowserContext;
      const matches = (page: Page) => pattern.test(page.url());
      for (;;) {
        const page = context.pages().find(matches);
        if (page) return page;
        await new Promise(resolve => setTimeout(resolve, 20));
      }
    },
    async stop() {
      child.kill('SIGINT');
      await ended;
    },
  };
}

/** Answers the dialog that asks for a file or folder in the stand-in's windows, now or as soon as it shows. */
export async function answerOpenDialog(page: Page, path: string): Promise<void> {
  const dialog = page.getByRole('dialog').filter({ has: page.getByLabel('Path') });
  await dialog.getByLabel('Path').fill(path);
  await dialog.getByRole('button', { name: 'Open' }).click();
}

/**
 * Picks files of this computer in a file input. The tool's own way hands over copies, and the application could not
 * learn their paths.
 */
export async function pickFiles(input: Locator, files: string[]): Promise<void> {
  const session = await input.page().context().newCDPSession(input.page());
  await input.evaluate(element => element.setAttribute('data-picking', ''));
  const { result } = await session.send('Runtime.evaluate', {
    expression: `document.querySelector('[data-picking]')`,
  });
  await session.send('DOM.setFileInputFiles', { files, objectId: result.objectId });
  await input.evaluate(element => element.removeAttribute('data-picking'));
  await session.detach();
}

/** Drops files of this computer on an element, as from the file manager. */
export async function dropFiles(target: Locator, files: string[]): Promise<void> {
  const page = target.page();
  const session = await page.context().newCDPSession(page);
  const box = await target.boundingBox();
  if (!box) throw new Error('The target of the drop is not visible');
  const place = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
  const data = { items: [], files, dragOperationsMask: 1 };
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await session.send('Input.dispatchDragEvent', { type, ...place, data });
  }
  await session.detach();
}
