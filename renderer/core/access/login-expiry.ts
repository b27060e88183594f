import { hasChanged, type Pipeline } from '../pipelines/pipeline.ts';
import { getEarliestLoginExpiry, timeOutLogin } from './robot-auth-slice.ts';

/** The longest delay that timers take: about 25 days. */
const MAX_DELAY = 2_147_483_647;

/** Ends each login when its time is up, also when its robot is away. */
export const loginExpiryListener: Pipeline = dispatch => {
  let timer: ReturnType<typeof setTimeout> | undefined;

  function waitFor(login: NonNullable<ReturnType<typeof getEarliestLoginExpiry>>): void {
    const delay = Math.max(login.expiresAt - Date.now(), 0);
    timer =
      delay > MAX_DELAY
        ? setTimeout(() => waitFor(login), MAX_DELAY)
        : setTimeout(() => dispatch(timeOutLogin({ robotName: login.robotName })), delay);
  }

  return step => {
    if (!hasChanged(step, getEarliestLoginExpiry)) return;
    clearTimeout(timer);
    const login = getEarliestLoginExpiry(step.state);
    if (login !== null) waitFor(login);
  };
};
