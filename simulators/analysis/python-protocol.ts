import { loadMicroPython } from '@micropython/micropython-webassembly-pyscript/micropython.mjs';
import type { FindLabware } from './labware-library.ts';
import type { AnalysisOptions, ProtocolFile, ProtocolOutcome } from './protocol-outcome.ts';
import { createPythonHost } from './python-host.ts';
import { PYTHON_LIBRARY } from './python-library.ts';

const HEAP_BYTES = 64 * 1024 * 1024;

/** Runs the protocol in a small Python of its own, whose only way out is the host. */
export async function runPythonProtocol(
  file: ProtocolFile,
  otherFiles: readonly ProtocolFile[],
  findLabware: FindLabware,
  options: AnalysisOptions & { time: string },
): Promise<ProtocolOutcome> {
  const fileNames = [file, ...otherFiles].map(({ name }) => name);
  const { ask, outcome } = createPythonHost(findLabware, fileNames, options);

  const python = await loadMicroPython({ heapsize: HEAP_BYTES, stdout: () => {} });
  python.FS.mkdir('/quillmark');
  for (const [path, source] of Object.entries(PYTHON_LIBRARY)) python.FS.writeFile(`/${path}`, source);
  for (const { name, text } of otherFiles) python.FS.writeFile(`/${name}`, text);
  python.registerJsModule('_robot', { ask });
  python.globals.set('file_name', file.name);
  python.globals.set('source', file.text);
  python.runPython('from _analysis import analyze\nanalyze(file_name, source)');
  return outcome;
}
