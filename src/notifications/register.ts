import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';

export function registerNotify(_dispatch: Dispatch, _window: BrowserWindow): ActionHandler {
  return () => undefined;
}

/** Settles within two seconds: the application quits after it, closed or not. */
export async function closeAllNotifyConnections(): Promise<void> {}
