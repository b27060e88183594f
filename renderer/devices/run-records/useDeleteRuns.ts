import type { RobotRun } from '#contract/robot-api/runs.ts';
import { isInsufficientScopeError, isRunNotDeletableError } from '#core/api/refusals.ts';
import { deleteRun } from '#core/api/runs.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useDeleteOneByOne } from '#core/data/useDeleteOneByOne.ts';

/** Deletes runs one after another, with one note for all of them. */
export function useDeleteRuns(documentationState: DocumentationState): {
  /**
   * Rejects unless all of them are gone; with the robot's own refusal where a run must be ended first, or where the
   * user lacks the right to it.
   */
  deleteSelectedRuns: (runs: readonly RobotRun[]) => Promise<void>;
  deletingIds: ReadonlySet<string>;
} {
  const { deleteAll, deletingIds } = useDeleteOneByOne<RobotRun>(documentationState, {
    documents: 'delete_runs',
    send: (host, { id }, userNotes) => deleteRun(host, id, userNotes),
    describeFailures: failures =>
      failures.find(isRunNotDeletableError) ??
      // The user hears of it by itself, and another notice would take its place.
      failures.find(isInsufficientScopeError) ??
      new Error('One or more runs failed to delete'),
    update: cache => cache.refresh(['runs'], 'runs'),
  });
  return { deleteSelectedRuns: deleteAll, deletingIds };
}
