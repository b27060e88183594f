/*
 * Reads, deletes and adds to the audit log that a robot keeps, which is divided into periods.
 * Deleting a period takes a key that comes with its download, so `getAuditLogPeriod` has to come
 * before `deleteAuditLogPeriod`.
 */
import type { LogPeriod, LogPeriodsBody } from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import { type ApiHost, DELETE, GET, POST } from './host.ts';
import { request } from './request.ts';

export interface AuditLogMessage {
  action: string;
  message: string;
}

const LOG_PERIODS = '/audit/external/logPeriods';

export const getAuditLogPeriods = (host: ApiHost) => request<LogPeriodsBody>(GET, LOG_PERIODS, host);

/**
 * `responseType` changes how the answer is read, but not the declared type.
 */
export const getAuditLogPeriod = (host: ApiHost, logPeriodId: string, responseType?: string) =>
  request<DataBody<LogPeriod>>(GET, `${LOG_PERIODS}/${logPeriodId}`, host, { responseType });

/** The robot hands out the key with the log itself, and deletes only what was downloaded. */
export const deleteAuditLogPeriod = (
  host: ApiHost,
  logPeriodId: string,
  { deletionKey }: { deletionKey: string },
  userNotes?: string,
) =>
  request<unknown>(DELETE, `${LOG_PERIODS}/${logPeriodId}`, host, {
    queryParams: { deletionKey },
    userNotes,
  });

/**
 * The message is wrapped on its way: the robot receives `{ data: { action, message } }`.
 */
export const postAuditLogMessage = (host: ApiHost, message: AuditLogMessage, userNotes?: string) =>
  request<unknown>(POST, '/audit/external/logMessage', host, { body: { data: message }, userNotes });
