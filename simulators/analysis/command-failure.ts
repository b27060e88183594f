/** The robot refuses a command; the analysis ends with this error. */
export class CommandFailure extends Error {
  errorType: string;

  constructor(errorType: string, detail: string) {
    super(detail);
    this.errorType = errorType;
  }
}

export function fail(errorType: string, detail: string): never {
  throw new CommandFailure(errorType, detail);
}
