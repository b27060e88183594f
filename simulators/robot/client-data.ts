/*
 * Keeps values by key in memory and announces each change under the key's own topic, once the map
 * is up to date.
 */
import type { Notices } from './notices.ts';

/** What the robot's clients want each other to know. */
export interface ClientData {
  get(key: string): unknown;
  set(key: string, value: unknown): void;
  remove(key: string): void;
}

export function createClientData(notices: Notices): ClientData {
  const values = new Map<string, unknown>();
  const notify = (key: string) => notices.notify(`robot-server/clientData/${key}`);
  return {
    get: key => values.get(key),
    set(key, value) {
      values.set(key, value);
      notify(key);
    },
    // Sends its notice even if the key held nothing.
    remove(key) {
      values.delete(key);
      notify(key);
    },
  };
}
