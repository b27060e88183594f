/*
 * Describes and builds the reports about the computer's USB devices and network interfaces. The
 * first gives both lists whole; after that USB devices come and go one at a time, while the
 * network interfaces are sent as a complete list again.
 */
import type { ActionOf, ShellActionOf } from '../action.ts';
import type { NetworkInterface, UsbDevice } from '../system-info.ts';

export type SystemInfoAreaAction =
  | ShellActionOf<
      'systemInfo:INITIALIZED',
      { usbDevices: UsbDevice[]; networkInterfaces: NetworkInterface[] }
    >
  | ShellActionOf<'systemInfo:USB_DEVICE_ADDED', { usbDevice: UsbDevice }>
  | ShellActionOf<'systemInfo:USB_DEVICE_REMOVED', { usbDevice: UsbDevice }>
  | ActionOf<'systemInfo:NETWORK_INTERFACES_CHANGED', { networkInterfaces: NetworkInterface[] }>;

/**
 * Goes with the first report and the USB ones, so main-process handlers get them too.
 */
const meta = { shell: true } as const;

export function initialized(
  usbDevices: UsbDevice[],
  networkInterfaces: NetworkInterface[],
): SystemInfoAreaAction {
  return { type: 'systemInfo:INITIALIZED', payload: { usbDevices, networkInterfaces }, meta };
}

export function usbDeviceAdded(usbDevice: UsbDevice): SystemInfoAreaAction {
  return { type: 'systemInfo:USB_DEVICE_ADDED', payload: { usbDevice }, meta };
}

export function usbDeviceRemoved(usbDevice: UsbDevice): SystemInfoAreaAction {
  return { type: 'systemInfo:USB_DEVICE_REMOVED', payload: { usbDevice }, meta };
}

/**
 * Without `meta`, so this one isn't passed on to the main process by a window.
 */
export function networkInterfacesChanged(networkInterfaces: NetworkInterface[]): SystemInfoAreaAction {
  return { type: 'systemInfo:NETWORK_INTERFACES_CHANGED', payload: { networkInterfaces } };
}
