import futureSource from './python/__future__.py?raw';
import analysisSource from './python/_analysis.py?raw';
import instrumentSource from './python/quillmark/instrument.py?raw';
import labwareSource from './python/quillmark/labware.py?raw';
import modulesSource from './python/quillmark/modules.py?raw';
import protocolApiSource from './python/quillmark/protocol_api.py?raw';
import robotSource from './python/quillmark/robot.py?raw';
import transfersSource from './python/quillmark/transfers.py?raw';
import typesSource from './python/quillmark/types.py?raw';
import typingSource from './python/typing.py?raw';

/** The modules that protocols can import, by path. */
export const PYTHON_LIBRARY: Record<string, string> = {
  '__future__.py': futureSource,
  '_analysis.py': analysisSource,
  'typing.py': typingSource,
  'quillmark/__init__.py': '',
  'quillmark/instrument.py': instrumentSource,
  'quillmark/labware.py': labwareSource,
  'quillmark/modules.py': modulesSource,
  'quillmark/protocol_api.py': protocolApiSource,
  'quillmark/robot.py': robotSource,
  'quillmark/transfers.py': transfersSource,
  'quillmark/types.py': typesSource,
};
