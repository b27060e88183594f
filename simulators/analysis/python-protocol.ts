import { loadPyodide } from 'pyodide';
import type { FindLabware } from './labware-library.ts';
import type { AnalysisOptions, ProtocolFile, ProtocolOutcome } from './protocol-outcome.ts';
import { createPythonHost } from './python-host.ts';
import { PYTHON_LIBRARY } from './python-library.ts';
import { getStandardLibrary } from './standard-library.ts';

const FOLDER = '/protocol';

/** Runs the protocol in a Python of its own, whose only way out is the host. */
export async function runPythonProtocol(
  file: ProtocolFile,
  otherFiles: readonly ProtocolFile[],
  findLabware: FindLabware,
  options: AnalysisOptions & { time: string },
): Promise<ProtocolOutcome> {
  const fileNames = [file, ...otherFiles].map(({ name }) => name);
  const { ask, outcome } = createPythonHost(findLabware, fileNames, options);

  // Never used twice: a protocol may change what the next one would import.
  const python = await loadPyodide({
    stdLibURL: await getStandardLibrary(),
    // Without these a protocol could read the terminal, write to it, or reach everything that JavaScript can.
    stdin: () => null,
    stdout: () => {},
    stderr: () => {},
    jsglobals: {},
  });
  const write = (path: string, text: string) => {
    const fullPath = `${FOLDER}/${path}`;
    python.FS.mkdirTree(fullPath.slice(0, fullPath.lastIndexOf('/')));
    python.FS.writeFile(fullPath, text);
  };
  for (const { name, text } of otherFiles) write(name, text);
  for (const [path, source] of Object.entries(PYTHON_LIBRARY)) write(path, source);
  python.registerJsModule('_robot', { ask });
  python.runPython(`import os, sys\nos.chdir("${FOLDER}")\nsys.path.insert(0, "${FOLDER}")`);
  python.pyimport('_analysis').analyze(file.name, file.text);
  return outcome;
}
