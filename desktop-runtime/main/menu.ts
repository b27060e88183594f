/*
 * Builds menus from templates and has them drawn by a window's page. The page gets plain entries
 * with numbers, since click handlers can't travel there, and answers with the number of the chosen
 * one. That number is then looked up in the same menu, and the item's handler runs in this process
 * with the window the menu was shown in.
 */
import type * as Electron from 'electron';
import type { MenuEntry, MenuPlace } from '../link/requests.ts';
import { app } from './app.ts';
import { BrowserWindow } from './browser-window.ts';

type Template = Electron.MenuItemConstructorOptions;
type Role = NonNullable<Template['role']>;

const SEPARATOR: Template = { type: 'separator' };

/**
 * The page carries out the command, as the selection and the focused field are there. A page that
 * goes away meanwhile is ignored.
 */
function edit(label: string, command: string): Template {
  return {
    label,
    click: (_item, window) => {
      void (window as unknown as BrowserWindow).webContents.request('edit', command).catch(() => {});
    },
  };
}

/**
 * The standard menus and entries. Zoom, full screen and the developer tools are missing: the browser that shows the
 * windows has its own keys for them.
 */
const ROLES: Partial<Record<Role, Template>> = {
  undo: edit('Undo', 'undo'),
  redo: edit('Redo', 'redo'),
  cut: edit('Cut', 'cut'),
  copy: edit('Copy', 'copy'),
  paste: edit('Paste', 'paste'),
  selectAll: edit('Select All', 'selectAll'),
  reload: { label: 'Reload', click: (_item, window) => (window as BrowserWindow | undefined)?.reload() },
  minimize: { label: 'Minimize', click: (_item, window) => window?.minimize() },
  close: { label: 'Close Window', click: (_item, window) => window?.close() },
  quit: { label: 'Quit', click: () => app.quit() },
  appMenu: { label: 'Application', submenu: [{ role: 'quit' }] },
  fileMenu: { label: 'File', submenu: [{ role: 'close' }, { role: 'quit' }] },
  editMenu: {
    label: 'Edit',
    submenu: [
      { role: 'undo' },
      { role: 'redo' },
      SEPARATOR,
      { role: 'cut' },
      { role: 'copy' },
      { role: 'paste' },
      { role: 'selectAll' },
    ],
  },
  viewMenu: { label: 'View', submenu: [{ role: 'reload' }] },
  windowMenu: { label: 'Window', submenu: [{ role: 'minimize' }, { role: 'close' }] },
  help: { label: 'Help' },
};

class MenuItem {
  static #lastId = 0;
  /**
   * Counted across all menus, so a number alone identifies an item at whatever depth it lies.
   */
  readonly id = ++MenuItem.#lastId;
  readonly label: string;
  readonly type: Template['type'];
  readonly enabled: boolean;
  readonly visible: boolean;
  readonly submenu: Menu | null;
  readonly click: Template['click'];

  constructor(template: Template) {
    const { role, ...own } = template;
    const standard = role === undefined ? {} : ROLES[role];
    // The template's own members go before those of the role: { role: 'quit', label: 'Exit' }
    // shows "Exit" and still quits.
    const { label = '', type, enabled = true, visible = true, submenu, click } = { ...standard, ...own };
    // Takes out the marks for access keys and keeps doubled ones as a single sign: "Save && &Quit"
    // becomes "Save & Quit".
    this.label = label.replace(/&(.)/g, '$1');
    this.type = type;
    this.enabled = enabled;
    // A role that has no entry in ROLES leaves `standard` undefined, and its item is hidden rather
    // than shown without effect.
    this.visible = visible && standard !== undefined;
    // Builds the levels below in turn, so the roles inside a standard menu are filled in as well.
    this.submenu = Array.isArray(submenu) ? Menu.buildFromTemplate(submenu) : null;
    this.click = click;
  }
}

class Menu {
  static #applicationMenu: Menu | null = null;

  static buildFromTemplate(template: Template[]): Menu {
    const menu = new Menu();
    for (const item of template) menu.append(new MenuItem(item));
    return menu;
  }

  static setApplicationMenu(menu: Menu | null): void {
    Menu.#applicationMenu = menu;
  }

  static getApplicationMenu(): Menu | null {
    return Menu.#applicationMenu;
  }

  readonly items: MenuItem[] = [];

  append(item: MenuItem): void {
    this.items.push(item);
  }

  /** Without a place the menu opens where the user asked for it. */
  popup({ window, x, y }: { window?: BrowserWindow; x?: number; y?: number } = {}): void {
    const owner = window ?? BrowserWindow.getFocusedWindow() ?? BrowserWindow.getAllWindows()[0];
    if (!owner) return;
    const { pointer } = owner.webContents;
    // Each coordinate falls back to the pointer by itself, and 0 is kept as a real position.
    void this.show(owner, { x: x ?? pointer.x, y: y ?? pointer.y });
  }

  async show(window: BrowserWindow, place: MenuPlace): Promise<void> {
    // Waits until the page answers. Null means that nothing was chosen or that the request failed,
    // and then no handler runs.
    const choice = await window.webContents.request('showMenu', this.#entries(), place).catch(() => null);
    const item = choice === null ? null : findItem(this, choice as number);
    // Handlers get an empty object in the place of the event, so they can't read from it which
    // keys were held.
    item?.click?.(item as never, window as never, {} as never);
  }

  /**
   * Hidden items are left out with everything below them, so the page can't offer them.
   */
  #entries(): MenuEntry[] {
    return this.items
      .filter(item => item.visible)
      .map(({ id, label, type, enabled, submenu }) => ({
        id,
        label,
        isSeparator: type === 'separator',
        isEnabled: enabled,
        submenu: submenu ? submenu.#entries() : [],
      }));
  }
}

/**
 * Searches depth first and goes on with the next item when a submenu holds no match.
 */
function findItem(menu: Menu, id: number): MenuItem | null {
  for (const item of menu.items) {
    const found = item.id === id ? item : item.submenu && findItem(item.submenu, id);
    if (found) return found;
  }
  return null;
}

/** F10 shows the application menu over the top of the page: the browser's windows have no place for it. */
app.on('browser-window-created', (_event, window: BrowserWindow) => {
  // The application menu is looked up at each key press, so one that is set or replaced after the
  // window opened is used too. Without one nothing happens.
  window.webContents.on('runtime:menu-bar-wanted', () => void Menu.getApplicationMenu()?.show(window, 'bar'));
});

export { Menu, MenuItem };
