import type { Action, Dispatch } from '#contract/action.ts';
import { MESSAGES } from '#contract/channels.ts';
import './remote.ts';

// The main process may speak before the page has its store; what it says waits here.
const earlyActions: Action[] = [];
let deliver: Dispatch = action => earlyActions.push(action);

globalThis.APP_SHELL_REMOTE?.ipc.on(MESSAGES.dispatch, (_event: unknown, action: Action) => deliver(action));

export function sendToMainProcess(action: Action): void {
  globalThis.APP_SHELL_REMOTE?.ipc.send(MESSAGES.dispatch, action);
}

/** Hands every action that the main process has sent and will send to the one receiver. */
export function receiveFromMainProcess(receive: Dispatch): void {
  deliver = receive;
  for (const action of earlyActions.splice(0)) receive(action);
}
