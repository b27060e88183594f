import { accessSync, constants, statSync } from 'node:fs';
import { join } from 'node:path';
import { createLogger } from '../log/logger.ts';

const log = createLogger('protocol-analysis/getPythonPath');

/** Where an interpreter may lie in the place that the user names, and in the folder that comes with the application. */
const OVERRIDE_PLACES = ['', 'bin/python3', 'python.exe', 'scripts/python.exe'];
const SHIPPED_PLACES = [
  'python/bin/python3',
  'python/x64/bin/python3',
  'python/arm64/bin/python3',
  'python/python.exe',
  'python/x64/python.exe',
  'python/arm64/python.exe',
];

let selectedPath: string | null = null;

/** Chooses the interpreter for all analyses from now on: the user's own if it can be run, else a shipped one. */
export function selectPythonPath(pythonOverride: string | null): void {
  const candidates = SHIPPED_PLACES.map(place => join(process.resourcesPath ?? './', place));
  if (typeof pythonOverride === 'string') {
    candidates.unshift(...OVERRIDE_PLACES.map(place => join(pythonOverride, place)));
  }
  selectedPath = candidates.filter(testPythonPath)[0] ?? null;
  if (selectedPath) log.info('Python environment selected', { pythonPath: selectedPath });
  else log.error('No valid Python environment found', { candidates });
}

export async function getPythonPath(): Promise<string> {
  if (!selectedPath) throw new Error('Unable to access Python environment.');
  return selectedPath;
}

export function testPythonPath(path: string): boolean {
  try {
    accessSync(path, constants.X_OK);
    if (statSync(path).isFile()) return true;
    log.debug('Python candidate is not a file, skipping', { path });
  } catch {
    log.debug('Python candidate not executable, skipping', { path });
  }
  return false;
}
