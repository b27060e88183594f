import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getFullConfig } from '../config/store.ts';
import { showOpenDirectoryDialog } from '../dialogs/dialogs.ts';
import { downloadAuditLog, downloadAuditLogs } from './save-log-periods.ts';

/** Saves robots' audit logs, and lets the user choose the folder in which all downloads begin. */
export function registerAudit(dispatch: Dispatch, mainWindow: BrowserWindow): ActionHandler {
  /** The window sends the choice back, which changes the configuration. */
  async function chooseFolder(): Promise<void> {
    const defaultPath = getFullConfig().audit.logDirectory ?? undefined;
    const [folder] = await showOpenDirectoryDialog(mainWindow, { defaultPath });
    if (folder) dispatch(updateConfigValue('audit.logDirectory', folder));
  }

  return action => {
    switch (action.type) {
      case 'audit:CHANGE_AUDIT_LOG_DIRECTORY':
        return chooseFolder();
      case 'audit:DOWNLOAD_AUDIT_LOG':
        return downloadAuditLog(action.payload, mainWindow, dispatch);
      case 'audit:DOWNLOAD_AUDIT_LOGS':
        return downloadAuditLogs(action.payload, mainWindow, dispatch);
    }
  };
}
