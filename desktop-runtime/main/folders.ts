/*
 * Does the disk work behind the open dialog of the pages: lists a folder, looks up a path and
 * makes a new folder. The listing passes each name through the look-up, which follows links, so a
 * link to a folder is listed as a folder.
 */
import { mkdir, readdir, stat } from 'node:fs/promises';
import { basename, dirname, extname, join, resolve } from 'node:path';
import type { FolderListing, FoundPath, OpenDialogRequest } from '../link/requests.ts';

/** What the pages' open dialog shows of one folder: folders first, then the files that may be chosen. */
export async function listFolder(
  folder: string,
  { choosesFolders, extensions, showsHidden }: OpenDialogRequest,
): Promise<FolderListing> {
  const path = resolve(folder);
  const names = (await readdir(path)).filter(name => showsHidden || !name.startsWith('.'));
  // An entry that can't be examined, such as a broken link, counts as a file and doesn't make the
  // whole listing fail.
  const entries = await Promise.all(
    names.map(async name => {
      const target = join(path, name);
      return { name, path: target, isFolder: (await findPath(target))?.isFolder ?? false };
    }),
  );
  return {
    path,
    parent: dirname(path) === path ? null : dirname(path),
    entries: entries
      .filter(({ name, isFolder }) => isFolder || (!choosesFolders && hasExtension(name, extensions)))
      .sort((a, b) => Number(b.isFolder) - Number(a.isFolder) || a.name.localeCompare(b.name)),
  };
}

/**
 * Compares without regard to case: "Photo.PNG" fits "png". An empty list lets every file through.
 */
function hasExtension(name: string, extensions: string[]): boolean {
  const extension = extname(name).slice(1).toLowerCase();
  return extensions.length === 0 || extensions.some(allowed => allowed.toLowerCase() === extension);
}

/** Null when there is nothing at the path. */
export async function findPath(path: string): Promise<FoundPath | null> {
  const found = await stat(path).catch(() => null);
  return found && { path: resolve(path), isFolder: found.isDirectory() };
}

export async function makeFolder(parent: string, name: string): Promise<string> {
  if (name === '' || name !== basename(name)) throw new Error('A folder needs a plain name.');
  const path = join(parent, name);
  // Not recursive, so an existing folder or a missing parent rejects, and the caller learns of it.
  await mkdir(path);
  return path;
}
