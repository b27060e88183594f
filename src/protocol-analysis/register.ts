import type { BrowserWindow } from 'electron';
import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';

export function registerProtocolAnalysis(_dispatch: Dispatch, _mainWindow: BrowserWindow): ActionHandler {
  return () => undefined;
}
