/*
 * Turns the desktop runtime's dialog calls into requests to a window's page and waits for the
 * answer. The two dialogs that ask something fill in the defaults, prepare the result that stands
 * for cancelling, and leave the choice of window to a shared helper. An error box asks nothing and
 * goes to the console, so it needs no window.
 */
import { homedir } from 'node:os';
import type * as Electron from 'electron';
import type { MessageBoxAnswer, MessageBoxRequest, OpenDialogRequest } from '../link/requests.ts';
import { BrowserWindow } from './browser-window.ts';

type OpenDialogArguments =
  [options: Electron.OpenDialogOptions] | [window: BrowserWindow, options: Electron.OpenDialogOptions];
type MessageBoxArguments =
  [options: Electron.MessageBoxOptions] | [window: BrowserWindow, options: Electron.MessageBoxOptions];

/**
 * Dialogs stand in the page of the window that they belong to, in the place of native ones. So they work without
 * a display too, and whatever attaches to the page can answer them (see README.md).
 */
export const dialog = {
  async showOpenDialog(...args: OpenDialogArguments): Promise<Electron.OpenDialogReturnValue> {
    const [window, options] = split(args);
    const properties = options.properties ?? ['openFile'];
    // A request for both files and folders counts as choosing files: ['openDirectory'] gives true
    // here, ['openFile', 'openDirectory'] false.
    const choosesFolders = properties.includes('openDirectory') && !properties.includes('openFile');
    const request: OpenDialogRequest = {
      title: options.title ?? (choosesFolders ? 'Choose a folder' : 'Choose a file'),
      message: options.message ?? '',
      buttonLabel: options.buttonLabel ?? 'Open',
      startFolder: options.defaultPath || homedir(),
      choosesFolders,
      isMultiple: properties.includes('multiSelections'),
      canCreateFolder: properties.includes('createDirectory'),
      showsHidden: properties.includes('showHiddenFiles'),
      extensions: (options.filters ?? []).flatMap(filter => filter.extensions).filter(text => text !== '*'),
    };
    // The empty list stands for cancelling, so a page that goes away and an answer without paths
    // both come out as canceled.
    const filePaths = await ask<string[]>(window, 'showOpenDialog', request, []);
    return { canceled: filePaths.length === 0, filePaths };
  },

  showMessageBox(...args: MessageBoxArguments): Promise<Electron.MessageBoxReturnValue> {
    const [window, options] = split(args);
    const buttons = options.buttons?.length ? options.buttons : ['OK'];
    // Looks for the button that closing the dialog amounts to. ['Save', 'Cancel'] gives 1; without
    // such a label findIndex gives -1, which becomes 0, the first button. An explicit cancelId
    // goes before both.
    const refusal = buttons.findIndex(label => /^(cancel|no)$/i.test(label));
    const request: MessageBoxRequest = {
      title: options.title ?? '',
      message: options.message,
      detail: options.detail ?? '',
      buttons,
      defaultId: options.defaultId ?? 0,
      cancelId: options.cancelId ?? Math.max(refusal, 0),
      checkboxLabel: options.checkboxLabel ?? '',
      checkboxChecked: options.checkboxChecked ?? false,
    };
    // Taken from the request, where the defaults are already filled in, so the checkbox keeps the
    // state it started with.
    const cancelled = { response: request.cancelId, checkboxChecked: request.checkboxChecked };
    return ask<MessageBoxAnswer>(window, 'showMessageBox', request, cancelled);
  },

  showErrorBox(title: string, content: string): void {
    console.error(`${title}\n${content}`);
  },
};

function split<Options>(
  args: [Options] | [BrowserWindow, Options],
): [window: BrowserWindow | undefined, options: Options] {
  // The number of arguments decides, so a caller may also pass undefined as the window and gets
  // the same choice as without one.
  return args.length === 2 ? args : [undefined, args[0]];
}

/** A dialog whose page goes away counts as cancelled. */
async function ask<Answer>(
  asked: BrowserWindow | undefined,
  name: string,
  request: object,
  cancelled: Answer,
): Promise<Answer> {
  const window = asked ?? BrowserWindow.getFocusedWindow() ?? BrowserWindow.getAllWindows()[0];
  if (!window) throw new Error('A dialog needs an open window');
  // A window that was never shown lies outside the screen, and the dialog in its page would lie
  // there too. For a destroyed window this throws, so the caller gets a rejection instead of the
  // cancelled answer.
  window.show();
  return window.webContents.request(name, request).then(
    answer => answer as Answer,
    () => cancelled,
  );
}
