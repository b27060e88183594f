import { shell } from 'electron';
import { createLogger } from '../log/logger.ts';

const log = createLogger('ui');

/** What a browser or a mail program opens. Anything else could start a program on this computer. */
const OPENED_SCHEMES = ['http:', 'https:', 'mailto:'];

/** Hands an address that a page wants to open to the operating system. Links may come from outside. */
export function openExternalAddress(address: string): void {
  const scheme = URL.canParse(address) ? new URL(address).protocol : '';
  if (!OPENED_SCHEMES.includes(scheme)) {
    log.warn('Refused to open an address', { address });
    return;
  }
  shell
    .openExternal(address)
    .catch((error: Error) => log.warn('Could not open an address', { address, error }));
}
