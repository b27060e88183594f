import { chmodSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { runAsInterpreter } from './analysis/command-line.ts';

// Called with arguments this program passes for a Python interpreter with the analysis program.
// Without any it makes the file through which the application can call it, and says where that is.
const args = process.argv.slice(2);
if (args.length > 0) process.exitCode = await runAsInterpreter(args);
else console.log(JSON.stringify(createInterpreter()));

/** Windows starts no scripts in place of programs: there the application stays without the stand-in. */
function createInterpreter(): Record<string, string> {
  if (process.platform === 'win32') return {};
  const program = fileURLToPath(import.meta.url);
  const interpreter = join(dirname(program), 'python3');
  writeFileSync(interpreter, `#!/bin/sh\nexec ${quote(process.execPath)} ${quote(program)} "$@"\n`);
  chmodSync(interpreter, 0o755);
  return { QM_APP_PYTHON__PATH_TO_PYTHON_OVERRIDE: interpreter };
}

function quote(path: string): string {
  return `'${path.replaceAll("'", "'\\''")}'`;
}
