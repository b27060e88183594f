import type { RunError } from '#contract/robot-api/runs.ts';

/**
 * Codes come in thousands: 4000 is the general code of its group, 4001 a specific one. A specific code says more
 * than any other of its group, and between groups the lower one does.
 */
export function isMoreSpecificErrorCode(candidateCode: string, currentCode: string): boolean {
  const candidate = Number(candidateCode);
  const current = Number(currentCode);
  return Math.floor(candidate / 1000) === Math.floor(current / 1000)
    ? candidate % 1000 !== 0
    : candidate < current;
}

/** The error itself or the one it wraps, at any depth, that tells the user most. */
export function getHighestPriorityError(error: RunError): RunError {
  return (error.wrappedErrors ?? []).map(getHighestPriorityError).reduce(moreSpecific, error);
}

export function getHighestPriorityErrorOfList(errors: readonly RunError[]): RunError | null {
  return errors.length === 0 ? null : errors.map(getHighestPriorityError).reduce(moreSpecific);
}

function moreSpecific(current: RunError, candidate: RunError): RunError {
  return isMoreSpecificErrorCode(codeOf(candidate), codeOf(current)) ? candidate : current;
}

/** Without a code nothing compares, and the error found first stays. */
function codeOf({ errorCode = 'none' }: RunError): string {
  return errorCode;
}
