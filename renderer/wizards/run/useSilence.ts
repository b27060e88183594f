import { useState } from 'react';
import { hasNoAnswer } from '#core/api/request-error.ts';

/** What becomes of a step that the robot has not answered: it stays, and can be tried again. */
export interface Silence {
  /** Null while there is none. */
  error: unknown;
  /** Whether this is what the error is about. It is on show then. */
  isCauseOf: (error: unknown) => boolean;
  tryAgain: () => void;
}

/** Without a run there is no step to come back to. */
export function useSilence(hasRun: boolean): Silence {
  const [error, setError] = useState<unknown>(null);
  return {
    error,
    isCauseOf: cause => {
      const isSilence = hasRun && hasNoAnswer(cause);
      if (isSilence) setError(cause);
      return isSilence;
    },
    tryAgain: () => setError(null),
  };
}
