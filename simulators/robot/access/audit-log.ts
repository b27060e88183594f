/*
 * Collects entries in pages, one for each period. New entries go to the last page, the only one
 * still open; turning the page ends it and opens the next. Reading an ended period yields its
 * deletion key, and removal demands that key, so a period has to be read before it can be deleted.
 */
import { randomUUID } from 'node:crypto';
import type { LogPeriod } from '#contract/robot-api/access.ts';
import { found, refuse } from '../http/replies.ts';

export interface AuditEntry {
  time: string;
  username: string | null;
  action: string;
  note: string;
}

/** What was done on the robot, by whom and why, cut into periods that clients save and delete one by one. */
export interface AuditLog {
  /** Oldest first; the last one is still going on. */
  periods(): LogPeriod[];
  write(entry: Omit<AuditEntry, 'time'>): void;
  /** Begins a new period. */
  turnPage(): void;
  read(id: string): { period: LogPeriod; entries: AuditEntry[]; deletionKey: string | null };
  remove(id: string, deletionKey: string | null): void;
}

interface Page {
  period: LogPeriod;
  entries: AuditEntry[];
  deletionKey: string;
}

export function createAuditLog(): AuditLog {
  const pages: Page[] = [];
  const get = (id: string) =>
    found(
      pages.find(({ period }) => period.id === id),
      `log period ${id}`,
    );

  function turnPage(): void {
    const now = new Date().toISOString();
    const last = pages.at(-1);
    // The old period ends at the very moment the new one starts, so there is no gap between them.
    if (last != null) last.period.endedAt = now;
    pages.push({
      period: { id: randomUUID(), startedAt: now, endedAt: null },
      entries: [],
      deletionKey: randomUUID(),
    });
  }

  // Opens the first period. Without it, entries would be dropped silently for lack of a page.
  turnPage();
  return {
    periods: () => pages.map(({ period }) => period),
    write: entry => pages.at(-1)?.entries.push({ time: new Date().toISOString(), ...entry }),
    turnPage,
    read(id) {
      const { period, entries, deletionKey } = get(id);
      return { period, entries, deletionKey: period.endedAt == null ? null : deletionKey };
    },
    remove(id, deletionKey) {
      const page = get(id);
      // Keeps the open page in the list, which `write` and `turnPage` rely on.
      if (page.period.endedAt == null)
        refuse(409, 'LogPeriodInProgress', 'The log period is still going on.');
      if (page.deletionKey !== deletionKey) refuse(403, 'WrongDeletionKey', 'Download the log period first.');
      pages.splice(pages.indexOf(page), 1);
    },
  };
}
