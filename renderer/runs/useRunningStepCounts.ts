import { useMemo } from 'react';
import type { CommandsBody } from '#contract/robot-api/runs.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useCommandQuery } from '#core/data/run-queries.ts';
import { getRunStepCounts, type RunStepCounts } from '#core/helpers/run-steps.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';

/** Where the run stands, by its latest command. While an error is mended it stands at the command that failed. */
export function useRunningStepCounts(
  runId: Id,
  mostRecentCommands: CommandsBody | null | undefined,
): RunStepCounts {
  const analysis = useMostRecentRunAnalysis(runId);
  const latest = mostRecentCommands?.data[0];
  const isOfProtocol = latest?.intent == null || latest.intent === 'protocol';
  const failedCommandId = isOfProtocol ? null : latest.failedCommandId;
  const failedCommand = useCommandQuery(runId, failedCommandId, READ_ONCE).data?.data;
  const current = isOfProtocol ? latest : failedCommand;
  return useMemo(() => getRunStepCounts(analysis?.commands ?? [], current), [analysis, current]);
}

/** A command that has failed stays as it is. */
const READ_ONCE = { staleTime: Number.POSITIVE_INFINITY };
