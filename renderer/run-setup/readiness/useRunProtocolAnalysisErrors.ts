import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import type { AnalysisError } from '#definitions/protocol/types.ts';

/** What the robot's own analysis has found wrong; null for a run that isn't the robot's current one. */
export function useRunProtocolAnalysisErrors(runId: Id): { analysisErrors: AnalysisError[] | null } {
  const isCurrent = useNotifyRunQuery(runId).data?.data.current === true;
  const analysis = useMostRecentRunAnalysis(runId);
  return { analysisErrors: isCurrent ? (analysis?.errors ?? null) : null };
}
