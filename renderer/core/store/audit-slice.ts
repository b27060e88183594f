/*
 * Tracks how the download of each log period stands. A request marks its periods as pending, and
 * success, failure or cancellation replaces that with the outcome. Statuses are replaced whole, so
 * a new try drops the earlier key or error.
 */
import type { AuditAreaAction } from '#contract/actions/audit.ts';

export type AuditLogDownloadStatus =
  | { status: 'download-pending' }
  /** The robot deletes the log period only for who shows this key. */
  | { status: 'download-success'; deletionKey: string | null }
  | { status: 'download-failure'; error: string };

export interface AuditState {
  /**
   * A period without an entry has had no download, or its deletion has begun.
   */
  logPeriodDownloadStatusById: Partial<Record<string, AuditLogDownloadStatus>>;
}

/** The error of a download for which the user has chosen no folder. */
export const DOWNLOAD_CANCELED = 'download canceled by user';

const initialState: AuditState = { logPeriodDownloadStatusById: {} };

export function auditReducer(state: AuditState = initialState, action: AuditAreaAction): AuditState {
  switch (action.type) {
    case 'audit:DOWNLOAD_AUDIT_LOG':
      return withStatus(state, [action.payload.logPeriodId], { status: 'download-pending' });
    case 'audit:DOWNLOAD_AUDIT_LOGS': {
      // All requested periods become pending together, but each gets its outcome from an action of
      // its own.
      const ids = action.payload.logPeriodSummaries.map(summary => summary.id);
      return withStatus(state, ids, { status: 'download-pending' });
    }
    case 'audit/logPeriodDownloadSucceeded': {
      const { logPeriodId, deletionKey } = action.payload;
      return withStatus(state, [logPeriodId], { status: 'download-success', deletionKey });
    }
    case 'audit/logPeriodDownloadFailed': {
      const { logPeriodId, error } = action.payload;
      return withStatus(state, [logPeriodId], { status: 'download-failure', error });
    }
    case 'audit/logPeriodDownloadCanceled':
      // Kept as a failure; only the fixed text tells it from a real one.
      return withStatus(state, [action.payload.logPeriodId], {
        status: 'download-failure',
        error: DOWNLOAD_CANCELED,
      });
    case 'audit/logPeriodDeleteStarted': {
      // The deletion key goes with the entry as soon as deletion starts, so whoever needs it must
      // read it before this action is reduced.
      const { [action.payload.logPeriodId]: _deleted, ...others } = state.logPeriodDownloadStatusById;
      return { logPeriodDownloadStatusById: others };
    }
    default:
      return state;
  }
}

function withStatus(state: AuditState, ids: string[], status: AuditLogDownloadStatus): AuditState {
  const changed = Object.fromEntries(ids.map(id => [id, status]));
  return { logPeriodDownloadStatusById: { ...state.logPeriodDownloadStatusById, ...changed } };
}
