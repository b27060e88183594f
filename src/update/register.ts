import { app } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { type ConfigAreaAction, updateConfigValue } from '#contract/actions/config.ts';
import type { ShellAreaAction } from '#contract/actions/shell.ts';
import { PlainObjectError } from '#contract/errors.ts';
import type { DownloadProgress, UpdateInfo } from '#contract/updates.ts';
import { getConfig } from '../config/store.ts';
import { loadUpdater } from './updater.ts';

type UpdateDispatch = (action: ShellAreaAction | ConfigAreaAction) => void;

/** Keeps the application itself up to date. */
export function registerUpdate(dispatch: Dispatch): ActionHandler {
  return action => {
    switch (action.type) {
      case 'shell:UI_INITIALIZED':
      case 'shell:CHECK_UPDATE':
        return checkUpdate(dispatch);
      case 'shell:DOWNLOAD_UPDATE':
        return downloadUpdate(dispatch);
      case 'shell:APPLY_UPDATE':
        return applyUpdate(dispatch);
    }
  };
}

export async function checkUpdate(dispatch: UpdateDispatch): Promise<void> {
  const { channel, automaticallyDownloadUpdates } = getConfig('update');
  try {
    const updater = await loadUpdater();
    updater.channel = channel;
    // Choosing a channel allows them, and then the newest release of a channel counts as an update even if it is older.
    updater.allowDowngrade = false;
    const result = await updater.checkForUpdates();
    // There is no result where the application was installed in a way that it can't update.
    const available = result?.isUpdateAvailable ?? false;
    const info = (result?.updateInfo ?? null) as UpdateInfo | null;
    dispatch({ type: 'shell:CHECK_UPDATE_RESULT', payload: { info, available } });
    // The window shows that the download has begun, and sends the action back to begin it.
    if (available && automaticallyDownloadUpdates) {
      dispatch({ type: 'shell:DOWNLOAD_UPDATE', meta: { shell: true } });
    }
  } catch (error) {
    const payload = { error: PlainObjectError(error as Error), info: null, available: false };
    dispatch({ type: 'shell:CHECK_UPDATE_RESULT', payload });
  }
}

export async function downloadUpdate(dispatch: UpdateDispatch): Promise<void> {
  const reportProgress = (progress: DownloadProgress) =>
    dispatch({ type: 'shell:DOWNLOAD_PERCENTAGE', payload: progress });
  try {
    const updater = await loadUpdater();
    updater.on('download-progress', reportProgress);
    // Its events would also tell of a check that fails meanwhile.
    await updater.downloadUpdate().finally(() => updater.off('download-progress', reportProgress));
  } catch (error) {
    reportFailure(dispatch, error as Error);
    return;
  }
  // It is installed at the latest when the application closes, and the next start tells the user.
  if (app.isPackaged) dispatch(updateConfigValue('update.hasJustUpdated', true));
  dispatch({ type: 'shell:DOWNLOAD_UPDATE_RESULT', payload: {} });
}

/** Closes the application, unless the release can't be installed. */
export async function applyUpdate(dispatch: UpdateDispatch): Promise<void> {
  if (!app.isPackaged) {
    reportFailure(
      dispatch,
      new Error('Only an installed application can update itself. This one runs from its sources.'),
    );
    return;
  }
  const updater = await loadUpdater();
  updater.once('error', error => {
    dispatch(updateConfigValue('update.hasJustUpdated', false));
    reportFailure(dispatch, error);
  });
  updater.quitAndInstall();
}

function reportFailure(dispatch: UpdateDispatch, error: Error): void {
  dispatch({ type: 'shell:DOWNLOAD_UPDATE_RESULT', payload: { error: PlainObjectError(error) } });
}
