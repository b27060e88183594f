import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import { getErrorStatus } from '#core/api/request-error.ts';
import { useAuditLogPeriodQuery } from '#core/data/access-queries.ts';
import { useNotifyClientDataQuery } from '#core/data/notified-queries.ts';
import { useUpdateClientDataMutation } from '#core/data/system-writes.ts';

/** Robots don't tell when a log period begins, ends or goes. */
export const LOG_PERIOD_POLL_MS = 5000;

/**
 * How far a client has got with saving a log period and deleting it on the robot. The robot keeps one such record for
 * all of its clients, about the latest log period.
 */
export interface LogPeriodDeletionRecord {
  logPeriodId: string;
  status: 'pending' | 'completed' | 'failed';
}

/** The function that tells the robot's other clients. */
export function useSetLogPeriodDeletionStatus(
  logPeriodId: string,
): (status: LogPeriodDeletionRecord['status']) => void {
  const { updateClientData } = useUpdateClientDataMutation<LogPeriodDeletionRecord>(
    CLIENT_DATA_KEYS.LOG_DELETION,
  );
  return status => updateClientData({ logPeriodId, status });
}

export interface LogPeriodDeletionStatus {
  isLoading: boolean;
  /** By this client or by another one. */
  isDeleted: boolean;
  isError: boolean;
}

/** Without a log period (the empty text) there is nothing that could be deleted, and that is an error. */
export function useLogPeriodDeletionStatus(logPeriodId: string): LogPeriodDeletionStatus {
  const enabled = logPeriodId !== '';
  const { isLoading, error } = useAuditLogPeriodQuery(logPeriodId, { refetchInterval: LOG_PERIOD_POLL_MS });
  const recordQuery = useNotifyClientDataQuery<LogPeriodDeletionRecord>(CLIENT_DATA_KEYS.LOG_DELETION, {
    enabled,
  });
  if (!enabled) return { isLoading: false, isDeleted: false, isError: true };

  const record = recordQuery.data?.data;
  const status = record?.logPeriodId === logPeriodId ? record.status : 'pending';
  return {
    isLoading: isLoading || recordQuery.isLoading,
    isDeleted: getErrorStatus(error) === 404 || status === 'completed',
    isError: status === 'failed',
  };
}
