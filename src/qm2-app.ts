import { app, shell } from 'electron';
import type { ActionHandler } from '#contract/actions/all.ts';
import { createLogger } from './log/logger.ts';
import { QM2_APP_DOWNLOAD_PAGE } from './web-addresses.ts';

export const QM2_APP_PROTOCOL_NAME = 'com-quillmark-qm2-app';

/** An application that runs unpackaged registers itself under the name of the desktop runtime. */
const RUNTIME_NAME = 'Electron';

const log = createLogger('qm2-app');

/** Opens the maker's other application, the one for the older robot. */
export function registerQM2AppOpen(): ActionHandler {
  return action => {
    if (action.type === 'shell:QM2_APP_OPEN') void openQM2AppExternal(action.payload);
  };
}

/** Without that application on this computer its download page opens instead. */
export async function openQM2AppExternal(payload?: { filePath?: string | null }): Promise<void> {
  const filePath = payload?.filePath;
  const query = filePath == null ? '' : `?${new URLSearchParams({ filePath })}`;
  const address = `${QM2_APP_PROTOCOL_NAME}://open${query}`;
  const applicationName = app.getApplicationNameForProtocol(address);
  if (applicationName === '' || applicationName === RUNTIME_NAME) {
    await open(QM2_APP_DOWNLOAD_PAGE, 'Failed to open VA-2 App download page');
  } else {
    await open(address, 'Failed to open VA-2 App external URL');
  }
}

async function open(address: string, failureMessage: string): Promise<void> {
  try {
    await shell.openExternal(address);
  } catch (error) {
    log.error(failureMessage, { error: error instanceof Error ? error.message : String(error) });
  }
}
