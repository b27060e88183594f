/*
 * Gives the page two global objects for talking to the main process, and joins actions that arrive
 * in parts, so that listeners for whole actions hear them as usual.
 */
import { ipcRenderer, webUtils } from 'electron';
import type { Action } from '#contract/action.ts';
import { type AppShellRemote, MESSAGES } from '#contract/channels.ts';
import { createPartJoiner } from './join-parts.ts';

type Messages = typeof ipcRenderer;

/** The page's only way into the main process. */
const APP_SHELL_REMOTE = {
  ipc: ipcRenderer,
  getFilePathFrom: async (file: File) => webUtils.getPathForFile(file),
};

/** A narrower form of the same for pages that need no more. */
const shellBridge = {
  ipc: {
    send: (...message: Parameters<Messages['send']>) => ipcRenderer.send(...message),
    on: (...[channel, listener]: Parameters<Messages['on']>) => {
      // The listener itself is registered, not a wrapper, so removeListener finds it too.
      ipcRenderer.on(channel, listener);
      return () => ipcRenderer.removeListener(channel, listener);
    },
    removeListener: (...listener: Parameters<Messages['removeListener']>) =>
      ipcRenderer.removeListener(...listener),
    invoke: (...request: Parameters<Messages['invoke']>) => ipcRenderer.invoke(...request),
    once: (...listener: Parameters<Messages['once']>) => ipcRenderer.once(...listener),
  },
  secondaryWindow: {
    closeSelf: () => ipcRenderer.send(MESSAGES.closeSelf),
  },
};

const joinParts = createPartJoiner();
ipcRenderer.on(MESSAGES.dispatchPart, (event, part: Action) => {
  const action = joinParts(part);
  // Emitting runs the listeners in this process and sends nothing; until joinParts returns an
  // action, they hear nothing.
  if (action) ipcRenderer.emit(MESSAGES.dispatch, event, action);
});

// The page sees these only where it shares its global object with the preload script, so without
// context isolation.
Object.assign(globalThis, { APP_SHELL_REMOTE: APP_SHELL_REMOTE as unknown as AppShellRemote, shellBridge });
