// Everything that must hold before a change lands: types, lint, unit tests, then the application itself with its
// simulators. Installs what a bare machine lacks, and stops at the first step that fails.
import { spawnSync } from 'node:child_process';
import { root } from './build.mjs';
import { installPackages } from './packages.mjs';
import { findRuntime } from './runtime.mjs';

const steps = [
  ['Types', 'npx', ['tsc', '-b']],
  ['Lint', 'npx', ['biome', 'check', '--error-on-warnings']],
  ['Unit tests', 'npx', ['vitest', 'run', '--reporter=dot']],
  ['Build', process.execPath, ['scripts/build.mjs']],
  ['Application', 'npx', ['vitest', 'run', '--reporter=dot', '--config', 'vitest.e2e.config.ts']],
];

installPackages();
findRuntime({ install: true });

for (const [name, command, args] of steps) {
  console.log(`\n— ${name}`);
  const start = Date.now();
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
