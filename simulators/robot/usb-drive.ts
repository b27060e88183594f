import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve, sep } from 'node:path';
import concentrations from '../protocols/dna-concentrations.csv?raw';
import { createWatched, type Watched } from './watched.ts';

/** A USB stick at the robot: a folder of this computer, which is out of reach while the stick is pulled. */
export interface UsbDrive {
  /** Where its files are; null while it isn't plugged in. */
  path: Watched<string | null>;
  plugIn(): void;
  pull(): void;
  listFiles(): string[];
  /** Nothing but what is on the stick. */
  read(path: string): Uint8Array | null;
}

export function createUsbDrive(): UsbDrive {
  const path = createWatched<string | null>(null);
  let home: string | null = null;

  function makeHome(): string {
    const folder = mkdtempSync(join(tmpdir(), 'simulated-usb-stick-'));
    mkdirSync(join(folder, 'pulled'));
    writeFileSync(join(folder, 'pulled/dna-concentrations.csv'), concentrations);
    process.once('exit', () => rmSync(folder, { recursive: true, force: true }));
    return folder;
  }

  const listFiles = () => {
    const root = path.value;
    if (root == null || !existsSync(root)) return [];
    return readdirSync(root, { recursive: true, withFileTypes: true })
      .filter(entry => entry.isFile())
      .map(({ parentPath, name }) => join(parentPath, name));
  };

  return {
    path,
    plugIn() {
      if (path.value != null) return;
      // Somebody may have cleared the folder of temporary files.
      if (home == null || !existsSync(join(home, 'pulled'))) home = makeHome();
      renameSync(join(home, 'pulled'), join(home, 'usb'));
      path.set(join(home, 'usb'));
    },
    pull() {
      if (home == null || path.value == null) return;
      if (existsSync(path.value)) renameSync(path.value, join(home, 'pulled'));
      path.set(null);
    },
    listFiles,
    read(file) {
      const isOnStick = path.value != null && resolve(file).startsWith(path.value + sep);
      return isOnStick && listFiles().includes(resolve(file)) ? readFileSync(file) : null;
    },
  };
}
