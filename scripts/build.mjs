// Builds what has changed since the last build: the application into build/app, which every runtime can start,
// and beside it the simulators and the stand-in for the desktop runtime.
//
//     node scripts/build.mjs [--main] [--ui] [--simulators] [--touchscreen] [--runtime]
import { createHash, randomUUID } from 'node:crypto';
import {
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = join(dirname(fileURLToPath(import.meta.url)), '..');

/** Each target is a folder that one or more bundles make up. `modes` are those of vite.node.config.ts. */
const targets = [
  {
    name: 'main',
    folder: 'build/app/main',
    entries: ['src/main.ts'],
    sources: ['src', 'contract', 'definitions'],
    modes: ['main', 'preload'],
  },
  {
    name: 'ui',
    folder: 'build/app/ui',
    entries: ['renderer/index.html'],
    sources: ['renderer', 'contract', 'definitions'],
    config: 'vite.ui.config.ts',
  },
  {
    name: 'simulators',
    folder: 'build/simulators',
    entries: ['simulators/robot.ts', 'simulators/analysis.ts', 'simulators/releases.ts'],
    sources: ['simulators', 'contract', 'definitions'],
    modes: ['simulators'],
  },
  {
    name: 'touchscreen',
    folder: 'build/touchscreen',
    entries: ['simulators/touchscreen/main.ts'],
    sources: ['simulators', 'src', 'contract', 'definitions'],
    modes: ['touchscreen'],
  },
  {
    name: 'runtime',
    folder: 'build/desktop-runtime',
    entries: ['desktop-runtime/start.ts'],
    sources: ['desktop-runtime'],
    modes: ['runtime', 'runtime-page'],
  },
];

const SETTINGS = ['package.json', 'package-lock.json', 'vite.node.config.ts', 'vite.ui.config.ts'];

/** Builds the named targets, or all, as far as they are stale. Rejects when one of them can't be built. */
export async function build(names = []) {
  const wanted = targets.filter(({ name, entries }) => {
    return (names.length === 0 || names.includes(name)) && entries.some(path => existsSync(join(root, path)));
  });
  writeApplicationDescription();
  await Promise.all(wanted.map(buildIfStale));
}

async function buildIfStale(target) {
  const folder = join(root, target.folder);
  const stamp = join(root, 'build/stamps', target.name);
  // Read before the build: what changes meanwhile is stale again.
  const state = describeFiles([...target.sources, ...SETTINGS]);
  if (existsSync(folder) && existsSync(stamp) && readFileSync(stamp, 'utf8') === state) return;

  const start = performance.now();
  const vite = await import('vite');
  // Another build may run at the same time, in a container also under the same process id.
  const fresh = `${folder}.${randomUUID()}`;
  try {
    for (const mode of target.modes ?? ['ui']) {
      await vite.build({
        root: target.config ? undefined : root,
        configFile: join(root, target.config ?? 'vite.node.config.ts'),
        mode,
        logLevel: 'warn',
        build: { outDir: fresh, emptyOutDir: false },
      });
    }
    // The last good build stays in place until the new one is whole.
    while (!moveFolder(fresh, folder)) {
      // Removed where it stands, it would take files along of a build that another process puts there just then.
      const last = `${folder}.${randomUUID()}`;
      try {
        renameSync(folder, last);
      } catch (error) {
        // The other process was quicker.
        if (error.code !== 'ENOENT') throw error;
      }
      rmSync(last, { recursive: true, force: true });
    }
  } finally {
    rmSync(fresh, { recursive: true, force: true });
  }
  mkdirSync(dirname(stamp), { recursive: true });
  writeFileSync(stamp, state);
  console.log(`Built ${target.folder} in ${((performance.now() - start) / 1000).toFixed(1)} s.`);
}

/** False: something stands there already. */
function moveFolder(from, to) {
  try {
    if (existsSync(to)) return false;
    renameSync(from, to);
    return true;
  } catch (error) {
    if (['ENOTEMPTY', 'EEXIST'].includes(error.code)) return false;
    throw error;
  }
}

/** One line of text that changes with every file that is added, changed or removed, and with the build's settings. */
function describeFiles(paths) {
  const hash = createHash('sha256');
  const settings = Object.entries(process.env).filter(([name]) => /^(QUILLMARK_|NODE_ENV$)/.test(name));
  hash.update(JSON.stringify(settings.sort()));
  function add(path) {
    const { mtimeMs, size } = statSync(path);
    hash.update(`${relative(root, path)} ${mtimeMs} ${size}\n`);
  }
  function visit(folder) {
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
      const path = join(folder, entry.name);
      if (entry.isDirectory()) visit(path);
      else if (!/\.test\.tsx?$/.test(entry.name)) add(path);
    }
  }
  for (const path of paths) {
    const full = join(root, path);
    if (statSync(full).isDirectory()) visit(full);
    else add(full);
  }
  return hash.digest('hex');
}

/** What the runtime reads about the application: its name, version and entry file. */
function writeApplicationDescription() {
  const { name, productName, version, description } = JSON.parse(
    readFileSync(join(root, 'package.json'), 'utf8'),
  );
  const text = `${JSON.stringify({ name, productName, version, description, main: 'main/main.js' }, null, 2)}\n`;
  const path = join(root, 'build/app/package.json');
  if (existsSync(path) && readFileSync(path, 'utf8') === text) return;
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, text);
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  await build(process.argv.slice(2).map(text => text.replace(/^--/, '')));
}
