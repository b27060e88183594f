/** One log period of one robot to save. */
export interface DownloadAuditLogPayload {
  logPeriodId: string;
  fileName: string;
  hostname: string;
  port: number | null;
  destination?: string;
}

export interface LogPeriodSummary {
  id: string;
  startedAt: string;
}

/** Several log periods of one robot to save together. */
export interface DownloadAuditLogsPayload {
  logPeriodSummaries: LogPeriodSummary[];
  hostname: string;
  port: number | null;
  destination?: string;
  robotName: string;
}

/** The name under which a log period is saved, such as "logperiod_2026-01-31T12_00_00Z.zip". */
export function getLogPeriodFileName({ startedAt }: LogPeriodSummary): string {
  return `logperiod_${startedAt.replaceAll(':', '_')}.zip`;
}
