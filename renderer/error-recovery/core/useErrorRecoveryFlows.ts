/*
 * Finds out whether a run waits for recovery, and from which command. The run status switches the
 * queries on; one then names the failed command and another reads it. Recovery counts as active
 * only when that command and the labware definitions are both there.
 */
import { useEffect, useState } from 'react';
import type { RunStatus } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { useNotifyAllCommandsQuery } from '#core/data/notified-queries.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useCommandQuery } from '#core/data/run-queries.ts';
import { isRunAwaitingRecovery } from '#core/data/run-status.ts';
import { useLoadedLabwareDefinitionsByUri } from '#core/data/run-status-hooks.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';

const RECOVERING_FROM_REFETCH_MS = 5000;
const ONLY_LINKS = { pageLength: 0 };

export interface ActiveErrorRecovery {
  isERActive: true;
  failedCommand: RunTimeCommand;
  runLwDefsByUri: LabwareDefinitionsByUri;
}

/** Whether a run waits for someone to recover it from an error, and what `ErrorRecoveryFlows` then needs. */
export function useErrorRecoveryFlows(
  runId: Id,
  runStatus: RunStatus | null,
): ActiveErrorRecovery | { isERActive: false } {
  const enabled = isRunAwaitingRecovery(runStatus);
  const failedCommand = useRecoveringFromCommand(runId, runStatus);
  const runLwDefsByUri = useLoadedLabwareDefinitionsByUri(runId, { enabled });
  // Until both have arrived the answer is inactive, so a caller never gets half of the data.
  return failedCommand === null || runLwDefsByUri === null
    ? { isERActive: false }
    : { isERActive: true, failedCommand, runLwDefsByUri };
}

function useRecoveringFromCommand(runId: Id, runStatus: RunStatus | null): RunTimeCommand | null {
  const isAwaiting = isRunAwaitingRecovery(runStatus);
  const cache = useRobotCache(useApiHost());
  const options = { enabled: isAwaiting, refetchInterval: RECOVERING_FROM_REFETCH_MS };
  const links = useNotifyAllCommandsQuery(runId, ONLY_LINKS, options);

  // What was read before the error may name the one before it.
  const [awaitingSince, setAwaitingSince] = useState(Number.POSITIVE_INFINITY);
  // Marks when the waiting began, then has the run's data read anew. The cleanup goes back to
  // infinity, which no reading can reach, so the next error starts without trusting old data.
  useEffect(() => {
    if (!isAwaiting) return;
    setAwaitingSince(Date.now());
    void cache.refresh(['runs', runId]);
    return () => setAwaitingSince(Number.POSITIVE_INFINITY);
  }, [isAwaiting, cache, runId]);
  // With waiting since 2000, data read at 1500 is ignored and data read at 2100 counts.
  const isUpToDate = links.dataUpdatedAt >= awaitingSince;

  const commandId = links.data?.links?.currentlyRecoveringFrom?.meta.commandId;
  const command = useCommandQuery(runId, commandId, { enabled: isAwaiting }).data?.data;
  // The status is checked again because data read earlier can outlast the wait.
  return (isAwaiting && isUpToDate && command) || null;
}
