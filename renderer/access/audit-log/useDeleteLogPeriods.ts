import { logPeriodDeleteStarted } from '#contract/actions/audit.ts';
import { deleteAuditLogPeriod } from '#core/api/audit-log.ts';
import { isRequestError } from '#core/api/request-error.ts';
import { useAuditLogPeriodsQuery } from '#core/data/access-queries.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useDeleteOneByOne } from '#core/data/useDeleteOneByOne.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import type { DownloadedLogPeriod } from './useDownloadLogPeriods.ts';

/** Deletes log periods one after another, with one note for all of them. */
export function useDeleteLogPeriods(documentationState: DocumentationState): {
  /** One without a key stays on the robot, and counts as a failure. Rejects unless all of them are gone. */
  deleteLogPeriods: (downloads: readonly DownloadedLogPeriod[]) => Promise<void>;
  deletingIds: ReadonlySet<string>;
} {
  const dispatch = useAppDispatch();
  const { deleteAll, deletingIds } = useDeleteOneByOne<{ id: string; deletionKey: string | null }>(
    documentationState,
    {
      documents: 'delete_log_periods',
      send: async (host, { id, deletionKey }, userNotes) => {
        if (deletionKey === null) throw new Error(`There is no deletion key for log period ${id}.`);
        dispatch(logPeriodDeleteStarted(id));
        await deleteAuditLogPeriod(host, id, { deletionKey }, userNotes);
      },
      describeFailures: failures =>
        failures.findLast(isRequestError) ?? new Error('One or more logPeriods failed to delete'),
      update: cache => cache.refreshOnly(useAuditLogPeriodsQuery.key(), 'logPeriods'),
    },
  );
  return {
    deleteLogPeriods: downloads =>
      deleteAll(downloads.map(({ logPeriod, deletionKey }) => ({ id: logPeriod.id, deletionKey }))),
    deletingIds,
  };
}
