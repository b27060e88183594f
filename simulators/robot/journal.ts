/** The robot's own notes, which clients download as log files. */
export interface Journal {
  write(log: LogName, text: string): void;
  read(log: string): string | undefined;
}

export const LOG_NAMES = ['api', 'serial', 'server'] as const;
export type LogName = (typeof LOG_NAMES)[number];

const MOST_LINES = 5000;

export function createJournal(): Journal {
  const logs = new Map<string, string[]>(LOG_NAMES.map(name => [name, []]));
  return {
    write(log, text) {
      const lines = logs.get(log) ?? [];
      lines.push(`${new Date().toISOString()} ${text}`);
      // Drops the oldest line, so that with the 5001st the first one goes.
      if (lines.length > MOST_LINES) lines.shift();
    },
    // An unknown name gives undefined, while a log without lines gives an empty text. Every line
    // ends with a line break, the last one too.
    read: log =>
      logs
        .get(log)
        ?.map(line => `${line}\n`)
        .join(''),
  };
}
