import { mkdirSync, mkdtempSync, readlinkSync, rmSync, writeFileSync } from 'node:fs';
import { hostname, tmpdir } from 'node:os';
import { join } from 'node:path';

export interface Profile {
  directory: string;
  release: () => void;
}

/** More than the browser writes before its first window is there. */
const PROBE_BYTES = 1_000_000;

/**
 * The folder in which the browser keeps what pages store. A browser that finds its folder in use would hand its
 * windows over to the one that runs there, and one that can't write there ends at once. So such a run of the
 * application gets a folder for itself, which ends with it.
 */
export function takeProfile(userData: string): Profile {
  const directory = join(userData, 'Browser');
  if (!isInUse(directory) && canWrite(directory)) return { directory, release: () => {} };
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

function canWrite(directory: string): boolean {
  const probe = join(directory, 'Probe');
  try {
    mkdirSync(directory, { recursive: true });
    writeFileSync(probe, Buffer.alloc(PROBE_BYTES));
    return true;
  } catch {
    return false;
  } finally {
    rmSync(probe, { force: true });
  }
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
