import { sendToMainProcess } from '../bridge/dispatch.ts';
import { getUpdateChannel } from '../selectors/config.ts';
import { checkShellUpdate } from '../store/shell-slice.ts';
import { hasChanged, type Pipeline } from './pipeline.ts';

/** Passes actions on to the main process, and asks it for the update of a newly chosen channel. */
export const shellEpic: Pipeline = dispatch => step => {
  // Also those that have just come from there: it is how its services reach each other.
  if (step.action.meta?.shell === true) sendToMainProcess(step.action);
  if (hasChanged(step, getUpdateChannel)) dispatch(checkShellUpdate());
};
