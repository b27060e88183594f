import { mkdirSync, rmSync } from 'node:fs';
import { connect, createServer } from 'node:net';
import { join } from 'node:path';

/**
 * Settles with whether this is the only run of an application on its folder for stored data. Otherwise the one that
 * runs there has been told of this start.
 */
export async function claimFolder(folder: string, onLaterStart: () => void): Promise<boolean> {
  const address =
    process.platform === 'win32'
      ? `\\\\.\\pipe\\${folder.replace(/[\\/:]+/g, '-')}`
      : join(folder, 'Instance');
  try {
    mkdirSync(folder, { recursive: true });
    if (await listens(address, onLaterStart)) return true;
    if (await answers(address)) return false;
    // Left behind by a run that was killed.
    rmSync(address, { force: true });
    await listens(address, onLaterStart);
  } catch (error) {
    // The application starts all the same, and tells what it can't store.
    console.warn(`The folder for stored data can't be written: ${(error as Error).message}`);
  }
  return true;
}

function listens(address: string, onLaterStart: () => void): Promise<boolean> {
  return new Promise(resolve => {
    createServer(socket => {
      socket.on('error', () => {}).end();
      onLaterStart();
    })
      .on('error', () => resolve(false))
      .listen(address, () => resolve(true))
      .unref();
  });
}

function answers(address: string): Promise<boolean> {
  return new Promise(resolve => {
    const socket = connect(address, () => {
      socket.end();
      resolve(true);
    });
    socket.on('error', () => resolve(false));
  });
}
