/*
 * Sets the application's menu bar from one fixed template. Electron fills the menus that have only
 * a role, while the help menu has entries of its own that open web pages or the log folder outside
 * the application.
 */
import { Menu, type MenuItemConstructorOptions, shell } from 'electron';
import { LOG_DIR } from '../log/logger.ts';
import { HOME_PAGE, ISSUE_PAGE, LICENSE_AGREEMENT_PAGE } from '../web-addresses.ts';

const PRODUCT_NAME = 'Quillmark';

/**
 * The platform is looked at once, when the module loads.
 */
const TEMPLATE: MenuItemConstructorOptions[] = [
  { role: process.platform === 'darwin' ? 'appMenu' : 'fileMenu' },
  { role: 'editMenu' },
  { role: 'viewMenu' },
  { role: 'windowMenu' },
  {
    role: 'help',
    submenu: [
      { label: 'Learn More', click: () => openPage(HOME_PAGE) },
      { label: `View ${PRODUCT_NAME} App Logs`, click: () => void shell.openPath(LOG_DIR) },
      { label: 'Report an Issue', click: () => openPage(ISSUE_PAGE) },
      {
        label: 'View Privacy Policy',
        click: () =>
          openPage(LICENSE_AGREEMENT_PAGE, error =>
            console.error(`could not open end user license agreement: ${error.message}`),
          ),
      },
    ],
  },
];

export function initializeMenu(): void {
  Menu.setApplicationMenu(Menu.buildFromTemplate(TEMPLATE));
}

/**
 * Without a handler from the caller a failure is swallowed, so that no rejection stays unhandled.
 */
function openPage(address: string, onFailure: (error: Error) => void = () => undefined): void {
  shell.openExternal(address).catch(onFailure);
}
