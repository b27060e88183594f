/** Where lookups report what they could not find. Each process points it at its own log. */
export interface DefinitionsLog {
  warn(message: string, ...details: unknown[]): void;
  error(message: string, ...details: unknown[]): void;
}

const silent: DefinitionsLog = { warn: () => {}, error: () => {} };

let sink = silent;

/** Hands all later reports to the given log; without one they are dropped. */
export function setDefinitionsLog(log: DefinitionsLog | null): void {
  sink = log ?? silent;
}

export function warn(message: string, ...details: unknown[]): void {
  sink.warn(message, ...details);
}

export function logError(message: string, ...details: unknown[]): void {
  sink.error(message, ...details);
}
