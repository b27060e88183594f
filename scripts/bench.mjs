// Measures what must be fast, and fails nothing. Each file in scripts/bench/ exports `measure`, which settles with
// the lines to print: texts, or records of a text and of the goal that was missed, if any.
//
//     npm run bench [-- start …]
import { readdirSync } from 'node:fs';
import { basename, join } from 'node:path';
import { runnerImport } from 'vite';
import { build, root } from './build.mjs';

const folder = join(root, 'scripts/bench');
const wanted = process.argv.slice(2);

// Else the pages that a measure builds would hold what helps to develop them, and be slower.
process.env.NODE_ENV = 'production';

await build();
for (const file of readdirSync(folder).sort()) {
  const name = basename(file, '.ts');
  if (wanted.length > 0 && !wanted.includes(name)) continue;
  const { module } = await runnerImport(join(folder, file), { root, configFile: false, logLevel: 'error' });
  for (const line of await module.measure()) {
    const { text, missedGoal } = typeof line === 'string' ? { text: line } : line;
    console.log(missedGoal ? `${text}  ← MISSED, the goal is ${missedGoal}` : text);
  }
}
process.exit();
