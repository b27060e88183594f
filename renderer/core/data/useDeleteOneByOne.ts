import { useRef, useState } from 'react';
import type { HostConfig } from '../api/host.ts';
import { useApiHost } from '../api/host-context.ts';
import { useAppStore } from '../store/hooks.ts';
import type { DocumentationState, DocumentedAction } from './documentation-state.ts';
import { isUnauthorizedError, useDocumentedMutation } from './documented-mutation.ts';
import { withPresentLogin } from './present-login.ts';
import { type RobotCache, useRobotCache } from './robot-cache.ts';

const NOTHING: ReadonlySet<string> = new Set();

export interface DeleteOneByOneOptions<Item> {
  /** What the user does, as the note tells it. */
  documents: DocumentedAction;
  send: (host: HostConfig, item: Item, userNotes: string) => Promise<unknown>;
  /** What to throw after some have failed. */
  describeFailures: (failures: readonly unknown[]) => unknown;
  /** Runs also when some have failed. */
  update: (cache: RobotCache) => unknown;
}

/** Deletes several records of a robot one after another, with one note for all of them. */
export function useDeleteOneByOne<Item extends { id: string }>(
  documentationState: DocumentationState,
  { documents, send, describeFailures, update }: DeleteOneByOneOptions<Item>,
): {
  /** One that can't be deleted stops none of the others. Rejects unless all of them are gone. */
  deleteAll: (items: readonly Item[]) => Promise<void>;
  deletingIds: ReadonlySet<string>;
} {
  const store = useAppStore();
  const host = useApiHost();
  const cache = useRobotCache(host);
  const [deletingIds, setDeletingIds] = useState(NOTHING);
  const isDeleting = useRef(false);

  const { mutateAsync } = useDocumentedMutation<void, Set<Item>>(
    documentationState,
    [documents],
    async ({ variables: remaining, userNotes }) => {
      const failures: unknown[] = [];
      for (const item of remaining) {
        try {
          await send(withPresentLogin(host!, store.getState()), item, userNotes);
          remaining.delete(item);
        } catch (error) {
          // After a new login this is called again, with those that remain.
          if (isUnauthorizedError(error)) throw error;
          failures.push(error);
        }
      }
      await update(cache);
      if (failures.length > 0) throw describeFailures(failures);
    },
  );

  async function deleteAll(items: readonly Item[]): Promise<void> {
    if (host === null || items.length === 0 || isDeleting.current) {
      throw new Error('Unable to delete: no host, nothing selected, or a delete is already in progress.');
    }
    isDeleting.current = true;
    setDeletingIds(new Set(items.map(({ id }) => id)));
    try {
      await mutateAsync(new Set(items));
    } finally {
      isDeleting.current = false;
      setDeletingIds(NOTHING);
    }
  }
  return { deleteAll, deletingIds };
}
