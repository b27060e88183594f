/*
 * Connects the window's labware actions to the functions that read and change the labware folder.
 * Results go back through `dispatch`, except for the builder's fault check, which is answered as a
 * direct request. Choosing a folder only asks for a configuration change; the listener on that
 * setting then starts the new listing.
 */
import { app, type BrowserWindow, ipcMain } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import { addCustomLabwareFailure } from '#contract/actions/labware.ts';
import { REQUESTS } from '#contract/channels.ts';
import { LABWARE_DIRECTORY_CONFIG_PATH } from '#contract/config.ts';
import { CHANGE_DIRECTORY } from '#contract/labware-files.ts';
import { INITIAL, POLL } from '#contract/protocols.ts';
import { getFullConfig, handleConfigChange } from '../config/store.ts';
import {
  openDirectoryInFileExplorer,
  showOpenDirectoryDialog,
  showOpenFileDialog,
} from '../dialogs/dialogs.ts';
import {
  copyLabware,
  deleteLabware,
  fetchAndValidateCustomLabware,
  overwriteLabware,
} from './custom-labware.ts';
import { findLabwareFaults } from './schema-check.ts';

/** Lists the user's own labware definitions for the main window, and changes them for it. */
export function registerLabware(dispatch: Dispatch, mainWindow: BrowserWindow): ActionHandler {
  // `chooseFolder` lists nothing itself, so without this listener a new folder would not show
  // until the next fetch.
  handleConfigChange(LABWARE_DIRECTORY_CONFIG_PATH, () => {
    void fetchAndValidateCustomLabware(dispatch, CHANGE_DIRECTORY);
  });

  ipcMain.handle(REQUESTS.findLabwareFaults, (_event, data: unknown) => findLabwareFaults(data));

  // Returning the promises lets a caller wait until the work is done; an action of another type
  // gives undefined.
  return action => {
    switch (action.type) {
      case 'shell:UI_INITIALIZED':
        return fetchAndValidateCustomLabware(dispatch, INITIAL);
      case 'labware:FETCH_CUSTOM_LABWARE':
        return fetchAndValidateCustomLabware(dispatch, POLL);
      case 'labware:CHANGE_CUSTOM_LABWARE_DIRECTORY':
        return chooseFolder(dispatch, mainWindow);
      case 'labware:OPEN_CUSTOM_LABWARE_DIRECTORY':
        return openDirectoryInFileExplorer(getFullConfig().labware.directory);
      case 'labware:ADD_CUSTOM_LABWARE': {
        // With `overwrite` the user has already decided on a listed duplicate, so no dialog opens.
        const { overwrite } = action.payload;
        return overwrite ? overwriteLabware(dispatch, overwrite) : chooseNewLabware(dispatch, mainWindow);
      }
      case 'labware:ADD_CUSTOM_LABWARE_FILE':
        // `copyLabware` takes either a list of paths, as here, or the file itself, as in the next
        // case.
        return copyLabware(dispatch, [action.payload.filePath]);
      case 'labware:ADD_CUSTOM_LABWARE_FILE_BLOB':
        return copyLabware(dispatch, action.payload.file);
      case 'labware:DELETE_CUSTOM_LABWARE_FILE':
        return deleteLabware(dispatch, action.payload.filePath);
    }
  };
}

/** The window sends the choice back, and the new folder's list follows from the changed configuration. */
async function chooseFolder(dispatch: Dispatch, mainWindow: BrowserWindow): Promise<void> {
  const defaultPath = getFullConfig().labware.directory;
  const [folder] = await showOpenDirectoryDialog(mainWindow, { defaultPath });
  // A dialog that gives no path leaves `folder` undefined, and the setting stays as it is.
  if (folder) dispatch(updateConfigValue(LABWARE_DIRECTORY_CONFIG_PATH, folder));
}

async function chooseNewLabware(dispatch: Dispatch, mainWindow: BrowserWindow): Promise<void> {
  try {
    // The loop below awaits each copy before the next, so files picked together are handled in
    // their picked order.
    const paths = await showOpenFileDialog(mainWindow, {
      defaultPath: app.getPath('downloads'),
      filters: [{ name: 'JSON Labware Definitions', extensions: ['json'] }],
      properties: ['multiSelections'],
    });
    // Each of them has an outcome of its own.
    for (const path of paths) await copyLabware(dispatch, [path]);
  } catch (error) {
    // No checked file belongs to an error caught here, so the labware is null and the message has
    // to explain it.
    dispatch(addCustomLabwareFailure(null, (error as Error).message));
  }
}
