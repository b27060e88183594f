/*
 * Joins a window to the notifications and ends all connections when asked. The window is made a
 * receiver first; the handler then passes on requests to follow a topic, whose outcome arrives as
 * a message to the windows.
 */
import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';
import { connectionStore } from './connection-store.ts';
import { closeConnectionsForcefullyFor } from './connections.ts';
import { notifyLog } from './notify-log.ts';
import { subscribe } from './subscriptions.ts';

const CLOSE_TIME_LIMIT_MS = 2000;

export function registerNotify(_dispatch: Dispatch, window: BrowserWindow): ActionHandler {
  connectionStore.addReceiverWindow(window);
  return action => {
    if (action.type === 'shell:NOTIFY_SUBSCRIBE') {
      return subscribe(action.payload.hostname, action.payload.topic);
    }
  };
}

/** Settles within two seconds: the application quits after it, closed or not. */
export async function closeAllNotifyConnections(): Promise<void> {
  notifyLog.debug('Stopping notify service connections');
  let timer: NodeJS.Timeout | undefined;
  // Can only reject, so a caller learns of a closing that took too long as an error.
  const timeLimit = new Promise<never>((_resolve, reject) => {
    const error = new Error('Failed to close all connections within the time limit.');
    timer = setTimeout(reject, CLOSE_TIME_LIMIT_MS, error);
  });
  // A connection still being made has no client yet and isn't waited for.
  const closing = closeConnectionsForcefullyFor(connectionStore.getAllBrokersInStore());
  // A timer left running would keep the process alive for the rest of its time.
  await Promise.race([closing, timeLimit]).finally(() => clearTimeout(timer));
}
