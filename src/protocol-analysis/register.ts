import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getConfig, handleConfigChange } from '../config/store.ts';
import { openDirectoryInFileExplorer, showOpenDirectoryDialog } from '../dialogs/dialogs.ts';
import { createLogger } from '../log/logger.ts';
import { stopAnalyses } from './analyze.ts';
import { selectPythonPath } from './python.ts';

const CONFIG_PYTHON_PATH_TO_PYTHON_OVERRIDE = 'python.pathToPythonOverride';

const log = createLogger('protocol-analysis');

/** Keeps an interpreter selected for the analysis program, and lets the user choose another one. */
export function registerProtocolAnalysis(dispatch: Dispatch, mainWindow: BrowserWindow): ActionHandler {
  selectPythonPath(getConfig(CONFIG_PYTHON_PATH_TO_PYTHON_OVERRIDE));
  handleConfigChange(CONFIG_PYTHON_PATH_TO_PYTHON_OVERRIDE, selectPythonPath);
  // They would outlive the application, which begins them anew at its next start.
  process.once('exit', () => stopAnalyses());

  /** The window sends the choice back, which changes the configuration and so the selection. */
  async function chooseDirectory(): Promise<void> {
    const [directory] = await showOpenDirectoryDialog(mainWindow);
    if (directory) dispatch(updateConfigValue(CONFIG_PYTHON_PATH_TO_PYTHON_OVERRIDE, directory));
  }

  return action => {
    switch (action.type) {
      case 'protocol-analysis:OPEN_PYTHON_DIRECTORY':
        return openDirectoryInFileExplorer(getConfig(CONFIG_PYTHON_PATH_TO_PYTHON_OVERRIDE)).catch(
          logFailure('Error opening python directory'),
        );
      case 'protocol-analysis:CHANGE_PYTHON_PATH_OVERRIDE':
        return chooseDirectory().catch(logFailure('Error changing python path override'));
    }
  };
}

function logFailure(message: string): (error: Error) => void {
  return error => log.debug(message, { error: error.message });
}
