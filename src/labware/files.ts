import { randomUUID } from 'node:crypto';
import { readdir, readFile, rename, rm, stat, writeFile } from 'node:fs/promises';
import { join, parse } from 'node:path';
import { shell } from 'electron';
import type { UncheckedLabwareFile } from '#contract/labware-files.ts';

/** Every labware file in the folder and below it: first the folder's own, then those of each subfolder. */
export async function readLabwareDirectory(folder: string): Promise<string[]> {
  const entries = await readdir(folder, { withFileTypes: true });
  const files = entries.filter(entry => entry.isFile() && /\.json$/i.test(entry.name));
  const subfolders = entries.filter(entry => entry.isDirectory());
  const nested = await Promise.all(subfolders.map(({ name }) => readLabwareDirectory(join(folder, name))));
  return [...files.map(({ name }) => join(folder, name)), ...nested.flat()];
}

/** Reads the files at the paths, or the one definition that the labware builder sent as text. */
export async function parseLabwareFiles(input: readonly string[] | string): Promise<UncheckedLabwareFile[]> {
  if (typeof input === 'string') return [parseCreatorText(input)];
  if (Array.isArray(input)) return Promise.all(input.map(readLabwareFile));
  throw new Error('Invalid input: expected an imported file or data from App Rackwright');
}

async function readLabwareFile(filename: string): Promise<UncheckedLabwareFile> {
  try {
    const [text, { mtimeMs }] = await Promise.all([readFile(filename, 'utf8'), stat(filename)]);
    return { filename, modified: mtimeMs, data: parseOrNull(text) };
  } catch (error) {
    // Not every reason names the file by itself.
    throw new Error(`${filename}: ${(error as Error).message}`, { cause: error });
  }
}

function parseOrNull(text: string): unknown {
  try {
    // Some editors put a byte order mark first.
    return JSON.parse(text.replace(/^\uFEFF/, ''));
  } catch {
    return null;
  }
}

function parseCreatorText(text: string): UncheckedLabwareFile {
  const data: { parameters?: { loadName?: unknown } } | null = JSON.parse(text);
  const loadName = data?.parameters?.loadName;
  return { filename: loadName ? `${loadName}.json` : 'unknown_file', modified: Date.now(), data };
}

/** Marks a definition that isn't written whole yet. */
const UNFINISHED = '.unfinished-labware';

/** The application was ended during their import. Another computer may be writing into the same folder right now. */
async function removeBrokenOffImports(folder: string): Promise<void> {
  for (const name of await readdir(folder)) {
    if (!name.endsWith(UNFINISHED)) continue;
    const path = join(folder, name);
    if (Date.now() - (await stat(path)).mtimeMs > 60_000) await rm(path);
  }
}

/**
 * Writes the definition into the folder, under the name of the file that it came from or the next free one. The
 * files that it replaces go only once it is written whole, so that a full disk costs no labware.
 */
export async function addLabwareFile(
  { filename, data }: UncheckedLabwareFile,
  folder: string,
  replacedPaths: readonly string[] = [],
): Promise<void> {
  const { name, ext } = parse(filename);
  await removeBrokenOffImports(folder).catch(() => undefined);
  const writtenPath = join(folder, `${randomUUID()}${UNFINISHED}`);
  try {
    await writeFile(writtenPath, JSON.stringify(data));
    const removals = await Promise.allSettled(replacedPaths.map(removeLabwareFile));
    await rename(writtenPath, await getFileName(folder, name, ext));
    for (const removal of removals) if (removal.status === 'rejected') throw removal.reason;
  } finally {
    await rm(writtenPath, { force: true });
  }
}

/** The first free path for the name. An empty file keeps it from then on. */
export async function getFileName(folder: string, base: string, extension: string): Promise<string> {
  for (let counter = 0; ; counter++) {
    const path = join(folder, `${base}${counter || ''}${extension}`);
    try {
      await writeFile(path, '', { flag: 'wx' });
      return path;
    } catch (error) {
      if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error;
    }
  }
}

/** Moves the file to the system's trash; deletes it where there is none. One that has gone already is no failure. */
export async function removeLabwareFile(path: string): Promise<void> {
  await shell.trashItem(path).catch(() => rm(path, { force: true }));
}
