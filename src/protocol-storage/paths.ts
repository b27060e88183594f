import { basename, join } from 'node:path';
import { app } from 'electron';

/*
 * Each protocol has a directory of its own, named by its key, with its source files in "src" and every analysis ever
 * made of it in "analysis". Earlier versions kept the same in other places.
 */
export const NOT_QM2_PROTOCOLS_DIRECTORY_NAME = 'protocols-9.1-plus';
export const PROTOCOLS_DIRECTORY_NAME = 'protocols';
export const PROTOCOL_SRC_DIRECTORY_NAME = 'src';
export const PROTOCOL_ANALYSIS_DIRECTORY_NAME = 'analysis';

const userData = app.getPath('userData');
export const NOT_QM2_PROTOCOLS_DIRECTORY_PATH = join(userData, NOT_QM2_PROTOCOLS_DIRECTORY_NAME);
export const PROTOCOLS_DIRECTORY_PATH = join(userData, PROTOCOLS_DIRECTORY_NAME);
export const PRE_V7_PARITY_DIRECTORY_PATH = join(userData, 'protocols_v7.0-supported');

/** Keys come from the window, and a directory is removed by its key: it must not lead anywhere else. */
export function getProtocolPath(protocolsDirPath: string, protocolKey: string): string {
  if (['', '.', '..'].includes(protocolKey) || basename(protocolKey) !== protocolKey) {
    throw new Error(`No protocol can have the key "${protocolKey}"`);
  }
  return join(protocolsDirPath, protocolKey);
}
