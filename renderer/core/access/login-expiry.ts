import { defer, EMPTY, map, type Observable, switchMap, timer } from 'rxjs';
import { changeOf, type Pipeline } from '../pipelines/pipeline.ts';
import { getEarliestLoginExpiry, timeOutLogin } from './robot-auth-slice.ts';

/** The longest delay that timers take: about 25 days. */
const MAX_DELAY = 2_147_483_647;

/** Ends each login when its time is up, also when its robot is away. */
export const loginExpiryListener: Pipeline = steps =>
  steps.pipe(
    changeOf(getEarliestLoginExpiry),
    switchMap(({ value: login }) =>
      login === null
        ? EMPTY
        : waitUntil(login.expiresAt).pipe(map(() => timeOutLogin({ robotName: login.robotName }))),
    ),
  );

function waitUntil(time: number): Observable<unknown> {
  return defer(() => {
    const delay = time - Date.now();
    if (delay <= MAX_DELAY) return timer(Math.max(delay, 0));
    return timer(MAX_DELAY).pipe(switchMap(() => waitUntil(time)));
  });
}
