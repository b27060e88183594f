/*
 * Makes the one logger that the notification modules share.
 */
import { createLogger } from '../log/logger.ts';

export const notifyLog = createLogger('notify');
