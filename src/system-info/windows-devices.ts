import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import type { UsbDevice } from '#contract/system-info.ts';
import { createLogger } from '../log/logger.ts';
import { type DeviceDescription, decToHex, descriptorToDevice } from './usb-device.ts';

const log = createLogger('usb-devices');

/** One device as the system describes it, with the properties that are read here. */
interface PnpEntity {
  Present: boolean;
  Manufacturer: string;
  Name: string;
  DeviceID: string;
}

export function isWindows(): boolean {
  return process.platform === 'win32';
}

/**
 * Windows knows the names of its devices but not their places on the bus, so that each present device with the same
 * ids is told of.
 */
export async function upstreamDeviceFromUsbDeviceWinAPI(device: DeviceDescription): Promise<UsbDevice[]> {
  const { idVendor, idProduct } = device.deviceDescriptor;
  const filter = `DeviceId like ''%\\\\VID_${decToHex(idVendor)}&PID_${decToHex(idProduct)}%''`;
  const output = await runPowerShell(
    `Get-WmiObject Win32_PnpEntity -Filter '${filter}' | Select-Object -Property * | ConvertTo-JSON -Compress`,
  );
  return parseEntities(output)
    .filter(({ Present }) => Present === true)
    .map(({ Manufacturer, Name, DeviceID }) =>
      descriptorToDevice(device, {
        manufacturerName: Manufacturer ?? undefined,
        serialNumber: DeviceID.split('\\').length > 2 ? DeviceID.split('\\').at(-1) : undefined,
        productName: Name ?? undefined,
        systemIdentifier: DeviceID,
      }),
    );
}

/** A single device comes without a list around it. */
function parseEntities(output: string): PnpEntity[] {
  try {
    return [JSON.parse(output)].flat();
  } catch (error) {
    log.error(`Failed to parse posh json output: ${output}`);
    throw error;
  }
}

export async function getWindowsDriverVersion(device: UsbDevice): Promise<string | null> {
  if (!isWindows()) throw new Error(`getWindowsDriverVersion cannot be called on ${process.platform}`);
  const instanceId = deviceIdFromDetails(device);
  if (instanceId === undefined) return null;
  try {
    // The id holds what the device says of itself, so it reaches the shell as a value and not as a part of the command.
    return await runPowerShell(
      '(Get-PnpDeviceProperty -InstanceId $env:DEVICE_INSTANCE_ID -KeyName DEVPKEY_Device_DriverVersion).Data',
      { DEVICE_INSTANCE_ID: instanceId },
    );
  } catch (error) {
    log.warn('unable to read Windows USB driver version', { device, error });
    return null;
  }
}

/** By what name Windows knows the device. */
export function deviceIdFromDetails(device: UsbDevice): string | undefined {
  const { systemIdentifier, vendorId, productId, serialNumber } = device;
  if (systemIdentifier !== undefined || serialNumber === undefined) return systemIdentifier;
  return `USB\\VID_${decToHex(vendorId)}&PID_${decToHex(productId)}\\${serialNumber}`;
}

async function runPowerShell(command: string, environment: Record<string, string> = {}): Promise<string> {
  const { stdout, stderr } = await promisify(execFile)(
    'PowerShell.exe',
    ['-NoProfile', '-NonInteractive', '-Command', command],
    { windowsHide: true, env: { ...process.env, ...environment } },
  );
  if (stderr) throw new Error(`Command failed: ${stderr}`);
  return stdout.trim();
}
