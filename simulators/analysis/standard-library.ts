import { existsSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { loadPyodide } from 'pyodide';

const SOURCES = '/sources.zip';
const COMPILED = '/compiled.zip';

const COMPILE = `
import os, py_compile, zipfile

with zipfile.ZipFile("${SOURCES}") as sources, zipfile.ZipFile("${COMPILED}", "w") as compiled:
    for name in sources.namelist():
        if not name.endswith(".py"):
            compiled.writestr(name, sources.read(name))
            continue
        with open("/module.py", "wb") as file:
            file.write(sources.read(name))
        py_compile.compile("/module.py", "/module.pyc", dfile=name, doraise=True,
                           invalidation_mode=py_compile.PycInvalidationMode.UNCHECKED_HASH)
        compiled.write("/module.pyc", name + "c")
`;

let compiled: Promise<string> | null = null;

/**
 * Where Python's own library lies in compiled form. The package brings only its sources, with which every start
 * takes a second longer, so they are compiled once and kept beside the packages.
 */
export function getStandardLibrary(): Promise<string> {
  compiled ??= findOrCompile();
  return compiled;
}

async function findOrCompile(): Promise<string> {
  const packagePath = createRequire(import.meta.url).resolve('pyodide/package.json');
  const { version } = JSON.parse(await readFile(packagePath, 'utf8')) as { version: string };
  const folder = join(dirname(packagePath), '../.cache/simulated-analysis');
  const path = join(folder, `python-library-${version}.zip`);
  if (existsSync(path)) return path;

  const python = await loadPyodide();
  python.FS.writeFile(SOURCES, await readFile(join(dirname(packagePath), 'python_stdlib.zip')));
  python.runPython(COMPILE);
  await mkdir(folder, { recursive: true });
  // Another process may do the same at the same time: each file gets its name only when it is whole.
  const fresh = `${path}.${process.pid}`;
  await writeFile(fresh, python.FS.readFile(COMPILED) as Uint8Array);
  await rename(fresh, path);
  return path;
}
