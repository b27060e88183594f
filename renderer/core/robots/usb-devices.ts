/*
 * Picks the supported USB-to-Ethernet adapter out of the devices in the store, judges its Windows
 * driver, and prepares data for usage events and for a device list. The selectors build on one
 * another: the first matching adapter feeds both the driver status and the event properties, and
 * they are computed anew only when their input changes.
 */
import { createSelector } from '@reduxjs/toolkit';
import {
  type DriverStatus,
  NOT_APPLICABLE,
  OUTDATED,
  UNKNOWN,
  UP_TO_DATE,
  type UsbDevice,
} from '#contract/system-info.ts';
import type { State } from '../store/state.ts';

/** The maker of the chip in the supported USB-to-Ethernet adapters. */
export const U2E_ADAPTER_VENDOR_ID = 0x0bda;
/** In hexadecimal. */
const U2E_ADAPTER_PRODUCT_ID = /^8[01]5\d$/;
/**
 * Major and minor; later parts of a version aren't compared.
 */
export const U2E_MIN_WINDOWS_DRIVER_VERSION = [10, 38] as const;

export function getUsbDevices(state: State): UsbDevice[] {
  return state.systemInfo.usbDevices;
}

/**
 * The product id is matched as hexadecimal text: 0x8156 becomes "8156" and fits, 0x8253 doesn't,
 * as its second digit must be 0 or 1.
 */
export function isU2EAdapter({ vendorId, productId }: Partial<UsbDevice>): boolean {
  return (
    vendorId === U2E_ADAPTER_VENDOR_ID &&
    productId != null &&
    U2E_ADAPTER_PRODUCT_ID.test(productId.toString(16))
  );
}

export function getU2EDriverStatus(device: UsbDevice): DriverStatus {
  const { windowsDriverVersion } = device;
  // Undefined means that there is no driver version to judge, while null means that it couldn't be
  // told.
  if (!isU2EAdapter(device) || windowsDriverVersion === undefined) return NOT_APPLICABLE;
  if (windowsDriverVersion === null) return UNKNOWN;
  const [major = 0, minor = 0, ...others] = windowsDriverVersion.split('.').map(Number);
  // A part that isn't a number becomes NaN, so "10.x" ends here instead of being compared.
  if (![major, minor, ...others].every(Number.isFinite)) return UNKNOWN;
  const [minimumMajor, minimumMinor] = U2E_MIN_WINDOWS_DRIVER_VERSION;
  // The minor counts only when the majors are equal: 11.0 passes although 0 is below 38.
  const isUpToDate = major > minimumMajor || (major === minimumMajor && minor >= minimumMinor);
  return isUpToDate ? UP_TO_DATE : OUTDATED;
}

/** The adapter through which the older robot is reached over USB. */
export const getU2EAdapterDevice = createSelector(
  getUsbDevices,
  (devices): UsbDevice | null => devices.find(isU2EAdapter) ?? null,
);

export const getU2EWindowsDriverStatus = createSelector(
  getU2EAdapterDevice,
  (device): DriverStatus => (device === null ? NOT_APPLICABLE : getU2EDriverStatus(device)),
);

export const getU2EDeviceAnalyticsProps = createSelector(
  getU2EAdapterDevice,
  (device): Record<string, unknown> | null => {
    if (device === null) return null;
    // A driver version of null becomes undefined here, so that the filter below drops it like the
    // other missing values.
    const optional = {
      'U2E Serial Number': device.serialNumber,
      'U2E Manufacturer': device.manufacturerName,
      'U2E Device Name': device.productName,
      'U2E Windows Driver Version': device.windowsDriverVersion || undefined,
    };
    return {
      'U2E Vendor ID': device.vendorId,
      'U2E Product ID': device.productId,
      ...Object.fromEntries(Object.entries(optional).filter(([, value]) => value !== undefined)),
    };
  },
);

export interface UsbDeviceListEntry {
  id: string;
  device: string;
  location: string;
}

/**
 * Devices with this location sort last; the others keep their order, and the list in the store
 * isn't changed.
 */
const BUILT_IN = 'INTERNAL';

/** Devices that the user plugged in come before those built into the robot. */
export const getUsbDeviceList = createSelector(getUsbDevices, (devices): UsbDeviceListEntry[] =>
  devices
    .toSorted((a, b) => Number(a.location === BUILT_IN) - Number(b.location === BUILT_IN))
    .map(device => ({
      id: device.identifier,
      device: getDisplayName(device),
      location: device.location ?? '',
    })),
);

function getDisplayName({ identifier, manufacturerName, productName }: UsbDevice): string {
  const manufacturer = manufacturerName?.trim();
  const product = productName?.trim();
  // "Acme" and "Hub" give "Acme Hub", but "ACME Hub" stays as it is, since case is ignored.
  const isMakerMissing =
    manufacturer && product && !product.toLowerCase().includes(manufacturer.toLowerCase());
  return isMakerMissing ? `${manufacturer} ${product}` : (product ?? manufacturer ?? identifier);
}
