import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from './build.mjs';

/** Installs the project's packages where they are missing or other ones than the lock file names. */
export function installPackages() {
  if (areInstalled()) return;
  console.log('Installing packages …');
  // Without a connection this leaves the installed ones in place; `npm ci` would have removed them first.
  const { status } = spawnSync('npm', ['install', '--no-save', '--no-audit', '--no-fund'], {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) throw new Error('The packages could not be installed.');
  waitForPrograms();
}

/** On some systems a program that has just been written is busy for a moment, and can't be started. */
function waitForPrograms() {
  const compiler = join(root, 'node_modules', 'typescript', 'bin', 'tsc');
  for (let tries = 0; tries < 20; tries++) {
    if (spawnSync(process.execPath, [compiler, '--version'], { stdio: 'ignore' }).status === 0) return;
    Atomics.wait(new Int32Array(new SharedArrayBuffer(4)), 0, 0, 500);
  }
}

function areInstalled() {
  const wanted = readPackages('package-lock.json');
  const installed = readPackages('node_modules/.package-lock.json');
  return (
    installed !== null &&
    Object.entries(wanted).every(([path, { version, optional, peer }]) => {
      const found = installed[path];
      // Optional ones are often for another kind of computer.
      return path === '' || found?.version === version || (!found && (optional || peer));
    })
  );
}

function readPackages(path) {
  try {
    return JSON.parse(readFileSync(join(root, path), 'utf8')).packages;
  } catch {
    return null;
  }
}
