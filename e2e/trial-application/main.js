// A small application for trying the desktop runtime: it prints every event as a line of JSON.
const { join } = require('node:path');
const { pathToFileURL } = require('node:url');
const { app, BrowserWindow, dialog, ipcMain, Menu } = require('electron');

/**
 * JSON has no undefined, so within an entry it is printed as null.
 */
const report = (...entry) => console.log(JSON.stringify(entry));
/**
 * Stays null until the application is ready; the dialogs below open on this window.
 */
let main = null;

for (const name of ['ready', 'before-quit', 'will-quit', 'quit']) app.on(name, () => report(name));
// With a listener for this event the runtime no longer quits by itself, so the listener has to do
// it.
app.on('window-all-closed', () => {
  report('window-all-closed');
  app.quit();
});
app.on('certificate-error', (event, _contents, url, _error, certificate, callback) => {
  // For other addresses the runtime keeps its own answer, which is to refuse the certificate.
  if (!certificate.data.includes('BEGIN CERTIFICATE') || !url.includes('trusted')) return;
  // Without this the runtime would refuse the certificate regardless of the callback.
  event.preventDefault();
  callback(true);
});

function openWindow(name) {
  const window = new BrowserWindow({
    show: false,
    useContentSize: true,
    width: 640,
    height: 480,
    minWidth: 300,
    webPreferences: { preload: join(__dirname, 'preload.js'), contextIsolation: false },
  });
  // Taken out now, because a destroyed window can no longer be asked for its id when "closed" is
  // reported.
  const { id, webContents } = window;
  window.once('ready-to-show', () => {
    report(name, 'ready-to-show');
    window.show();
  });
  window.on('closed', () => report(name, 'closed', window.isDestroyed(), BrowserWindow.fromId(id)));
  // Sent only after loading, when the page's script has its listener in place. The values try out
  // how bytes, dates and undefined cross between processes.
  webContents.on('did-finish-load', () => {
    report(name, 'did-finish-load');
    webContents.send('greeting', new Uint8Array([1, 2, 255]), new Date(5), undefined);
  });
  // Reports where the page wants to go, and keeps it where it is.
  webContents.on('will-navigate', (event, url) => {
    report(name, 'will-navigate', url);
    event.preventDefault();
  });
  webContents.setWindowOpenHandler(({ url }) => {
    report(name, 'window-open', url);
    return { action: 'deny' };
  });
  window.loadURL(`${pathToFileURL(join(__dirname, 'page.html'))}#${name}`);
  return window;
}

ipcMain.on('open-window', (_event, name) => openWindow(name));
ipcMain.on('close-self', event => BrowserWindow.fromWebContents(event.sender).close());
// An error in a plain listener has no caller to go back to, and ends up in the "uncaughtException"
// handler below.
ipcMain.on('broken', () => {
  throw new Error('a listener failed');
});
// Tells what type arrives: three bytes give "Uint8Array 3", a date gives "Date undefined".
ipcMain.handle('describe', (_event, ...args) => args.map(arg => `${arg?.constructor.name} ${arg?.length}`));
// Here the error goes back to the page, whose call is rejected.
ipcMain.handle('refuse', () => {
  throw new Error('File save canceled');
});
ipcMain.handle('choose', async (_event, options) => (await dialog.showOpenDialog(main, options)).filePaths);
ipcMain.handle('ask', (_event, options) => dialog.showMessageBox(main, options));
// With this handler the process reports the error and lives on.
process.on('uncaughtException', error => report('uncaught', error.message));

app.whenReady().then(() => {
  Menu.setApplicationMenu(
    Menu.buildFromTemplate([
      { role: 'fileMenu' },
      { role: 'help', submenu: [{ label: 'Learn More', click: () => report('learn-more') }] },
    ]),
  );
  main = openWindow('main');
});
