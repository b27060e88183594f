import { filter, ignoreElements, map, merge, type Observable, tap } from 'rxjs';
import type { Action } from '#contract/action.ts';
import { sendToMainProcess } from '../bridge/dispatch.ts';
import { getUpdateChannel } from '../selectors/config.ts';
import { checkShellUpdate } from '../store/shell-slice.ts';
import { changeOf, type Step } from './pipeline.ts';

/** Passes actions on to the main process, and asks it for the update of a newly chosen channel. */
export function shellEpic(steps: Observable<Step>): Observable<Action> {
  return merge(
    // Also those that have just come from there: it is how its services reach each other.
    steps.pipe(
      filter(({ action }) => action.meta?.shell === true),
      tap(({ action }) => sendToMainProcess(action)),
      ignoreElements(),
    ),
    steps.pipe(changeOf(getUpdateChannel), map(checkShellUpdate)),
  );
}
