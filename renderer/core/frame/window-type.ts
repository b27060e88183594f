import { useSyncExternalStore } from 'react';
import { MESSAGES, type WindowType } from '#contract/channels.ts';
import { appShellRemote } from '../bridge/remote.ts';
import { createLogger } from '../helpers/logger.ts';

const WINDOW_TYPES: readonly unknown[] = ['desktop-main', 'odd-main', 'secondary'] satisfies WindowType[];

const log = createLogger('window');
const watchers = new Set<() => void>();
let windowType: WindowType | null = null;

function setWindowType(type: WindowType): void {
  windowType = type;
  for (const watcher of watchers) watcher();
}

// The main process tells it once, when the page has loaded, which may be before anything is drawn.
try {
  appShellRemote.ipc.on(MESSAGES.windowType, (_event: unknown, type: unknown) => {
    if (WINDOW_TYPES.includes(type)) setWindowType(type as WindowType);
    else log.error(`Received unhandled window type from shell ${type}`);
  });
} catch (error) {
  log.error(`Failed to setup window type listener: ${error}`);
  setWindowType('desktop-main');
}

function subscribe(watcher: () => void): () => void {
  watchers.add(watcher);
  return () => watchers.delete(watcher);
}

/** Which variant of the interface belongs into this window; null until the main process has told it. */
export function useWindowType(): WindowType | null {
  return useSyncExternalStore(subscribe, () => windowType);
}
