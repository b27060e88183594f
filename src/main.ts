// First, as the others read the settings when they load.
import './only-instance.ts';

import { setDefaultResultOrder } from 'node:dns';
import { app, BrowserWindow, type IpcMainEvent, ipcMain } from 'electron';
import type { BridgeAction } from '#contract/actions/all.ts';
import { MESSAGES } from '#contract/channels.ts';
import type { Logger, LogRecord } from '#contract/logger.ts';
import { getConfig, getOverrides, getStore, takeFileProblems } from './config/store.ts';
import { addDeveloperKeys, installDevtools } from './dev-tools.ts';
import { initializeDiscovery } from './discovery/register.ts';
import { createLogger } from './log/logger.ts';
import { summarizeAction } from './log/summarize-action.ts';
import { installContextMenu } from './menu/context-menu.ts';
import { initializeMenu } from './menu/menu.ts';
import { clearMainWindow, setMainWindow } from './secondary-windows/main-window.ts';
import { closeSecondaryWindows } from './secondary-windows/registry.ts';
import { initializeSentry } from './sentry/sentry.ts';
import { createUi } from './ui/main-window.ts';

/** Lets other programs start this one. */
const PROTOCOL_NAME = 'com-quillmark-zevo-app';

// Robots and local services listen on IPv4, also where their name leads to both kinds of address.
setDefaultResultOrder('ipv4first');

const config = getConfig();
const log = createLogger('main');
log.debug('App config', { config, store: getStore(), overrides: getOverrides() });
for (const { message, ...details } of takeFileProblems()) log.error(message, details);

initializeSentry(getStore().analytics.optedIn);
if (config.devtools) addDeveloperKeys();

app.once('window-all-closed', shutDown);
app.once('ready', () => {
  start().catch((error: unknown) => log.error('Startup failed', { err: error }));
});

async function start(): Promise<void> {
  // A run from sources leaves the links to the installed application.
  if (app.isPackaged) app.setAsDefaultProtocolClient(PROTOCOL_NAME);
  const mainWindow = await startUp();
  if (!config.devtools) return;
  // They may have to be fetched first, and work in the page from its next reload on.
  await installDevtools(log, Boolean(config.reinstallDevtools));
  if (!mainWindow.isDestroyed()) mainWindow.webContents.openDevTools({ mode: 'detach' });
}

async function startUp(): Promise<BrowserWindow> {
  log.info('Starting App');
  process.on('uncaughtException', error => log.error('Uncaught: ', { error }));
  process.on('unhandledRejection', reason => log.error('Uncaught Promise rejection: ', { reason }));

  initializeDiscovery();
  const mainWindow = createUi();
  setMainWindow(mainWindow);
  const rendererLogger = createRendererLogger();
  app.on('second-instance', () => bringForward(mainWindow));
  mainWindow.once('closed', () => {
    clearMainWindow();
    closeSecondaryWindows();
  });
  installContextMenu({ isDeveloper: Boolean(config.devtools) });
  initializeMenu();
  ipcMain.on(MESSAGES.closeSelf, event => {
    const window = findWindow(event);
    if (window && !window.isDestroyed()) window.close();
  });

  // The window is on its way. What answers its page loads only now, and still before the page can ask: built, these
  // imports are plain calls, during which no message comes in.
  const { getOrCreateHandlerSet } = await import('./handler-sets.ts');
  ipcMain.on(MESSAGES.dispatch, (event, action: BridgeAction) => {
    log.debug('Received action via IPC from renderer', { action: summarizeAction(action) });
    const window = findWindow(event);
    if (!window) {
      log.error(`Could not find requested window from IPC dispatch: ${event.sender.getURL()}`);
      return;
    }
    for (const handle of getOrCreateHandlerSet(window).handlers) handle(action);
  });

  const { registerCertIPC } = await import('./certs/register.ts');
  const { registerDownloadHandlers } = await import('./fs/downloads.ts');
  try {
    await registerCertIPC();
  } finally {
    // Saving files needs no certificates.
    registerDownloadHandlers(mainWindow);
  }
  log.silly('Global references', { mainWindow: mainWindow.id, rendererLogger: Object.keys(rendererLogger) });
  return mainWindow;
}

/** Somebody has started the application again. */
function bringForward(window: BrowserWindow): void {
  log.info('Started again: showing the window that is there');
  if (window.isDestroyed()) return;
  if (window.isMinimized()) window.restore();
  window.focus();
}

/** Writes what the windows have to tell into the same log. */
function createRendererLogger(): Logger {
  log.info('Creating renderer logger');
  const rendererLogger = createLogger('renderer');
  ipcMain.on(MESSAGES.log, (_event, record: LogRecord) => rendererLogger.log(record));
  return rendererLogger;
}

function findWindow({ sender }: IpcMainEvent): BrowserWindow | undefined {
  return BrowserWindow.getAllWindows().find(window => !window.isDestroyed() && window.webContents === sender);
}

async function shutDown(): Promise<void> {
  log.debug('all windows closed, quitting the app');
  app.quit();
  try {
    const { closeAllNotifyConnections } = await import('./notifications/register.ts');
    await closeAllNotifyConnections();
  } catch (error) {
    log.warn('Failed to properly close MQTT connections:', { error });
  }
  app.quit();
}
