import { randomUUID } from 'node:crypto';
import type { DataFileImage } from '#contract/robot-api/runs.ts';
import type { Clock } from './clock.ts';

export interface StoredFile extends DataFileImage {
  bytes: Uint8Array;
  /** The runs that made or read it. */
  runIds: string[];
}

export interface DataFiles {
  add(file: Omit<StoredFile, 'id' | 'createdAt'>): StoredFile;
  get(id: string): StoredFile | undefined;
  ofRun(runId: string): StoredFile[];
  remove(files: readonly StoredFile[]): void;
}

export function createDataFiles(clock: Clock): DataFiles {
  const files = new Map<string, StoredFile>();
  return {
    add(file) {
      const stored = { ...file, id: randomUUID(), createdAt: clock.date() };
      files.set(stored.id, stored);
      return stored;
    },
    get: id => files.get(id),
    ofRun: runId => [...files.values()].filter(({ runIds }) => runIds.includes(runId)),
    remove(unwanted) {
      for (const { id } of unwanted) files.delete(id);
    },
  };
}

/** The record without its content. */
export function describeFile({ bytes: _, runIds: __, ...record }: StoredFile): DataFileImage {
  return record;
}
