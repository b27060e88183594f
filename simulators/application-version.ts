import { existsSync, readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

/** Robots run the software that belongs to the application, unless told otherwise. */
export function readApplicationVersion(folder = import.meta.dirname): string {
  const path = join(folder, 'package.json');
  if (!existsSync(path)) return readApplicationVersion(dirname(folder));
  return (JSON.parse(readFileSync(path, 'utf8')) as { version: string }).version;
}
