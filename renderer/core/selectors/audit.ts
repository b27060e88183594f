import type { AuditLogDownloadStatus } from '../store/audit-slice.ts';
import type { State } from '../store/state.ts';

/** Null for a log period that this window hasn't asked for, or that has been deleted since. */
export function getLogPeriodDownloadStatus(state: State, logPeriodId: string): AuditLogDownloadStatus | null {
  return state.audit.logPeriodDownloadStatusById[logPeriodId] ?? null;
}
