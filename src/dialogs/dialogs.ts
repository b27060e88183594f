/*
 * Lets the user pick directories or files, and opens a directory in the system's file manager.
 * Both pickers merge their fixed properties with the caller's options and share one helper, which
 * turns a cancelled dialog into an empty list.
 */
import { type BrowserWindow, dialog, type FileFilter, type OpenDialogOptions, shell } from 'electron';

type DialogProperties = NonNullable<OpenDialogOptions['properties']>;

export interface DirectoryDialogOptions {
  defaultPath?: string;
}

export interface FileDialogOptions {
  defaultPath?: string;
  filters?: FileFilter[];
  properties?: DialogProperties;
}

export const BASE_DIRECTORY_OPTS = {
  properties: ['openDirectory', 'createDirectory'] as DialogProperties,
};
export const BASE_FILE_OPTS = { properties: ['openFile'] as DialogProperties };

/** Resolves with the chosen paths; with none when the user cancels. */
export function showOpenDirectoryDialog(
  window: BrowserWindow,
  { defaultPath }: DirectoryDialogOptions = {},
): Promise<string[]> {
  // Spreading a missing or empty path adds no key, so the dialog never gets an explicit
  // `undefined`.
  return choosePaths(window, { ...BASE_DIRECTORY_OPTS, ...(defaultPath && { defaultPath }) });
}

/** Resolves with the chosen paths; with none when the user cancels. */
export function showOpenFileDialog(
  window: BrowserWindow,
  { defaultPath, filters, properties = [] }: FileDialogOptions = {},
): Promise<string[]> {
  // The caller's properties come on top of the fixed one: ['multiSelections'] gives ['openFile',
  // 'multiSelections'].
  return choosePaths(window, {
    properties: [...BASE_FILE_OPTS.properties, ...properties],
    ...(defaultPath && { defaultPath }),
    ...(filters && { filters }),
  });
}

/**
 * Resolves with null if there is no directory; a failure to open one comes as a message in the
 * result, not as a rejection.
 */
export async function openDirectoryInFileExplorer(directory: string | null): Promise<string | null> {
  return directory === null ? null : shell.openPath(directory);
}

async function choosePaths(window: BrowserWindow, options: OpenDialogOptions): Promise<string[]> {
  const { canceled, filePaths } = await dialog.showOpenDialog(window, options);
  return canceled ? [] : filePaths;
}
