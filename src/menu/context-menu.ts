/*
 * Builds a right-click menu for the page of each window, according to the spot that was clicked.
 * Selected text brings copying and a web search, and developers also get an entry for inspecting
 * the element there. Windows already open are covered first, then new ones as they are created.
 */
import {
  app,
  BrowserWindow,
  type ContextMenuParams,
  Menu,
  type MenuItemConstructorOptions,
  type WebContents,
} from 'electron';
import { openExternalAddress } from '../ui/external-address.ts';

const SHOWN_SELECTION_LENGTH = 25;

/** Gives every page, now and later, a menu on the right mouse button. */
export function installContextMenu({ isDeveloper }: { isDeveloper: boolean }): void {
  const addTo = (contents: WebContents): void => {
    contents.on('context-menu', (_event, place) => {
      const entries = [...selectionEntries(place), ...(isDeveloper ? [inspectEntry(contents, place)] : [])];
      // Without selected text, and for someone who is no developer, the list is empty and no menu
      // appears.
      if (entries.length > 0) Menu.buildFromTemplate(entries).popup();
    });
  };
  for (const window of BrowserWindow.getAllWindows()) addTo(window.webContents);
  app.on('browser-window-created', (_event, window) => addTo(window.webContents));
}

function selectionEntries({ selectionText }: ContextMenuParams): MenuItemConstructorOptions[] {
  const selection = selectionText.trim();
  if (selection === '') return [];
  // Only the label is shortened, the search gets the whole selection: 30 characters show as the
  // first 25 and an ellipsis.
  const shown =
    selection.length > SHOWN_SELECTION_LENGTH ? `${selection.slice(0, SHOWN_SELECTION_LENGTH)}…` : selection;
  // A single & in a menu label can mark an access key, so it is doubled: “R&D” is passed as
  // “R&&D”.
  return [
    { label: 'Copy', role: 'copy' },
    {
      label: `Search Google for “${shown.replaceAll('&', '&&')}”`,
      click: () =>
        openExternalAddress(`https://www.google.com/search?${new URLSearchParams({ q: selection })}`),
    },
  ];
}

function inspectEntry(contents: WebContents, { x, y }: ContextMenuParams): MenuItemConstructorOptions {
  return { label: 'Inspect Element', click: () => contents.inspectElement(x, y) };
}
