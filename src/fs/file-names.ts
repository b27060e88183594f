import { access } from 'node:fs/promises';
import { join, parse } from 'node:path';

/** Paths that running saves have chosen but may not have written yet. */
const pathsInUse = new Set<string>();

export async function pathExists(path: string): Promise<boolean> {
  return access(path).then(
    () => true,
    () => false,
  );
}

/** A path in the directory at which nothing exists: "name.ext", else "name (1).ext", "name (2).ext" … */
export async function resolveUniqueFilePath(directory: string, name: string): Promise<string> {
  return saveUnderUniqueName(directory, name, async path => path);
}

/** Keeps the free path for this save until it is done, so that two saves of one name can't meet. */
export async function saveUnderUniqueName<Result>(
  directory: string,
  name: string,
  save: (path: string) => Promise<Result>,
): Promise<Result> {
  const path = await takeFreePath(directory, fileNameOnly(name));
  try {
    return await save(path);
  } finally {
    pathsInUse.delete(path);
  }
}

async function takeFreePath(directory: string, fileName: string): Promise<string> {
  const { name: stem, ext } = parse(fileName);
  for (let number = 0; ; number++) {
    const path = join(directory, number === 0 ? fileName : `${stem} (${number})${ext}`);
    if (pathsInUse.has(path)) continue;
    pathsInUse.add(path);
    if (!(await pathExists(path))) return path;
    pathsInUse.delete(path);
  }
}

/** Names come from robots and protocols too: nothing in them may lead out of the chosen directory. */
function fileNameOnly(name: string): string {
  const last = name.split(/[/\\]/).at(-1)!;
  const allowed = process.platform === 'win32' ? last.replace(/[<>:"|?*]/g, '_') : last;
  return ['', '.', '..'].includes(allowed) ? 'download' : shorten(allowed);
}

/** Disks take 255 bytes; a number may still follow. */
const LONGEST_NAME_BYTES = 240;
const LONGEST_EXTENSION = 20;

function shorten(fileName: string): string {
  const bytes = Buffer.from(fileName);
  if (bytes.length <= LONGEST_NAME_BYTES) return fileName;
  const { ext } = parse(fileName);
  const kept = ext.length > LONGEST_EXTENSION ? '' : ext;
  const start = bytes.subarray(0, LONGEST_NAME_BYTES - Buffer.byteLength(kept)).toString();
  // The cut may go through a letter.
  return start.replace(/\uFFFD$/, '') + kept;
}
