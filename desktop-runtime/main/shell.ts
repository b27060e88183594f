/*
 * Starts a command of the operating system for each request to open something or move it to the
 * trash. One helper turns the command's end into a settled promise, and the exported methods
 * differ in how a failure reaches the caller: as a rejection, as a returned message or as a line
 * in the console.
 */
import { spawn } from 'node:child_process';
import { dirname } from 'node:path';
import type * as Electron from 'electron';

const OPENERS: Partial<Record<NodeJS.Platform, [command: string, ...args: string[]]>> = {
  darwin: ['open'],
  win32: ['rundll32', 'url.dll,FileProtocolHandler'],
};

/** Hands a path or an address to the operating system. On Linux "xdg-open" decides, as in the desktop runtime. */
function open(target: string): Promise<void> {
  const [command, ...args] = OPENERS[process.platform] ?? ['xdg-open'];
  return run('Failed to open', command, [...args, target]);
}

function run(failure: string, command: string, args: string[]): Promise<void> {
  return new Promise((resolve, reject) => {
    const child = spawn(command, args, { stdio: 'ignore' });
    child.on('error', () => reject(new Error(`${failure}: ${command} is not installed`)));
    // A command that a signal ended has the code null and so counts as failed.
    child.on('exit', code => {
      if (code === 0) resolve();
      else reject(new Error(`${failure}: ${command} ended with ${code}`));
    });
  });
}

export const shell: Pick<Electron.Shell, 'openExternal' | 'openPath' | 'showItemInFolder' | 'trashItem'> = {
  // Text that is no absolute URL throws in the constructor, before a command starts.
  openExternal: url => open(new URL(url).href),
  openPath: path =>
    open(path).then(
      () => '',
      (error: Error) => error.message,
    ),
  showItemInFolder(path) {
    open(dirname(path)).catch((error: Error) => console.error(error.message));
  },
  trashItem: path => run('Failed to move to the trash', 'gio', ['trash', path]),
};
