import { inspect } from 'node:util';
import type { LogLevel } from '#contract/logger.ts';

/** Robots and brokers may send anything, and a single text must not push all others out of the files. */
const MAX_TEXT_LENGTH = 10_000;

export interface WrittenRecord {
  level: LogLevel;
  message: string;
  label: string;
  timestamp: string;
  meta: Record<string, unknown>;
}

/** One line of a log file. */
export function toFileLine(record: WrittenRecord): string {
  return toJson(record);
}

/** The record as people read it on the console; metadata may take further lines. */
export function toConsoleText({ level, message, label, timestamp, meta }: WrittenRecord): string {
  const line = `${localTimeOfDay(new Date(timestamp))} [${label}] ${level}: ${message}`;
  return Object.keys(meta).length === 0 ? line : `${line} ${inspect(JSON.parse(toJson(meta)), { depth: 6 })}`;
}

/**
 * JSON of anything that a caller passes along. Errors keep only what describes them: those of an HTTP client
 * carry whole requests, logins included.
 */
function toJson(value: unknown): string {
  const enclosing: Array<{ original: unknown; written: unknown }> = [];
  return JSON.stringify(value, function (this: Record<string, unknown>, key, value) {
    const original = this[key];
    const written = original instanceof Error ? describeError(original) : value;
    if (typeof written === 'bigint') return String(written);
    if (typeof written === 'string' && written.length > MAX_TEXT_LENGTH) {
      return `${written.slice(0, MAX_TEXT_LENGTH)}… (${written.length} characters)`;
    }
    if (typeof written !== 'object' || written === null) return written;
    while (enclosing.length > 0 && enclosing.at(-1)!.written !== this) enclosing.pop();
    if (enclosing.some(outer => outer.original === original)) return '[Circular]';
    enclosing.push({ original, written });
    return written;
  });
}

function describeError(error: Error): Record<string, unknown> {
  const { name, message, stack, cause } = error;
  return { name, message, code: (error as NodeJS.ErrnoException).code, stack, cause };
}

function localTimeOfDay(date: Date): string {
  const pad = (part: number, length: number): string => String(part).padStart(length, '0');
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(part => pad(part, 2)).join(':');
  return `${time}.${pad(date.getMilliseconds(), 3)}`;
}
