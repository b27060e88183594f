import { getErrorMessage, getErrorStatus, hasNoAnswer } from '../api/request-error.ts';
import { createLogger } from '../helpers/logger.ts';

const log = createLogger('maintenance run');

const RETRY_MS = 5000;
/** Five minutes' worth. */
const ATTEMPTS = 60;

/**
 * For when nobody waits for it any more. A maintenance run that stays behind keeps the robot from all others, so it ends
 * once the robot can be reached again, and has ended what it is doing.
 */
export async function endOnceReachable(end: () => Promise<unknown>): Promise<void> {
  for (let attempt = 1; ; attempt++) {
    try {
      await end();
      return;
    } catch (error) {
      if (getErrorStatus(error) === 404) return;
      const mayPass = hasNoAnswer(error) || getErrorStatus(error) === 409;
      if (!mayPass || attempt === ATTEMPTS) {
        log.warn(`The maintenance run was not ended: ${getErrorMessage(error)}`);
        return;
      }
      await new Promise(resolve => setTimeout(resolve, RETRY_MS));
    }
  }
}
