import { type IpcMainInvokeEvent, ipcMain } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { usbRequestsStart, usbRequestsStop } from '#contract/actions/shell.ts';
import { REQUESTS } from '#contract/channels.ts';
import type { UsbDevice } from '#contract/system-info.ts';
import type { UsbRequestConfig, UsbRequestResult } from '#contract/usb.ts';
import { createLogger } from '../log/logger.ts';
import { dispatchActionToMainWindow } from '../secondary-windows/main-window.ts';
import { SerialPortHttpAgent, type SerialPortHttpAgentOptions } from '../usb-bridge/agent.ts';
import type { PortInfo } from '../usb-bridge/serial-port.ts';
import { getSerialPortHttpAgent, setSerialPortHttpAgent } from './agent.ts';
import { usbListener } from './requests.ts';

/** How the newer robot's cable shows on the computer. */
const DEFAULT_VENDOR_ID = 0x1b67;
const DEFAULT_PRODUCT_ID = 0x4037;

const PORT_POLL_INTERVAL_MS = 10_000;
const LINE_TIMEOUT_MS = 100_000;

const log = createLogger('usb');

let isPollingPorts = false;

/**
 * Opens and closes the line to the robot as its USB device comes and goes. Discovery learns of that through the main
 * window, the only one that it heeds.
 */
export function registerUsb(_dispatch: Dispatch): ActionHandler {
  return action => {
    switch (action.type) {
      case 'systemInfo:INITIALIZED':
        if (action.payload.usbDevices.some(isUsbDeviceQm3)) void tryCreateAndStartUsbHttpRequests();
        pollSerialPortAndCreateAgent();
        break;
      case 'systemInfo:USB_DEVICE_ADDED':
        if (isUsbDeviceQm3(action.payload.usbDevice)) void tryCreateAndStartUsbHttpRequests();
        break;
      case 'systemInfo:USB_DEVICE_REMOVED':
        if (isUsbDeviceQm3(action.payload.usbDevice)) destroyAndStopUsbHttpRequests();
        break;
    }
  };
}

/** The serial port may show up later than the device, and opening it may fail. */
function pollSerialPortAndCreateAgent(): void {
  if (isPollingPorts) return;
  isPollingPorts = true;
  setInterval(tryCreateAndStartUsbHttpRequests, PORT_POLL_INTERVAL_MS);
}

export function isUsbDeviceQm3({ vendorId, productId }: UsbDevice): boolean {
  return vendorId === DEFAULT_VENDOR_ID && productId === DEFAULT_PRODUCT_ID;
}

async function tryCreateAndStartUsbHttpRequests(): Promise<void> {
  const port = await findRobotPort();
  if (!port || getSerialPortHttpAgent()?.hasLine) return;
  // A line can break while its device stays.
  getSerialPortHttpAgent()?.destroy();
  createSerialPortHttpAgent(port, error => {
    if (error) {
      log.error(`Failed to create serial port: ${error.message}`);
      return;
    }
    answerRequestsWith(usbListener);
    dispatchActionToMainWindow(usbRequestsStart());
  });
}

type RobotPort = Pick<SerialPortHttpAgentOptions, 'path' | 'createPort'>;

/** Known to everybody from now on, so that no second one is made while its port opens. */
function createSerialPortHttpAgent(port: RobotPort, onComplete: (error: Error | null) => void): void {
  const agent = new SerialPortHttpAgent({ ...port, timeout: LINE_TIMEOUT_MS, logger: log }, error => {
    if (error && getSerialPortHttpAgent() === agent) setSerialPortHttpAgent(undefined);
    onComplete(error);
  });
  setSerialPortHttpAgent(agent);
}

async function findRobotPort(): Promise<RobotPort | null> {
  try {
    // Brings native code, which may not load on this computer.
    const { createSerialPort, fetchSerialPortList } = await import('../usb-bridge/serial-port.ts');
    const port = (await fetchSerialPortList()).find(isRobotPort);
    if (port) return { path: port.path, createPort: createSerialPort };
    log.debug('No Zevo serial port found.');
  } catch (error) {
    log.debug(`fetchSerialPortList error ${(error as Error).message || 'unknown'}`);
  }
  return null;
}

function isRobotPort({ vendorId = '', productId = '' }: PortInfo): boolean {
  return (
    Number.parseInt(vendorId, 16) === DEFAULT_VENDOR_ID &&
    Number.parseInt(productId, 16) === DEFAULT_PRODUCT_ID
  );
}

function destroyAndStopUsbHttpRequests(): void {
  getSerialPortHttpAgent()?.destroy();
  setSerialPortHttpAgent(undefined);
  dispatchActionToMainWindow(usbRequestsStop());
  answerRequestsWith(() => ({ status: 400, statusText: 'USB robot disconnected' }));
}

function answerRequestsWith(
  answer: (
    event: IpcMainInvokeEvent,
    config: UsbRequestConfig,
  ) => UsbRequestResult | Promise<UsbRequestResult>,
): void {
  ipcMain.removeHandler(REQUESTS.usb);
  ipcMain.handle(REQUESTS.usb, answer);
}
