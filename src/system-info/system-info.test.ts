/*
 * Tests the whole path from the USB library or PowerShell to the actions that windows receive. The
 * first test replaces the library with an event emitter and a device list, and follows two windows
 * from their start until the app quits. The second pretends to run on Windows and puts a shell
 * script in PowerShell's place, whose answers it changes from step to step.
 */
import { chmodSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { app } from 'electron';
import { afterEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import { uiInitialized } from '#contract/actions/shell.ts';
import type { UsbDevice } from '#contract/system-info.ts';
import { addDriverVersion, registerSystemInfo, unregisterSystemInfo } from './register.ts';
import type { EnumeratedDevice } from './usb-devices.ts';
import { upstreamDeviceFromUsbDeviceWinAPI } from './windows-devices.ts';

/**
 * vi.mock is moved above the imports, so the list its factory uses has to be hoisted as well.
 */
const devices = vi.hoisted((): unknown[] => []);
vi.mock('usb', async () => {
  const { EventEmitter } = await import('node:events');
  return { usb: Object.assign(new EventEmitter(), { getDeviceList: () => devices }) };
});

/**
 * Descriptors refer to their strings by index: 1 is the manufacturer here and 2 the product.
 */
const STRINGS = ['', 'Realtek', 'USB Adapter'];

/** Can be open only once, as in the library. */
function createDevice(deviceAddress: number, options: Partial<EnumeratedDevice> = {}): EnumeratedDevice {
  let isOpen = false;
  return {
    busNumber: 3,
    deviceAddress,
    deviceDescriptor: {
      idVendor: 0x0bda,
      idProduct: 0x8153,
      iManufacturer: 1,
      iProduct: 2,
      iSerialNumber: 0,
    },
    open: () => {
      if (isOpen) throw new Error('LIBUSB_ERROR_BUSY');
      isOpen = true;
    },
    // Answering in a later turn keeps the device open for a while, so that a second reading at the
    // same time would run into the busy error.
    getStringDescriptor: (index, callback) => setImmediate(callback, undefined, STRINGS[index]),
    close: () => {
      isOpen = false;
    },
    ...options,
  };
}

const { platform } = process;
// isWindows reads process.platform at each call, so a test can change it, and it must be put back
// for the next one.
afterEach(() => Object.defineProperty(process, 'platform', { value: platform }));

test('windows hear which devices are there, and of each that comes or goes', async () => {
  const refuse = () => {
    throw new Error('LIBUSB_ERROR_ACCESS');
  };
  // The second device can't be opened, so it is expected with its ids alone.
  devices.push(createDevice(10), createDevice(11, { open: refuse }));
  const [main, other]: [Action[], Action[]] = [[], []];
  const dispatchToOther = (action: Action) => void other.push(action);
  // Both windows ask at once for a device that can be open only once; they both get its names
  // because they share one reading.
  await Promise.all([
    registerSystemInfo(action => void main.push(action))(uiInitialized()),
    registerSystemInfo(dispatchToOther)(uiInitialized()),
  ]);

  const ids = { vendorId: 0x0bda, productId: 0x8153, identifier: expect.stringMatching(/^[0-9a-f]{32}$/) };
  const named = { ...ids, manufacturerName: 'Realtek', productName: 'USB Adapter' };
  expect(main).toEqual([
    {
      type: 'systemInfo:INITIALIZED',
      payload: { usbDevices: [named, ids], networkInterfaces: expect.any(Array) },
      meta: { shell: true },
    },
  ]);
  expect(other).toEqual(main);

  const { usb } = (await import('usb')) as unknown as { usb: NodeJS.EventEmitter };
  usb.emit('attach', createDevice(12));
  // The names of an attached device are read asynchronously, whereas a detached one is announced
  // at once, so no wait follows the detach below.
  await vi.waitFor(() => expect(main).toHaveLength(2));
  unregisterSystemInfo(dispatchToOther);
  // A device that refuses to open shows that a removal is announced without opening it.
  usb.emit('detach', createDevice(12, { open: refuse }));
  const [added, removed] = main
    .slice(1)
    .map(({ payload }) => (payload as { usbDevice: UsbDevice }).usbDevice);
  expect(added).toEqual(named);
  // Two separate objects get the same identifier because it is derived from the place alone: bus 3
  // and address 12 give 0003000C before hashing.
  expect(removed).toEqual({ ...ids, identifier: added?.identifier });
  // The start and the attach; the detach came after this window was unregistered.
  expect(other).toHaveLength(2);

  // Quitting takes the listeners off the library, so the next detach leaves the main window at
  // three actions.
  app.emit('will-quit');
  usb.emit('detach', createDevice(12));
  expect(main).toHaveLength(3);
});

test.skipIf(platform === 'win32')('names and drivers come from the system on Windows', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'powershell-'));
  const path = process.env.PATH;
  // The folder comes first in PATH, so that the script in it is found as PowerShell.exe.
  process.env.PATH = `${folder}:${path}`;
  Object.defineProperty(process, 'platform', { value: 'win32' });
  const answerWith = (script: string) => {
    writeFileSync(join(folder, 'PowerShell.exe'), `#!/bin/sh\n${script}\n`);
    chmodSync(join(folder, 'PowerShell.exe'), 0o755);
  };
  const id = 'USB\\VID_0BDA&PID_8153\\A17';
  const entity = { Present: true, Manufacturer: 'Realtek', Name: "Maker's adapter", DeviceID: id };
  const ask = () => upstreamDeviceFromUsbDeviceWinAPI(createDevice(10));

  // The quoted END keeps the shell from changing backslashes and quotes in the JSON.
  answerWith(`cat <<'END'\n${JSON.stringify(entity)}\nEND`);
  // A single device is printed without a list around it and still has to come back as a list of
  // one.
  const [adapter] = await ask();
  // The serial number is the last of the three parts between the backslashes of the id.
  expect(adapter).toMatchObject({
    serialNumber: 'A17',
    productName: "Maker's adapter",
    systemIdentifier: id,
  });
  // Of three entities the middle one is not present, so two remain.
  answerWith(`cat <<'END'\n${JSON.stringify([entity, { ...entity, Present: false }, entity])}\nEND`);
  expect(await ask()).toEqual([adapter, adapter]);
  // The script ends with status 0 here; output on stderr alone counts as a failure.
  answerWith('echo "no such class" >&2');
  await expect(ask()).rejects.toThrow('Command failed: no such class');

  // What a device says of itself must not become part of the command.
  const hostile = { ...adapter!, systemIdentifier: "'; touch owned; '" };
  // Fails if the id shows up among the arguments, and otherwise prints it from the environment.
  // The blank lines and spaces around the answer must be trimmed away.
  answerWith('case "$*" in *touch*) exit 1;; esac; echo; echo " 10.7.1 for $DEVICE_INSTANCE_ID "; echo');
  expect(await addDriverVersion(hostile)).toEqual({
    ...hostile,
    windowsDriverVersion: "10.7.1 for '; touch owned; '",
  });
  // A failed query gives null as the version instead of an error, and the device keeps its other
  // details.
  answerWith('exit 1');
  expect(await addDriverVersion(adapter!)).toEqual({ ...adapter, windowsDriverVersion: null });
  process.env.PATH = path;
  rmSync(folder, { recursive: true });
});
