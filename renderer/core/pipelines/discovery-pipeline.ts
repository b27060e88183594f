import { map, type Observable, switchMap, timer } from 'rxjs';
import type { Action } from '#contract/action.ts';
import { finishDiscovery } from '#contract/actions/discovery.ts';
import { ofType, type Step } from './pipeline.ts';

export const DISCOVERY_TIMEOUT_MS = 30_000;

/** Ends each search for robots after its time; a newer search replaces the older one's end. */
export function discoveryEpic(steps: Observable<Step>): Observable<Action> {
  return steps.pipe(
    ofType('discovery:START', 'shell:UI_INITIALIZED'),
    switchMap(({ action }) => timer(action.payload?.timeout ?? DISCOVERY_TIMEOUT_MS)),
    map(finishDiscovery),
  );
}
