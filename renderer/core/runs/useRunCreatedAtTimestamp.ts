import { useNotifyRunQuery } from '../data/notified-queries.ts';
import { formatTimestamp } from '../helpers/times.ts';

/** The name under which users know a run: when it was made. Null until the robot has told it. */
export function useRunCreatedAtTimestamp(runId: string | null): string | null {
  const run = useNotifyRunQuery(runId).data?.data;
  return run ? formatTimestamp(run.createdAt) : null;
}
