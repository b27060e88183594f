import { app, type WebContents } from 'electron';
import type { Logger } from '#contract/logger.ts';

/** In development mode F12 opens and closes the developer tools of a window. */
export function addDeveloperKeys(): void {
  app.on('web-contents-created', (_event, contents: WebContents) => {
    contents.on('before-input-event', (event, { type, key }) => {
      if (type !== 'keyDown' || key !== 'F12') return;
      event.preventDefault();
      contents.toggleDevTools();
    });
  });
}

/** Adds an inspector of the component tree and one of the state store to the developer tools. */
export async function installDevtools(log: Logger, forceReinstall: boolean): Promise<void> {
  log.debug('Installing devtools with v4 API');
  try {
    const { installExtension, REACT_DEVELOPER_TOOLS, REDUX_DEVTOOLS } = await import(
      'electron-devtools-installer'
    );
    await installExtension([REACT_DEVELOPER_TOOLS, REDUX_DEVTOOLS], {
      loadExtensionOptions: { allowFileAccess: true },
      forceDownload: forceReinstall,
    });
    log.debug('Devtools extensions installed');
  } catch (error) {
    log.warn('Failed to install devtools extensions', { forceReinstall, error });
  }
}
