import { useState } from 'react';
import { hasNoAnswer, wasOutOfReach } from '#core/api/request-error.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';

/** What becomes of a step that the robot has not answered: it stays, and can be tried again. */
export interface Silence {
  /** Null while there is none. */
  error: unknown;
  /** Whether this is what the error is about. It is on show then. `wasSent`: the robot may have received a command. */
  isCauseOf: (error: unknown, wasSent?: boolean) => boolean;
  tryAgain: () => void;
}

/** Without a run there is no step to come back to. */
export function useSilence(hasRun: boolean): Silence {
  const [error, setError] = useState<unknown>(null);
  return {
    error,
    isCauseOf: (cause, wasSent = true) => {
      const isSilence = hasRun && hasNoAnswer(cause);
      if (isSilence) setError(wasOutOfReach(cause) ? cause : new UnansweredPressError(wasSent));
      return isSilence;
    },
    tryAgain: () => setError(null),
  };
}
