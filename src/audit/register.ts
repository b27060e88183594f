import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getFullConfig } from '../config/store.ts';
import { showOpenDirectoryDialog } from '../dialogs/dialogs.ts';

/** Lets the user choose the folder in which saving audit logs and other downloads begins. */
export function registerAudit(dispatch: Dispatch, mainWindow: BrowserWindow): ActionHandler {
  /** The window sends the choice back, which changes the configuration. */
  async function chooseFolder(): Promise<void> {
    const defaultPath = getFullConfig().audit.logDirectory ?? undefined;
    const [folder] = await showOpenDirectoryDialog(mainWindow, { defaultPath });
    if (folder) dispatch(updateConfigValue('audit.logDirectory', folder));
  }

  return action => {
    if (action.type === 'audit:CHANGE_AUDIT_LOG_DIRECTORY') return chooseFolder();
  };
}
