/** A USB device of this computer. */
export interface UsbDevice {
  vendorId: number;
  productId: number;
  /** Stable while the device stays plugged in. */
  identifier: string;
  serialNumber?: string;
  manufacturerName?: string;
  productName?: string;
  systemIdentifier?: string;
  /** Only for USB-to-Ethernet adapters on Windows; null when it couldn't be read. */
  windowsDriverVersion?: string | null;
  location?: string;
}

/** One address of one network interface of this computer. */
export interface NetworkInterface {
  name: string;
  address: string;
  netmask: string;
  family: 'IPv4' | 'IPv6';
  mac: string;
  internal: boolean;
  cidr: string | null;
  scopeid?: number;
}

export const NOT_APPLICABLE = 'NOT_APPLICABLE';
export const UNKNOWN = 'UNKNOWN';
export const UP_TO_DATE = 'UP_TO_DATE';
export const OUTDATED = 'OUTDATED';

/** State of the driver of the USB-to-Ethernet adapter through which the older robot is reached over USB. */
export type DriverStatus = typeof NOT_APPLICABLE | typeof UNKNOWN | typeof UP_TO_DATE | typeof OUTDATED;
