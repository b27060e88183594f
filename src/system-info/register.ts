/*
 * Tells each window which USB devices and network interfaces there are once its UI has started,
 * and passes later changes on to all registered windows. A window's first action adds its dispatch
 * to the receivers, waits for the monitors that all windows share, and answers with the full
 * state. The monitors' callbacks then reach every receiver until unregisterSystemInfo removes it.
 */
import { app } from 'electron';
import type { Action, Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import {
  initialized,
  networkInterfacesChanged,
  usbDeviceAdded,
  usbDeviceRemoved,
} from '#contract/actions/system-info.ts';
import type { UsbDevice } from '#contract/system-info.ts';
import { createLogger } from '../log/logger.ts';
import { createNetworkInterfaceMonitor, getActiveInterfaces } from './network-interfaces.ts';
import {
  createUsbDeviceMonitor,
  type UsbDeviceMonitor,
  type UsbDeviceMonitorOptions,
  type UsbEnumerator,
} from './usb-devices.ts';
import { getWindowsDriverVersion, isWindows } from './windows-devices.ts';

const IFACE_POLL_INTERVAL_MS = 30_000;

/** The maker of the adapter that connects the older robot's cable; outdated drivers of it cause trouble. */
const RE_REALTEK = /realtek/i;

const log = createLogger('system-info');

/** The windows that have been told what there is, and hear of every change. */
const receivers = new Set<Dispatch>();
/**
 * Holds the promise and not the finished monitor, so that windows that start at the same moment
 * wait for the same one.
 */
let usbMonitor: Promise<UsbDeviceMonitor> | null = null;

export function registerSystemInfo(dispatch: Dispatch): ActionHandler {
  return action => {
    if (action.type === 'shell:UI_INITIALIZED') return initialize(dispatch);
  };
}

export function unregisterSystemInfo(dispatch: Dispatch): void {
  // Removal goes by identity, so this must be the same function that was given to
  // registerSystemInfo.
  receivers.delete(dispatch);
}

async function initialize(dispatch: Dispatch): Promise<void> {
  // Joining before the wait means that no change is missed meanwhile, but a change can reach the
  // window before its full state does.
  receivers.add(dispatch);
  usbMonitor ??= startMonitors();
  try {
    const usbDevices = await (await usbMonitor).getAllDevices();
    // The interfaces are read after the driver versions have come, so they are current when the
    // action goes out.
    dispatch(initialized(await Promise.all(usbDevices.map(addDriverVersion)), getActiveInterfaces()));
  } catch (error) {
    log.warn(`unable to start usb monitor with error: ${(error as Error).message}`);
  }
}

/** One of each serves all windows. */
async function startMonitors(): Promise<UsbDeviceMonitor> {
  const interfaceMonitor = createNetworkInterfaceMonitor({
    pollInterval: IFACE_POLL_INTERVAL_MS,
    onInterfaceChange: interfaces => sendToReceivers(networkInterfacesChanged(interfaces)),
  });
  const monitor = await createAnyUsbMonitor({
    onDeviceAdd: async device => sendToReceivers(usbDeviceAdded(await addDriverVersion(device))),
    onDeviceRemove: device => sendToReceivers(usbDeviceRemoved(device)),
  });
  // The monitors live as long as the app, even when no window is registered any more.
  app.once('will-quit', () => {
    log.debug('stopping usb monitoring');
    monitor.stop();
    log.debug('stopping network iface monitoring');
    interfaceMonitor.stop();
  });
  return monitor;
}

function sendToReceivers(action: Action): void {
  for (const dispatch of receivers) dispatch(action);
}

/** Where the native part of the USB library can't work there are no devices, and everything else goes on. */
async function createAnyUsbMonitor(options: UsbDeviceMonitorOptions): Promise<UsbDeviceMonitor> {
  try {
    const { usb } = await import('usb');
    // The library can load and still have failed to start; throwing leads to the same empty
    // monitor as a failed import.
    if (usb.INIT_ERROR) throw new Error(`its start failed with ${usb.INIT_ERROR}`);
    return createUsbDeviceMonitor(usb as unknown as UsbEnumerator, options);
  } catch (error) {
    log.warn('USB devices are not available', { error });
    return { getAllDevices: async () => [], stop: () => undefined };
  }
}

export async function addDriverVersion(device: UsbDevice): Promise<UsbDevice> {
  // Other devices come back unchanged, without the windowsDriverVersion field. For a matching one
  // the field is null if the version can't be read, and a device without a maker's name does not
  // match.
  if (!isWindows() || !RE_REALTEK.test(device.manufacturerName ?? '')) return device;
  return { ...device, windowsDriverVersion: await getWindowsDriverVersion(device) };
}
