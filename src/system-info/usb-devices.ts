import type { EventEmitter } from 'node:events';
import type { UsbDevice } from '#contract/system-info.ts';
import { createLogger } from '../log/logger.ts';
import { type DeviceDescription, descriptorToDevice, idsOf } from './usb-device.ts';
import { isWindows, upstreamDeviceFromUsbDeviceWinAPI } from './windows-devices.ts';

const log = createLogger('usb-devices');

type StringCallback = (error?: Error, text?: string) => void;

/** A device as the USB library hands it out. */
export interface EnumeratedDevice extends DeviceDescription {
  deviceDescriptor: DeviceDescription['deviceDescriptor'] & {
    iManufacturer: number;
    iProduct: number;
    iSerialNumber: number;
  };
  open: (selectConfiguration: boolean) => void;
  getStringDescriptor: (index: number, callback: StringCallback) => void;
  close: () => void;
}

/** Tells of devices with "attach" and "detach". */
export interface UsbEnumerator extends Pick<EventEmitter, 'on' | 'off'> {
  getDeviceList: () => EnumeratedDevice[];
  useUsbDkBackend: () => void;
}

export interface UsbDeviceMonitor {
  getAllDevices: () => Promise<UsbDevice[]>;
  stop: () => void;
}

export interface UsbDeviceMonitorOptions {
  onDeviceAdd: (device: UsbDevice) => void;
  onDeviceRemove: (device: UsbDevice) => void;
}

export function createUsbDeviceMonitor(
  usb: UsbEnumerator,
  { onDeviceAdd, onDeviceRemove }: UsbDeviceMonitorOptions,
): UsbDeviceMonitor {
  if (isWindows()) switchToUsbDk(usb);

  const announceAttached = async (device: EnumeratedDevice): Promise<void> => {
    for (const record of await upstreamDeviceFromUsbDevice(device)) onDeviceAdd(record);
  };
  // A device that is gone can't be asked for its names.
  const announceDetached = (device: EnumeratedDevice): void => onDeviceRemove(descriptorToDevice(device));
  usb.on('attach', announceAttached);
  usb.on('detach', announceDetached);

  return {
    getAllDevices: async () =>
      (await Promise.all(usb.getDeviceList().map(upstreamDeviceFromUsbDevice))).flat(),
    stop() {
      usb.off('attach', announceAttached);
      usb.off('detach', announceDetached);
      log.debug('usb detection monitoring stopped');
    },
  };
}

function switchToUsbDk(usb: UsbEnumerator): void {
  log.info('Initializing USBDk backend on windows');
  try {
    // biome-ignore lint/correctness/useHookAtTopLevel: a hook by its name only
    usb.useUsbDkBackend();
    log.info('USBDk backend initialized');
  } catch (error) {
    log.error(`Could not initialize USBDk backend: ${error}`);
  }
}

const readings = new WeakMap<EnumeratedDevice, Promise<UsbDevice[]>>();

/** A device can be open only once, while several windows may ask for it at the same time. */
function upstreamDeviceFromUsbDevice(device: EnumeratedDevice): Promise<UsbDevice[]> {
  const reading = readings.get(device) ?? readDevice(device).finally(() => readings.delete(device));
  readings.set(device, reading);
  return reading;
}

/** The device with the names that the system has for it, or without any if they can't be had. */
async function readDevice(device: EnumeratedDevice): Promise<UsbDevice[]> {
  try {
    return isWindows()
      ? await upstreamDeviceFromUsbDeviceWinAPI(device)
      : [await upstreamDeviceFromUsbDeviceLibUSB(device)];
  } catch (error) {
    log.error(`Failed to get device information for ${idsOf(device)}: ${error}: friendly names unavailable`);
    return [descriptorToDevice(device)];
  }
}

async function upstreamDeviceFromUsbDeviceLibUSB(device: EnumeratedDevice): Promise<UsbDevice> {
  try {
    device.open(false);
  } catch (error) {
    log.error(`Failed to open ${idsOf(device)}: ${error}`);
    throw error;
  }
  const { iManufacturer, iSerialNumber, iProduct } = device.deviceDescriptor;
  try {
    const [manufacturerName, serialNumber, productName] = await Promise.all([
      readString(device, iManufacturer, 'manufacturer'),
      readString(device, iSerialNumber, 'serial'),
      readString(device, iProduct, 'product name'),
    ]);
    return descriptorToDevice(device, { manufacturerName, serialNumber, productName });
  } finally {
    close(device);
  }
}

async function readString(
  device: EnumeratedDevice,
  index: number,
  what: string,
): Promise<string | undefined> {
  const outcome = await new Promise<{ error?: Error; text?: string }>(resolve => {
    // The library calls back in a place where an exception ends the process, so that nothing else happens there.
    device.getStringDescriptor(index, (error, text) => setImmediate(resolve, { error, text }));
  });
  if (!outcome.error && outcome.text) return outcome.text;
  log.error(`Failed to get ${what} for ${idsOf(device)}: ${outcome.error ?? 'no value'}`);
  return undefined;
}

function close(device: EnumeratedDevice): void {
  const ids = idsOf(device, ', ');
  try {
    device.close();
    log.info(`closed ${ids} ok`);
  } catch (error) {
    log.info(`failed to close ${ids}: ${error}`);
  }
}
