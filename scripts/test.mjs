// Everything that must hold before a change lands: types, lint, unit tests, then the application itself
// with its simulators. Stops at the first step that fails.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = join(dirname(fileURLToPath(import.meta.url)), '..');

const steps = [
  ['Types', 'npx', ['tsc', '-b']],
  ['Lint', 'npx', ['biome', 'check', '--error-on-warnings']],
  ['Unit tests', 'npx', ['vitest', 'run']],
  ['Build', 'node', ['scripts/build.mjs']],
  ['Application', 'npx', ['vitest', 'run', '--config', 'vitest.e2e.config.ts']],
];

function run(name, command, args) {
  const start = Date.now();
  console.log(`\n— ${name}`);
  const { status } = spawnSync(command, args, {
    cwd: root,
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status !== 0) {
    console.error(`\n${name} failed.`);
    process.exit(status ?? 1);
  }
  console.log(`${name} passed in ${((Date.now() - start) / 1000).toFixed(1)} s.`);
}

if (!existsSync(join(root, 'node_modules'))) run('Packages', 'npm', ['ci', '--no-audit', '--no-fund']);
for (const [name, command, args] of steps) run(name, command, args);
