/**
 * Stands in for the desktop runtime where its program can't be had, with an installed Chromium:
 *
 *     node start.js <application folder> [switches]
 *
 * The environment names the browser in CHROMIUM. README.md tells what differs from the real runtime.
 */
import Module, { createRequire } from 'node:module';
import { dirname } from 'node:path';
import { type Browser, startBrowser } from './browser/browser.ts';
import { app } from './main/app.ts';
import { readApplication } from './main/application-folder.ts';
import { BrowserWindow } from './main/browser-window.ts';
import { dialog } from './main/dialog.ts';
import { claimFolder } from './main/instances.ts';
import { ipcMain } from './main/ipc-main.ts';
import { Menu, MenuItem } from './main/menu.ts';
import { net, session } from './main/net.ts';
import { shell } from './main/shell.ts';
import { userFolders } from './main/user-folders.ts';

const [, , folder = '.', ...switches] = process.argv;
const application = readApplication(folder);
const userDataSwitch = switches.find(text => text.startsWith('--user-data-dir='));
const folders = userFolders(application.name, userDataSwitch?.slice('--user-data-dir='.length));

function launchBrowser(): Browser {
  const browser = startBrowser({
    executable: process.env.CHROMIUM || 'chromium',
    userData: folders.userData!,
    headless: switches.includes('--headless'),
    switches,
  });
  browser.exited.catch((error: Error) => {
    console.error(`The browser that shows the windows could not be started: ${error.message}`);
    process.exit(1);
  });
  return browser;
}

const isOnlyInstance = await claimFolder(folders.userData!, () => app.noteLaterStart());
app.begin({ application, folders, launchBrowser, isOnlyInstance });

// From here on the process looks as if the desktop runtime had been given the application's folder.
process.argv.splice(1, 1);
Object.assign(process, { defaultApp: true, type: 'browser', resourcesPath: dirname(application.folder) });
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => app.quit());

const electron = { app, BrowserWindow, dialog, ipcMain, Menu, MenuItem, net, session, shell };
const loader = Module as unknown as { _load: (request: string, ...rest: unknown[]) => unknown };
const load = loader._load;
loader._load = (request, ...rest) => (request === 'electron' ? electron : load(request, ...rest));

createRequire(application.entry)(application.entry);
app.announceReady();
