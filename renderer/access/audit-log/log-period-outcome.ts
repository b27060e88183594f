/*
 * Turns the download status in the window's store into a promise. Both download hooks dispatch
 * their action first and then wait here for that log period to leave 'download-pending'.
 */
import { waitForStoreState } from '#core/access/wait-for-store-state.ts';
import { getLogPeriodDownloadStatus } from '#core/selectors/audit.ts';
import type { AuditLogDownloadStatus } from '#core/store/audit-slice.ts';
import type { WindowStore } from '#core/store/state.ts';

export type LogPeriodOutcome = Exclude<AuditLogDownloadStatus, { status: 'download-pending' }>;

/** How the download of a log period ends that this window has asked for. */
export function waitForLogPeriodOutcome(store: WindowStore, logPeriodId: string): Promise<LogPeriodOutcome> {
  return waitForStoreState(
    store,
    state => {
      const status = getLogPeriodDownloadStatus(state, logPeriodId);
      // Null stands for no outcome yet, so a pending download keeps the promise open.
      return status?.status === 'download-pending' ? null : status;
    },
    () => true,
  );
}
