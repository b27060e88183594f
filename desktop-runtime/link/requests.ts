/** What the runtime's two halves tell each other beside the application's own messages. */

export interface MenuEntry {
  /** What the page answers when the user picks this entry. */
  id: number;
  label: string;
  isSeparator: boolean;
  isEnabled: boolean;
  submenu: MenuEntry[];
}

/** A menu stands at the pointer, or as a bar at the top of the page. */
export type MenuPlace = { x: number; y: number } | 'bar';

export interface OpenDialogRequest {
  title: string;
  message: string;
  buttonLabel: string;
  startFolder: string;
  choosesFolders: boolean;
  isMultiple: boolean;
  canCreateFolder: boolean;
  showsHidden: boolean;
  /** Endings without the dot; none means every file. */
  extensions: string[];
}

export interface FoundPath {
  path: string;
  isFolder: boolean;
}

export interface FolderListing {
  path: string;
  parent: string | null;
  entries: Array<FoundPath & { name: string }>;
}

export interface MessageBoxRequest {
  title: string;
  message: string;
  detail: string;
  buttons: string[];
  defaultId: number;
  cancelId: number;
  checkboxLabel: string;
  checkboxChecked: boolean;
}

export interface MessageBoxAnswer {
  response: number;
  checkboxChecked: boolean;
}

export interface ContextMenuRequest {
  x: number;
  y: number;
  selectionText: string;
  linkURL: string;
  isEditable: boolean;
}
