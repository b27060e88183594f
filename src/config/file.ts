import { mkdirSync, readFileSync, renameSync } from 'node:fs';
import { dirname } from 'node:path';
import { writeFileWhole } from '../fs/write-file-whole.ts';
import { isRecord, type JsonRecord } from './paths.ts';

/** What went wrong with the file while it was opened; told once there is a log to tell it to. */
export interface FileProblem {
  message: string;
  path: string;
  error: unknown;
  /** The user's settings are no longer there, but in the file at the path. */
  isSetAside?: boolean;
}

/**
 * The record in the file; an empty one where there is none. A file that is damaged or can't be read is set aside, so
 * that nothing is written over it, and counts as missing.
 */
export function readConfigFile(path: string, report: (problem: FileProblem) => void): JsonRecord {
  try {
    const record: unknown = JSON.parse(readFileSync(path, 'utf8'));
    if (isRecord(record)) return record;
    throw new Error('The file does not hold a record');
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return {};
    const asidePath = path.replace(/\.json$/, `.damaged-${Date.now()}.json`);
    const message = 'The configuration was damaged; starting with the defaults';
    try {
      renameSync(path, asidePath);
      report({ message, path: asidePath, error, isSetAside: true });
    } catch (renameError) {
      report({ message, path, error });
      report({ message: 'Could not set the damaged configuration aside', path, error: renameError });
    }
    return {};
  }
}

export function writeConfigFile(path: string, record: unknown): void {
  mkdirSync(dirname(path), { recursive: true });
  writeFileWhole(path, `${JSON.stringify(record, null, 2)}\n`);
}
