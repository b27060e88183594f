/*
 * Lists the full paths of the directories, or of the files, that lie directly in a directory,
 * without descending further; both rejects if the directory can't be read.
 */
import type { Dirent } from 'node:fs';
import { readdir } from 'node:fs/promises';
import { join } from 'node:path';

export function readDirectoriesWithinDirectory(dir: string): Promise<string[]> {
  return readEntries(dir, entry => entry.isDirectory());
}

export function readFilesWithinDirectory(dir: string): Promise<string[]> {
  return readEntries(dir, entry => entry.isFile());
}

/** Links are neither files nor directories. */
async function readEntries(dir: string, isWanted: (entry: Dirent) => boolean): Promise<string[]> {
  const entries = await readdir(dir, { withFileTypes: true });
  return entries.filter(isWanted).map(({ name }) => join(dir, name));
}
