// Fetches the program of the desktop runtime, however long that takes while data arrives.
import { spawn } from 'node:child_process';
import { mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const SILENCE_MS = 60_000;

const [, , packageFolder] = process.argv;
const folder = mkdtempSync(join(tmpdir(), 'desktop-runtime-download-'));
const child = spawn(process.execPath, [join(packageFolder, 'install.js')], {
  stdio: 'ignore',
  // What has arrived so far lies in the folder for temporary files.
  env: { ...process.env, TMPDIR: folder, TEMP: folder, TMP: folder },
});

let size = 0;
let lastArrival = Date.now();
setInterval(() => {
  const current = sizeOf(folder) + sizeOf(join(packageFolder, 'dist'));
  if (current !== size) lastArrival = Date.now();
  else if (Date.now() - lastArrival > SILENCE_MS) child.kill();
  size = current;
}, 1000);

child.once('exit', code => {
  rmSync(folder, { recursive: true, force: true });
  process.exit(code ?? 1);
});

function sizeOf(directory) {
  try {
    const names = readdirSync(directory, { recursive: true });
    const sizes = names.map(name => statSync(join(directory, name), { throwIfNoEntry: false })?.size ?? 0);
    return sizes.reduce((sum, bytes) => sum + bytes, 0);
  } catch {
    return 0;
  }
}
