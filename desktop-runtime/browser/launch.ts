import { spawn } from 'node:child_process';
import { createInterface } from 'node:readline';
import type { Readable, Writable } from 'node:stream';
import { type BrowserConnection, connectToBrowser } from './connection.ts';
import { takeProfile } from './profile.ts';

export interface LaunchOptions {
  executable: string;
  userData: string;
  headless: boolean;
  /** Switches of the command line; the browser heeds those that it knows. */
  switches: string[];
}

export interface RunningBrowser {
  connection: BrowserConnection;
  /** Settles with the last thing that the browser has said; rejects when it could not be started. */
  exited: Promise<string>;
  kill: () => void;
}

export const EMPTY_PAGE = 'data:text/html,';

const SWITCHES = [
  '--remote-debugging-pipe',
  '--no-first-run',
  '--no-default-browser-check',
  '--hide-crash-restore-bubble',
  '--disable-background-networking',
  '--disable-component-update',
  '--disable-default-apps',
  '--disable-sync',
  '--password-store=basic',
  // The desktop runtime lets pages from a folder load their own modules, reach robots on the local network and
  // play camera streams unasked. A browser wouldn't.
  '--allow-file-access-from-files',
  '--disable-features=LocalNetworkAccessChecks,Translate',
  '--autoplay-policy=no-user-gesture-required',
  // The first window appears where nobody sees it and moves into view when the application shows it. Its page
  // works at full speed all the same.
  '--disable-backgrounding-occluded-windows',
  '--window-position=-20000,-20000',
  `--app=${EMPTY_PAGE}`,
];

export function launchBrowser({ executable, userData, headless, switches }: LaunchOptions): RunningBrowser {
  const profile = takeProfile(userData);
  const child = spawn(
    executable,
    [
      ...SWITCHES,
      ...(headless ? ['--headless'] : []),
      // The browser's sandbox refuses to work for root; the second switch only hides the warning about it.
      ...(process.getuid?.() === 0 ? ['--no-sandbox', '--test-type'] : []),
      ...switches.filter(text => text.startsWith('--') && !text.startsWith('--user-data-dir')),
      `--user-data-dir=${profile.directory}`,
    ],
    // A process group of its own: Ctrl+C reaches this process alone, which then closes the windows in order.
    { stdio: ['ignore', 'ignore', 'pipe', 'pipe', 'pipe'], detached: process.platform !== 'win32' },
  );
  let lastWords = '';
  const exited = new Promise<string>((resolve, reject) => {
    child.on('error', reject);
    child.on('exit', () => setImmediate(() => resolve(lastWords)));
  }).finally(profile.release);

  // Tools that attach to the application wait for this line. The rest is the browser's talk with itself.
  createInterface({ input: child.stdio[2] as Readable }).on('line', line => {
    lastWords = line;
    if (line.startsWith('DevTools listening')) console.error(line);
  });

  const connection = connectToBrowser(child.stdio[3] as Writable, child.stdio[4] as Readable);
  return { connection, exited, kill: () => child.kill('SIGKILL') };
}
