import { useRef, useState } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { isRunNotDeletableError } from '#core/api/refusals.ts';
import { deleteRun } from '#core/api/runs.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { isUnauthorizedError, useDocumentedMutation } from '#core/data/documented-mutation.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';

const NOTHING: ReadonlySet<string> = new Set();

/** Deletes runs one after another, with one note for all of them. */
export function useDeleteRuns(documentationState: DocumentationState): {
  /** Rejects unless all of them are gone; with the robot's own refusal where a run must be ended first. */
  deleteSelectedRuns: (runs: readonly RobotRun[]) => Promise<void>;
  deletingIds: ReadonlySet<string>;
} {
  const host = useApiHost();
  const cache = useRobotCache(host);
  const [deletingIds, setDeletingIds] = useState(NOTHING);
  const isDeleting = useRef(false);

  const { mutateAsync } = useDocumentedMutation<void, Set<string>>(
    documentationState,
    ['delete_runs'],
    async ({ variables: remainingIds, userNotes }) => {
      const failures: unknown[] = [];
      for (const runId of remainingIds) {
        try {
          await deleteRun(host, runId, userNotes);
          remainingIds.delete(runId);
        } catch (error) {
          // After a new login this is called again, with those that remain.
          if (isUnauthorizedError(error)) throw error;
          failures.push(error);
        }
      }
      const refusal = failures.find(isRunNotDeletableError);
      if (refusal !== undefined) throw refusal;
      if (failures.length > 0) throw new Error('One or more runs failed to delete');
      await cache.refresh(['runs'], 'runs');
    },
  );

  async function deleteSelectedRuns(runs: readonly RobotRun[]): Promise<void> {
    if (host === null || runs.length === 0 || isDeleting.current) {
      throw new Error('Unable to delete: no host, nothing selected, or a delete is already in progress.');
    }
    isDeleting.current = true;
    const ids = runs.map(({ id }) => id);
    setDeletingIds(new Set(ids));
    try {
      await mutateAsync(new Set(ids));
    } finally {
      isDeleting.current = false;
      setDeletingIds(NOTHING);
    }
  }
  return { deleteSelectedRuns, deletingIds };
}
