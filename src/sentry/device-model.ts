/*
 * Looks up the computer's maker and model with the reader that matches process.platform. A
 * platform without a reader, or a reader that fails, gives an empty record, so callers need not
 * handle a rejection.
 */
import { execFile } from 'node:child_process';
import { readFile } from 'node:fs/promises';
import { promisify } from 'node:util';

export interface DeviceModel {
  manufacturer?: string;
  model?: string;
}

/** Who made this computer and what it is called, as far as the operating system tells. */
export async function readDeviceModel(): Promise<DeviceModel> {
  try {
    // The await has to stand inside the try; a bare return of the promise would let its rejection
    // pass the catch.
    return (await readers[process.platform as keyof typeof readers]?.()) ?? {};
  } catch {
    return {};
  }
}

const run = promisify(execFile);

const readers = {
  async linux(): Promise<DeviceModel> {
    const [manufacturer, model] = await Promise.all(
      ['sys_vendor', 'product_name'].map(name => readFile(`/sys/class/dmi/id/${name}`, 'utf8')),
    );
    return { manufacturer: manufacturer?.trim(), model: model?.trim() };
  },
  async darwin(): Promise<DeviceModel> {
    const { stdout } = await run('sysctl', ['-n', 'hw.model']);
    return { manufacturer: 'Apple', model: stdout.trim() };
  },
  async win32(): Promise<DeviceModel> {
    const { stdout } = await run('reg', ['query', 'HKLM\\HARDWARE\\DESCRIPTION\\System\\BIOS']);
    // With the m flag $ matches at a line's end, so "SystemProductName  REG_SZ  Model 5" gives
    // "Model 5"; a missing entry gives undefined.
    const entry = (name: string) => stdout.match(new RegExp(`${name}\\s+REG_SZ\\s+(.*?)\\s*$`, 'm'))?.[1];
    return { manufacturer: entry('SystemManufacturer'), model: entry('SystemProductName') };
  },
};
