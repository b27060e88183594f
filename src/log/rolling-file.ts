import { closeSync, fstatSync, openSync, renameSync, writeSync } from 'node:fs';
import { join, parse } from 'node:path';

export const FILE_OPTIONS = { maxBytes: 1024 * 1024, maxFiles: 10 };

/**
 * Appends lines to a file that always keeps its name. A full one becomes "name1", the one before it "name2",
 * and so on; the oldest beyond `maxFiles` goes. Lines are written at once, so that the last words before a
 * crash are there.
 */
export function createRollingFile(
  path: string,
  { maxBytes, maxFiles } = FILE_OPTIONS,
): (line: string) => void {
  const { dir, name, ext } = parse(path);
  const olderPath = (age: number): string => join(dir, `${name}${age}${ext}`);
  let file: { descriptor: number; size: number } | null = null;

  function open(): { descriptor: number; size: number } {
    const descriptor = openSync(path, 'a');
    return { descriptor, size: fstatSync(descriptor).size };
  }

  function roll(): void {
    if (file) closeSync(file.descriptor);
    file = null;
    // While another program holds it open it just grows, and the older files must not move on without it.
    if (!hasRenamed(path, `${path}.full`)) return;
    for (let age = maxFiles - 2; age > 0; age--) hasRenamed(olderPath(age), olderPath(age + 1));
    hasRenamed(`${path}.full`, olderPath(1));
  }

  return line => {
    const bytes = Buffer.from(`${line}\n`);
    file ??= open();
    if (file.size > 0 && file.size + bytes.length > maxBytes) roll();
    file ??= open();
    file.size += writeSync(file.descriptor, bytes);
  };
}

function hasRenamed(from: string, to: string): boolean {
  try {
    renameSync(from, to);
    return true;
  } catch {
    return false;
  }
}
