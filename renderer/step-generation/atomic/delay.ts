/*
 * Makes either a timed wait or a pause that lasts until someone resumes the run, as a command and
 * as the matching Python call.
 */
import type { CommandCreator } from '../core/creators.ts';
import { PYTHON_PROTOCOL_CONTEXT } from '../python/names.ts';
import { pythonString } from '../python/values.ts';
import { oneCommand } from './command.ts';

/** Waits for some seconds or, without any, until the run is resumed. */
export const delay: CommandCreator<{ seconds?: number; message?: string }> = args => {
  const { seconds, message } = args;
  // Zero seconds is still a timed wait; only a missing value pauses. An empty message adds nothing
  // to the Python text.
  if (seconds !== undefined) {
    const note = message ? `, msg=${pythonString(message)}` : '';
    return oneCommand(
      'waitForDuration',
      { seconds, message },
      `${PYTHON_PROTOCOL_CONTEXT}.delay(seconds=${seconds}${note})`,
    );
  }
  return oneCommand(
    'waitForResume',
    { message },
    `${PYTHON_PROTOCOL_CONTEXT}.pause(${message ? pythonString(message) : ''})`,
  );
};
