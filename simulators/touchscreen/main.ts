/*
 * Runs the application's page in an Electron window against a simulated robot, which starts first
 * because discovery and internal requests need its screen port. News from the robot, its USB drive
 * and discovery goes to the page as messages; actions from the page come back over ipcMain and
 * pass through a list of handlers, partly shared with the application and partly written here. The
 * drive's last path is kept between changes, since both the news of a change and the answer to a
 * freshly loaded page depend on it.
 */
import './on-device.ts';

import { Agent } from 'node:http';
import { connect } from 'node:net';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { app, BrowserWindow, ipcMain } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler, BridgeAction } from '#contract/actions/all.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { robotMassStorageDeviceAdded, robotMassStorageDeviceRemoved } from '#contract/actions/shell.ts';
import { initialized, usbDeviceAdded, usbDeviceRemoved } from '#contract/actions/system-info.ts';
import { MESSAGES, REQUESTS } from '#contract/channels.ts';
import type { UsbDevice } from '#contract/system-info.ts';
import type { UsbRequestConfig } from '#contract/usb.ts';
import type { SimulatedRobot } from '#simulators/robot/start.ts';
import { registerAudit } from '../../src/audit/register.ts';
import { registerConfig } from '../../src/config/register.ts';
import { createDiscoveryClient } from '../../src/discovery-client/client.ts';
import { registerDownloadHandlers } from '../../src/fs/downloads.ts';
import { gatherNotices } from '../../src/notifications/gather-notices.ts';
import { registerRobotUpdate } from '../../src/robot-update/register.ts';
import { sendForWindow } from '../../src/usb/requests.ts';

/** The page takes its touchscreen look from nothing but this size. */
const SCREEN = { width: 1024, height: 600 };

const HEALTH_POLL_MS = 1000;

/**
 * Part of the device list in each answer to a new page, and never reported as removed.
 */
const BUILT_IN_DEVICE: UsbDevice = {
  vendorId: 0x1d6b,
  productId: 0x0002,
  identifier: 'built-in-hub',
  manufacturerName: 'Quillmark',
  productName: 'USB hub',
  location: 'INTERNAL',
};
/**
 * Reported along with the drive's path: it counts as plugged in while that path is not null.
 */
const USB_STICK: UsbDevice = {
  vendorId: 0x0781,
  productId: 0x5581,
  identifier: 'usb-stick',
  manufacturerName: 'Tidewater',
  productName: 'Flash drive',
  location: 'FRONT',
};

const APPLICATION = join(app.getAppPath(), '../app');

app.on('window-all-closed', () => app.quit());
void app.whenReady().then(start);

/** Plays a robot, and the program on it that shows the application on the robot's own screen. */
async function start(): Promise<void> {
  const { robot, ports } = await startRobot();
  const port = ports.screen!;
  const window = openWindow();
  const { webContents } = window;
  const dispatch: Dispatch = action => webContents.send(MESSAGES.dispatch, action);

  // With mDNS off, the network is not searched; the robot is found by the address given below.
  const discovery = createDiscoveryClient({
    enableMDNS: false,
    onListChange: robots => dispatch(updateDiscoveryList(robots)),
  });
  discovery.start({
    manualAddresses: [{ ip: 'localhost', port }],
    healthPollInterval: HEALTH_POLL_MS,
  });
  robot.notices.listen(
    gatherNotices((topic, message) => webContents.send(MESSAGES.notify, 'localhost', topic, message)),
  );

  // The screen restarts with its robot.
  robot.power.state.watch(state => state === 'starting' && showPage(window));

  const { usbDrive } = robot;
  // Watchers are told the new path alone, while news of a removal must name the old one. So the
  // last path is kept here, beginning with a stick that is already in.
  let mountPath = usbDrive.path.value;
  function tellOfFiles(): void {
    dispatch({ type: 'shell:SEND_FILE_PATHS', payload: { filePaths: usbDrive.listFiles() } });
  }
  // Runs on real changes alone, as setting an equal value tells nobody. From /a to null, the page
  // hears that /a and the stick are gone; from /a to /b, that /a is gone and that /b and the stick
  // are there. mountPath may change only after the removal is sent, or that would name the new
  // path.
  usbDrive.path.watch(path => {
    if (mountPath != null) dispatch(robotMassStorageDeviceRemoved(mountPath));
    if (path != null) dispatch(robotMassStorageDeviceAdded(path));
    dispatch(path == null ? usbDeviceRemoved(USB_STICK) : usbDeviceAdded(USB_STICK));
    mountPath = path;
    tellOfFiles();
  });

  registerDownloadHandlers(window);
  const handlers: ActionHandler[] = [
    registerConfig(dispatch),
    registerRobotUpdate(dispatch),
    registerAudit(dispatch, window),
    action => {
      switch (action.type) {
        // A page that has just loaded, also after the robot restarts, has missed all earlier
        // messages, so it gets the present state as a whole: robots, devices, mounted drive and
        // files.
        case 'shell:UI_INITIALIZED':
          dispatch(updateDiscoveryList(discovery.getRobots()));
          dispatch({ type: 'shell:SEND_READY_STATUS', payload: { shellReady: true } });
          dispatch(initialized([BUILT_IN_DEVICE, ...(mountPath == null ? [] : [USB_STICK])], []));
          if (mountPath != null) dispatch(robotMassStorageDeviceAdded(mountPath));
          tellOfFiles();
          break;
        case 'discovery:START':
          discovery.start();
          dispatch(updateDiscoveryList(discovery.getRobots()));
          break;
        case 'discovery:REMOVE':
          discovery.removeRobot(action.payload.robotName);
          break;
        case 'discovery:RENAME':
          discovery.renameRobot(action.payload.prevName, action.payload.newName);
          break;
        case 'shell:UPDATE_BRIGHTNESS':
          console.log(`The screen's light is at ${action.payload.message}`);
          break;
        case 'shell:SEND_LOG':
          console.log(action.payload.message);
          break;
        // Only the page is loaded anew; this process, its handlers and the robot run on.
        case 'shell:APP_RESTART':
          showPage(window);
          break;
      }
    },
  ];
  // The robot's inner services answer where all others do, but only to the robot itself.
  const robotAgent = Object.assign(new Agent(), {
    // Whatever host and port a request names, the socket goes to the robot's screen port on this
    // machine.
    createConnection: () => connect(port, 'localhost'),
  });
  // The host comes after the spread headers, so it wins over a host entry that the window sent
  // along.
  ipcMain.handle(REQUESTS.internalApi, (_event, config: UsbRequestConfig) =>
    sendForWindow({ ...config, headers: { ...config.headers, host: 'localhost' } }, robotAgent),
  );
  // Promises from the handlers are not awaited, so a long download holds up neither the next
  // handler nor the next action.
  ipcMain.on(MESSAGES.dispatch, (_event, action: BridgeAction) => {
    for (const handle of handlers) handle(action);
  });
}

/** A bundle of its own: unlike this one, it must be a module of the newer kind. */
async function startRobot(): Promise<SimulatedRobot> {
  // The path becomes a file URL because import() would take the drive letter of an absolute
  // Windows path for a URL scheme.
  const path = join(app.getAppPath(), '../simulators/touchscreen-robot.js');
  const module: typeof import('./robot.ts') = await import(pathToFileURL(path).href);
  return module.startRobot(process.argv.includes('--findable'));
}

function openWindow(): BrowserWindow {
  // With useContentSize the measures apply to the page itself, without the window's frame. As
  // contextIsolation is off, the preload script shares the page's global objects.
  const window = new BrowserWindow({
    ...SCREEN,
    useContentSize: true,
    resizable: false,
    webPreferences: { preload: join(APPLICATION, 'main/preload.js'), contextIsolation: false },
  });
  // Registered before the first load and kept for later ones, since each load makes a new page
  // that must be told its window type again.
  window.webContents.on('did-finish-load', () => window.webContents.send(MESSAGES.windowType, 'odd-main'));
  showPage(window);
  return window;
}

/**
 * Serves the first load as well as restarts. Electron resolves the relative path against the
 * application's folder, not the working directory.
 */
function showPage(window: BrowserWindow): void {
  void window.loadFile('../app/ui/index.html');
}
