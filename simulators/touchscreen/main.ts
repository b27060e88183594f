import './on-device.ts';

import { globalAgent } from 'node:http';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { app, BrowserWindow, ipcMain } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler, BridgeAction } from '#contract/actions/all.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { MESSAGES, REQUESTS } from '#contract/channels.ts';
import type { UsbRequestConfig } from '#contract/usb.ts';
import type { SimulatedRobot } from '#simulators/robot/start.ts';
import { registerConfig } from '../../src/config/register.ts';
import { createDiscoveryClient } from '../../src/discovery-client/client.ts';
import { sendForWindow } from '../../src/usb/requests.ts';

/** The page takes its touchscreen look from nothing but this size. */
const SCREEN = { width: 1024, height: 600 };

const HEALTH_POLL_MS = 1000;

const APPLICATION = join(app.getAppPath(), '../app');

app.on('window-all-closed', () => app.quit());
void app.whenReady().then(start);

/** Plays a robot, and the program on it that shows the application on the robot's own screen. */
async function start(): Promise<void> {
  const { robot, ports } = await startRobot();
  const window = openWindow();
  const { webContents } = window;
  const dispatch: Dispatch = action => webContents.send(MESSAGES.dispatch, action);

  const discovery = createDiscoveryClient({
    enableMDNS: false,
    onListChange: robots => dispatch(updateDiscoveryList(robots)),
  });
  discovery.start({
    manualAddresses: [{ ip: 'localhost', port: ports.http }],
    healthPollInterval: HEALTH_POLL_MS,
  });
  robot.notices.listen((topic, message) => webContents.send(MESSAGES.notify, 'localhost', topic, message));

  // The screen restarts with its robot.
  robot.power.state.watch(state => state === 'starting' && showPage(window));

  const handlers: ActionHandler[] = [
    registerConfig(dispatch),
    action => {
      switch (action.type) {
        case 'shell:UI_INITIALIZED':
          dispatch(updateDiscoveryList(discovery.getRobots()));
          dispatch({ type: 'shell:SEND_READY_STATUS', payload: { shellReady: true } });
          break;
        case 'shell:UPDATE_BRIGHTNESS':
          console.log(`The screen's light is at ${action.payload.message}`);
          break;
        case 'shell:SEND_LOG':
          console.log(action.payload.message);
          break;
        case 'shell:APP_RESTART':
          showPage(window);
          break;
      }
    },
  ];
  // The robot's inner services answer where all others do.
  ipcMain.handle(REQUESTS.internalApi, (_event, config: UsbRequestConfig) =>
    sendForWindow(config, globalAgent),
  );
  ipcMain.on(MESSAGES.dispatch, (_event, action: BridgeAction) => {
    for (const handle of handlers) handle(action);
  });
}

/** A bundle of its own: unlike this one, it must be a module of the newer kind. */
async function startRobot(): Promise<SimulatedRobot> {
  const path = join(app.getAppPath(), '../simulators/touchscreen-robot.js');
  const module: typeof import('./robot.ts') = await import(pathToFileURL(path).href);
  return module.startRobot();
}

function openWindow(): BrowserWindow {
  const window = new BrowserWindow({
    ...SCREEN,
    useContentSize: true,
    resizable: false,
    webPreferences: { preload: join(APPLICATION, 'main/preload.js'), contextIsolation: false },
  });
  window.webContents.on('did-finish-load', () => window.webContents.send(MESSAGES.windowType, 'odd-main'));
  showPage(window);
  return window;
}

function showPage(window: BrowserWindow): void {
  void window.loadFile('../app/ui/index.html');
}
