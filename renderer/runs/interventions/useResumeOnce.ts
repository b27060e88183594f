import { useState } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getCommands } from '#core/api/runs.ts';
import { useAllCommandsQuery } from '#core/data/run-queries.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';

/** Resumes a run. Rejects when the robot refuses, or the user has cancelled; telling why is up to the caller. */
export type ResumeRun = () => Promise<unknown>;

const LATEST = { pageLength: 1 };

interface Press {
  commandId: string;
  /** The run was seen going on since then. */
  hasResumed: boolean;
}

/**
 * One press for each time that the run waits. The windows learn only later that the run goes on, and a second press
 * until then would pass the next step that needs the user.
 */
export function useResumeOnce(
  { id: commandId }: RunTimeCommand,
  { id: runId, status }: RobotRun,
  onResume: ResumeRun,
): { resume: () => void; isResuming: boolean } {
  const [press, setPress] = useState<Press | null>(null);
  const [lastStatus, setLastStatus] = useState(status);
  if (status !== lastStatus) {
    setLastStatus(status);
    const waitsAnew = status === 'blocked-by-open-door' || (status === 'paused' && press?.hasResumed);
    setPress(waitsAnew ? null : press && { ...press, hasResumed: status === 'running' || press.hasResumed });
  }

  const host = useApiHost();
  const { refetch } = useAllCommandsQuery(runId, LATEST, { enabled: false });
  /** Somebody else may have resumed it meanwhile: the next step that needs a person must not be passed unseen. */
  async function resumeFromHere(): Promise<void> {
    const latest = await getCommands(host, runId, LATEST).then(
      ({ data }) => data.data[0]?.id,
      () => undefined,
    );
    if (latest === undefined || latest === commandId) await onResume();
    else await refetch();
  }

  const isResuming = press?.commandId === commandId;
  function resume(): void {
    if (isResuming) return;
    setPress({ commandId, hasResumed: false });
    resumeFromHere().catch(() => setPress(current => (current?.commandId === commandId ? null : current)));
  }
  return { resume, isResuming };
}
