import { readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

export interface Application {
  folder: string;
  name: string;
  version: string;
  entry: string;
}

/** Reads the application's name, version and entry file from the package.json in its folder. */
export function readApplication(folder: string): Application {
  const description = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return {
    folder: resolve(folder),
    name: description.productName ?? description.name,
    version: description.version,
    entry: resolve(folder, description.main),
  };
}
