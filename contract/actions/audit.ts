/*
 * Describes and builds the actions for saving a robot's audit log periods. The three requests
 * carry `meta`, which makes a window pass them on to the main process. The four reports carry
 * none, so they go no further than the window that gets them, and each names one period by
 * `logPeriodId`.
 */
import type { ActionOf, ShellActionOf } from '../action.ts';
import type { DownloadAuditLogPayload, DownloadAuditLogsPayload } from '../audit.ts';

export type AuditAreaAction =
  | ShellActionOf<'audit:CHANGE_AUDIT_LOG_DIRECTORY'>
  | ShellActionOf<'audit:DOWNLOAD_AUDIT_LOG', DownloadAuditLogPayload>
  | ShellActionOf<'audit:DOWNLOAD_AUDIT_LOGS', DownloadAuditLogsPayload>
  | ActionOf<'audit/logPeriodDownloadSucceeded', { logPeriodId: string; deletionKey: string | null }>
  | ActionOf<'audit/logPeriodDownloadFailed', { logPeriodId: string; error: string }>
  | ActionOf<'audit/logPeriodDownloadCanceled', { logPeriodId: string }>
  | ActionOf<'audit/logPeriodDeleteStarted', { logPeriodId: string }>;

/**
 * `as const` keeps the type of `shell` at `true`; widened to boolean it would no longer fit
 * `ShellMeta`.
 */
const meta = { shell: true } as const;

export function changeAuditLogDirectory(): AuditAreaAction {
  return { type: 'audit:CHANGE_AUDIT_LOG_DIRECTORY', meta };
}

export function downloadAuditLog(payload: DownloadAuditLogPayload): AuditAreaAction {
  return { type: 'audit:DOWNLOAD_AUDIT_LOG', payload, meta };
}

/**
 * One request covers several periods, yet a report has room for one id, so outcomes are told
 * period by period.
 */
export function downloadAuditLogs(payload: DownloadAuditLogsPayload): AuditAreaAction {
  return { type: 'audit:DOWNLOAD_AUDIT_LOGS', payload, meta };
}

/**
 * `deletionKey` is always in the payload; `null` says that there is none.
 */
export function logPeriodDownloadSucceeded(logPeriodId: string, deletionKey: string | null): AuditAreaAction {
  return { type: 'audit/logPeriodDownloadSucceeded', payload: { logPeriodId, deletionKey } };
}

export function logPeriodDownloadFailed(logPeriodId: string, error: string): AuditAreaAction {
  return { type: 'audit/logPeriodDownloadFailed', payload: { logPeriodId, error } };
}

export function logPeriodDownloadCanceled(logPeriodId: string): AuditAreaAction {
  return { type: 'audit/logPeriodDownloadCanceled', payload: { logPeriodId } };
}

export function logPeriodDeleteStarted(logPeriodId: string): AuditAreaAction {
  return { type: 'audit/logPeriodDeleteStarted', payload: { logPeriodId } };
}
