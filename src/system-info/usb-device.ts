import { createHmac } from 'node:crypto';
import type { UsbDevice } from '#contract/system-info.ts';

/** As much of an enumerated device as is read without opening it. */
export interface DeviceDescription {
  busNumber: number;
  deviceAddress: number;
  deviceDescriptor: { idVendor: number; idProduct: number };
}

export type DeviceDetails = Pick<
  UsbDevice,
  'manufacturerName' | 'serialNumber' | 'productName' | 'systemIdentifier'
>;

/** Details that are missing stay out of the record. */
export function descriptorToDevice(device: DeviceDescription, details: DeviceDetails = {}): UsbDevice {
  const { busNumber, deviceAddress, deviceDescriptor } = device;
  // Known of a device that is gone as well, and so the one thing to recognise it by.
  const place = decToHex(busNumber) + decToHex(deviceAddress);
  return {
    vendorId: deviceDescriptor.idVendor,
    productId: deviceDescriptor.idProduct,
    identifier: createHmac('md5', '').update(place).digest('hex'),
    ...Object.fromEntries(Object.entries(details).filter(([, value]) => value !== undefined)),
  };
}

export function decToHex(number: number): string {
  return number.toString(16).toUpperCase().padStart(4, '0');
}

/** How log lines name a device. */
export function idsOf({ deviceDescriptor }: DeviceDescription, separator = ' '): string {
  return `vid=${decToHex(deviceDescriptor.idVendor)}${separator}pid=${decToHex(deviceDescriptor.idProduct)}`;
}
