import { mkdirSync, mkdtempSync, readlinkSync, rmSync } from 'node:fs';
import { hostname, tmpdir } from 'node:os';
import { join } from 'node:path';

export interface Profile {
  directory: string;
  release: () => void;
}

/**
 * The folder in which the browser keeps what pages store. A browser that finds its folder in use would hand its
 * windows over to the one that runs there, so a second run of the application gets a folder for itself, which
 * ends with it.
 */
export function takeProfile(userData: string): Profile {
  const directory = join(userData, 'Browser');
  if (!isInUse(directory)) {
    mkdirSync(directory, { recursive: true });
    return { directory, release: () => {} };
  }
  const temporary = mkdtempSync(join(tmpdir(), 'desktop-runtime-'));
  return {
    directory: temporary,
    release() {
      try {
        rmSync(temporary, { recursive: true, force: true, maxRetries: 5 });
      } catch {
        // The browser's helpers may outlive it and still write. What they leave is the system's to clean up.
      }
    },
  };
}

function isInUse(directory: string): boolean {
  let owner: string;
  try {
    owner = readlinkSync(join(directory, 'SingletonLock'));
  } catch {
    return false;
  }
  const [, host, processId] = owner.match(/^(.*)-(\d+)$/) ?? [];
  if (host !== hostname()) return true;
  try {
    process.kill(Number(processId), 0);
    return true;
  } catch {
    return false;
  }
}
