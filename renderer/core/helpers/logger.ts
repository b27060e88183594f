/** A log of one part of the window's code. Errors of robot requests hold logins: give their message, not them. */
export interface WindowLogger {
  debug: (message: string, ...details: unknown[]) => void;
  info: (message: string, ...details: unknown[]) => void;
  warn: (message: string, ...details: unknown[]) => void;
  error: (message: string, ...details: unknown[]) => void;
}

/** Writes to the page's console, each line beginning with the label in brackets. */
export function createLogger(label: string): WindowLogger {
  return {
    debug: (message, ...details) => console.debug(`[${label}] ${message}`, ...details),
    info: (message, ...details) => console.info(`[${label}] ${message}`, ...details),
    warn: (message, ...details) => console.warn(`[${label}] ${message}`, ...details),
    error: (message, ...details) => console.error(`[${label}] ${message}`, ...details),
  };
}
