import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { app } from 'electron';
import { LOG_LEVELS, type Log, type Logger, type LogLevel, type LogRecord } from '#contract/logger.ts';
import { getConfig } from '../config/store.ts';
import { toConsoleText, toFileLine, type WrittenRecord } from './render.ts';
import { createRollingFile } from './rolling-file.ts';

export const LOG_DIR = join(app.getPath('userData'), 'logs');
export const ERROR_LOG = join(LOG_DIR, 'error.log');
export const COMBINED_LOG = join(LOG_DIR, 'combined.log');

interface Output {
  threshold: LogLevel;
  write: (record: WrittenRecord) => void;
}

let sharedOutputs: Output[] | null = null;
let ownLogger: Logger | null = null;

/** A logger whose records carry the label. All of them write into the same two files and the console. */
export function createLogger(label: string): Logger {
  ownLogger ??= setUp();
  ownLogger.debug(`Creating logger for ${label}`);
  return labelledLogger(label);
}

/** The first logger of the process opens the outputs. */
function setUp(): Logger {
  const { level } = getConfig('log');
  let directoryError: unknown;
  try {
    mkdirSync(LOG_DIR, { recursive: true });
  } catch (error) {
    directoryError = error;
  }

  // A terminal that was closed reports each line as an error of its own, which would be logged in turn, without end.
  for (const stream of [process.stdout, process.stderr]) stream.on('error', () => undefined);

  const writeError = createRollingFile(ERROR_LOG);
  const writeCombined = createRollingFile(COMBINED_LOG);
  const outputs: Output[] = [
    { threshold: 'error', write: record => writeError(toFileLine(record)) },
    { threshold: knownLevel(level.file, 'debug'), write: record => writeCombined(toFileLine(record)) },
    { threshold: knownLevel(level.console, 'info'), write: record => console.log(toConsoleText(record)) },
  ];
  sharedOutputs = outputs;

  const log = labelledLogger('log');
  if (directoryError) log.error('Could not create log directory', { error: directoryError });
  for (const [index, destination] of [ERROR_LOG, COMBINED_LOG, 'console'].entries()) {
    log.info(`Level "${outputs[index]!.threshold}" and higher logging to ${destination}`);
  }
  return log;
}

function labelledLogger(label: string): Logger {
  const write = (record: LogRecord): void => {
    const { level, message, label: _label, timestamp: _timestamp, ...meta } = record;
    if (!LOG_LEVELS.includes(level)) return;
    emit({ level, message, label, timestamp: new Date().toISOString(), meta });
  };
  const logAt = (level: LogLevel): Log => {
    return (message, meta) => write({ ...meta, level, message });
  };
  const operations = Object.fromEntries(LOG_LEVELS.map(level => [level, logAt(level)]));
  return { ...(operations as Record<LogLevel, Log>), log: write };
}

function emit(record: WrittenRecord): void {
  for (const output of sharedOutputs ?? []) {
    if (LOG_LEVELS.indexOf(record.level) > LOG_LEVELS.indexOf(output.threshold)) continue;
    try {
      output.write(record);
    } catch {
      // A full disk or a closed console must not fail the caller, and there is nowhere left to tell it.
    }
  }
}

function knownLevel(level: LogLevel, fallback: LogLevel): LogLevel {
  return LOG_LEVELS.includes(level) ? level : fallback;
}
