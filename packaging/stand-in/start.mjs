// Starts the application from the archive beside it with an installed Chromium, for want of the desktop runtime.
import { spawn } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const resources = join(import.meta.dirname, 'resources');
const folder = mkdtempSync(join(tmpdir(), 'quillmark-'));
process.on('exit', () => rmSync(folder, { recursive: true, force: true }));

unpack(join(resources, 'app.asar'), folder);
cpSync(join(resources, 'app.asar.unpacked'), folder, { recursive: true });
const runtime = join(import.meta.dirname, 'desktop-runtime/start.js');
const application = spawn(process.execPath, [runtime, folder, ...process.argv.slice(2)], {
  stdio: 'inherit',
});
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => application.kill(signal));
application.on('exit', code => process.exit(code ?? 1));

/** The archive begins with four numbers and a list of its files in JSON; their content follows it. */
function unpack(path, target) {
  const bytes = readFileSync(path);
  const start = 8 + bytes.readUInt32LE(4);
  const list = JSON.parse(bytes.toString('utf8', 16, 16 + bytes.readUInt32LE(12)));
  function write({ files, offset, size, unpacked }, place) {
    if (files) {
      mkdirSync(place, { recursive: true });
      for (const [name, entry] of Object.entries(files)) write(entry, join(place, name));
    } else if (!unpacked && offset != null) {
      writeFileSync(place, bytes.subarray(start + Number(offset), start + Number(offset) + size));
    }
  }
  write(list, target);
}
