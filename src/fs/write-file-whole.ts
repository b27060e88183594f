import { closeSync, fsyncSync, openSync, renameSync, rmSync, writeFileSync } from 'node:fs';

/**
 * Replaces a file in one go: whoever reads it, even after a crash in the middle, finds the old contents or
 * the new ones, never a part.
 */
export function writeFileWhole(path: string, contents: string | Uint8Array): void {
  const temporaryPath = `${path}.${process.pid}.tmp`;
  try {
    const file = openSync(temporaryPath, 'w');
    try {
      writeFileSync(file, contents);
      fsyncSync(file);
    } finally {
      closeSync(file);
    }
    renameSync(temporaryPath, path);
  } catch (error) {
    rmSync(temporaryPath, { force: true });
    throw error;
  }
}
