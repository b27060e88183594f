import { filter, ignoreElements, map, merge, Observable, tap } from 'rxjs';
import type { Action } from '#contract/action.ts';
import { receiveFromMainProcess, sendToMainProcess } from '../bridge/dispatch.ts';
import { createLogger } from '../helpers/logger.ts';
import { getUpdateChannel } from '../selectors/config.ts';
import { checkShellUpdate } from '../store/shell-slice.ts';
import { changeOf, type Step } from './pipeline.ts';

const log = createLogger('shell');

/** Joins the store with the main process. */
export function shellPipeline(steps: Observable<Step>): Observable<Action> {
  return merge(
    // Also those that have just come from there: it is how its services reach each other.
    steps.pipe(
      filter(({ action }) => action.meta?.shell === true),
      tap(({ action }) => sendToMainProcess(action)),
      ignoreElements(),
    ),
    new Observable<Action>(subscriber => receiveFromMainProcess(action => subscriber.next(action))).pipe(
      tap(action => log.debug(`Received action from main via IPC: ${action.type}`)),
    ),
    steps.pipe(changeOf(getUpdateChannel), map(checkShellUpdate)),
  );
}
