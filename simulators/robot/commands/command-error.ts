/*
 * Gives a command's failure a type, a code and details, and turns anything thrown into the error
 * record that a failed command carries.
 */
import { randomUUID } from 'node:crypto';
import type { AnalysisError } from '#definitions/protocol/types.ts';

/** Why the robot could not do what a command says. */
export class CommandError extends Error {
  errorType: string;
  errorCode: string;
  /** The robot knows how to recover from it. */
  isDefined: boolean;
  errorInfo: Record<string, unknown>;

  /**
   * Callers name just the options they need: with errorCode alone, isDefined stays false and
   * errorInfo empty.
   */
  constructor(
    errorType: string,
    detail: string,
    { errorCode = '4000', isDefined = false, errorInfo = {} }: Partial<CommandError> = {},
  ) {
    super(detail);
    this.errorType = errorType;
    this.errorCode = errorCode;
    this.isDefined = isDefined;
    this.errorInfo = errorInfo;
  }
}

export function describeError(error: unknown, createdAt: string): AnalysisError {
  // What isn't a CommandError becomes an UnexpectedError with the same message and code '4000', so
  // both kinds yield the same fields.
  const { errorType, errorCode, isDefined, errorInfo, message } =
    error instanceof CommandError ? error : new CommandError('UnexpectedError', (error as Error).message);
  return {
    id: randomUUID(),
    createdAt,
    errorType,
    errorCode,
    isDefined,
    errorInfo,
    detail: message,
    wrappedErrors: [],
  };
}
