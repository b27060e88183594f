/** Most severe first. */
export const LOG_LEVELS = ['error', 'warn', 'info', 'http', 'verbose', 'debug', 'silly'] as const;
export type LogLevel = (typeof LOG_LEVELS)[number];

export type Log = (message: string, meta?: Record<string, unknown>) => void;

export interface LogRecord {
  level: LogLevel;
  message: string;
  [field: string]: unknown;
}

export type Logger = Record<LogLevel, Log> & {
  /** Writes a whole record, as the windows send them. */
  log: (record: LogRecord) => void;
};
