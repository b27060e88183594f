import { createWriteStream } from 'node:fs';
import { readdir, rm } from 'node:fs/promises';
import { join, relative } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { ZipFile } from 'yazl';

export interface ZipEntry {
  name: string;
  /** The path of what goes in. */
  file: string;
}

/** Writes the entries in their order; two of one name both go in. */
export async function writeZipFile(outputPath: string, entries: readonly ZipEntry[]): Promise<void> {
  const archive = new ZipFile();
  for (const { name, file } of entries) archive.addFile(file, pathInArchive(name));
  await write(archive, outputPath);
}

/** Writes what the directory holds, named from the directory on. */
export async function zipDirectory(source: string, outputPath: string): Promise<void> {
  const archive = new ZipFile();
  for (const entry of await readdir(source, { recursive: true, withFileTypes: true })) {
    const path = join(entry.parentPath, entry.name);
    const name = pathInArchive(relative(source, path));
    if (entry.isDirectory()) archive.addEmptyDirectory(name);
    else if (entry.isFile()) archive.addFile(path, name);
  }
  await write(archive, outputPath);
}

async function write(archive: ZipFile, outputPath: string): Promise<void> {
  const output = createWriteStream(outputPath, { flush: true });
  archive.on('error', error => output.destroy(error as Error));
  archive.end();
  try {
    await pipeline(archive.outputStream, output);
  } catch (error) {
    await rm(outputPath, { force: true }).catch(() => undefined);
    throw error;
  }
}

/** An archive must not unpack outside the folder that the user picks for it. */
function pathInArchive(name: string): string {
  const parts = name.split(/[/\\]/).filter(part => !['', '.', '..'].includes(part));
  return parts.join('/') || 'download';
}
