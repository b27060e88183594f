/*
 * Picks the latest runs of different protocols from a list that must come oldest first. It walks
 * the list from its end, so the first run met for a protocol is the one kept.
 */
import type { RobotRun } from '#contract/robot-api/runs.ts';

export const MAX_RECENT_RUNS = 8;

/** The newest run of each protocol, newest first. */
export function getRecentRunsOfUniqueProtocols(runs: readonly RobotRun[]): RobotRun[] {
  // A Map gives its values in the order of insertion, which keeps the result newest first. Runs
  // whose protocolId is null share one key and so take up one place at most.
  const byProtocol = new Map<string | null | undefined, RobotRun>();
  for (const run of runs.toReversed()) {
    if (byProtocol.size === MAX_RECENT_RUNS) break;
    if (!byProtocol.has(run.protocolId)) byProtocol.set(run.protocolId, run);
  }
  return [...byProtocol.values()];
}
