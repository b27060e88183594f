/*
 * Lists the computer's serial ports and makes one for a given path, still closed: with autoOpen
 * off, nothing flows until the caller opens it.
 */
import { SerialPort } from 'serialport';
import type { SerialLine } from './socket-emulator.ts';

const BAUD_RATE = 1_152_000;

export interface PortInfo {
  path: string;
  /** Hexadecimal, in whatever letter case the system reports. */
  vendorId?: string;
  productId?: string;
}

export function fetchSerialPortList(): Promise<PortInfo[]> {
  return SerialPort.list();
}

export function createSerialPort(path: string): SerialLine {
  return new SerialPort({ path, baudRate: BAUD_RATE, autoOpen: false });
}
