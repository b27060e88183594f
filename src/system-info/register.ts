import type { Dispatch } from '#contract/action.ts';
import type { ActionHandler } from '#contract/actions/all.ts';

export function registerSystemInfo(_dispatch: Dispatch): ActionHandler {
  return () => undefined;
}
