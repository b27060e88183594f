import analysisSource from './python/_analysis.py?raw';
import instrumentSource from './python/quillmark/instrument.py?raw';
import labwareSource from './python/quillmark/labware.py?raw';
import modulesSource from './python/quillmark/modules.py?raw';
import nozzlesSource from './python/quillmark/nozzles.py?raw';
import protocolApiSource from './python/quillmark/protocol_api.py?raw';
import robotSource from './python/quillmark/robot.py?raw';
import transfersSource from './python/quillmark/transfers.py?raw';
import typesSource from './python/quillmark/types.py?raw';

/** What protocols can import besides Python's own library, by path. */
export const PYTHON_LIBRARY: Record<string, string> = {
  '_analysis.py': analysisSource,
  'quillmark/__init__.py': '',
  'quillmark/instrument.py': instrumentSource,
  'quillmark/labware.py': labwareSource,
  'quillmark/modules.py': modulesSource,
  'quillmark/nozzles.py': nozzlesSource,
  'quillmark/protocol_api.py': protocolApiSource,
  'quillmark/robot.py': robotSource,
  'quillmark/transfers.py': transfersSource,
  'quillmark/types.py': typesSource,
};
