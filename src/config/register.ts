/*
 * Answers a starting window with the full configuration and carries out the changes that actions
 * ask for. A change passes the override check, gets its next value from the settings in force,
 * goes to the store and is then dispatched back. Trouble with reading or writing the file reaches
 * the user as a warning box in the language of the application.
 */
import { dialog } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import {
  ADD_UNIQUE_VALUE,
  type ConfigValueChangeAction,
  configInitialized,
  configValueUpdated,
  RESET_VALUE,
  SUBTRACT_VALUE,
  TOGGLE_VALUE,
  UPDATE_VALUE,
} from '#contract/actions/config.ts';
import type { Logger } from '#contract/logger.ts';
import { createLogger } from '../log/logger.ts';
import { sayInAppLanguage } from './app-language.ts';
import { getNextValue, shouldUpdate } from './next-value.ts';
import { getFullConfig, getOverrides, setStoredValue, takeSetAsidePath } from './store.ts';

/**
 * Made at the first message, so importing this module creates no logger yet.
 */
let logger: Logger | null = null;

function log(): Logger {
  logger ??= createLogger('config');
  return logger;
}

/** Tells a starting window the settings and carries out the changes that it asks for. */
export function registerConfig(dispatch: Dispatch): ActionHandler {
  return action => {
    switch (action.type) {
      case 'shell:UI_INITIALIZED':
        dispatch(configInitialized(getFullConfig()));
        // Has to follow getFullConfig, which opens the store if nothing else has: only the opening
        // can note a file that was set aside.
        tellSetAside();
        break;
      case UPDATE_VALUE:
      case RESET_VALUE:
      case TOGGLE_VALUE:
      case ADD_UNIQUE_VALUE:
      case SUBTRACT_VALUE:
        changeValue(action, dispatch);
        break;
    }
  };
}

let isUnwrittenTold = false;

/** Once is enough: the next change will most likely fare no better. */
function tellUnwritten(error: Error): void {
  log().error('Could not write the configuration', { error });
  if (isUnwrittenTold) return;
  isUnwrittenTold = true;
  const message = sayInAppLanguage({
    'en-US': 'Your settings cannot be saved. They hold until you close the application.',
    'zh-CN': '无法保存您的设置。这些设置在关闭应用之前有效。',
  });
  warnUser(message, error.message);
}

/** Else users would only find their own labware missing, whose folder is one of the settings. */
function tellSetAside(): void {
  // Taking the path also clears it, so a second window that starts brings up no second warning.
  const path = takeSetAsidePath();
  if (path === null) return;
  const message = sayInAppLanguage({
    'en-US':
      'Your settings could not be read. The application has started with its defaults, also for the folder of your own labware. The damaged file was kept.',
    'zh-CN': '无法读取您的设置。应用已使用默认设置启动，自定义耗材文件夹也恢复为默认值。已保留损坏的文件。',
  });
  warnUser(message, path);
}

function warnUser(message: string, detail: string): void {
  const buttons = [sayInAppLanguage({ 'en-US': 'OK', 'zh-CN': '确定' })];
  // Not awaited, so a change is dispatched while the box may still be open.
  dialog
    .showMessageBox({ type: 'warning', message, detail, buttons })
    .catch((error: unknown) => log().error('Could not warn the user', { message, error }));
}

function changeValue(action: ConfigValueChangeAction, dispatch: Dispatch): void {
  const { path } = action.payload;
  if (!shouldUpdate(path, getOverrides())) {
    log().debug('config path in overrides; not updating', { path });
    return;
  }
  const nextValue = getNextValue(action, getFullConfig());
  log().debug('Updating config', { path, nextValue });
  try {
    // A failed write is returned, not thrown: the value then holds in memory, so the dispatch
    // below still has to happen. What is thrown, as for a path like "a..b" that names no entry,
    // leaves the store unchanged and ends without a dispatch.
    const writeError = setStoredValue(path, nextValue);
    if (writeError) tellUnwritten(writeError);
  } catch (error) {
    log().error('Could not update config', { path, error });
    return;
  }
  dispatch(configValueUpdated(path, nextValue));
}
