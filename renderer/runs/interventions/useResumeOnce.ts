import { useEffect, useState } from 'react';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';

/** Nobody has read the next step before, let alone moved labware for it. */
const READING_MS = 1000;

/**
 * Resumes a run, if it still waits at this command. Rejects when it doesn't go on, as the robot refuses or the user has
 * cancelled; telling why is up to the caller.
 */
export type ResumeRun = (commandId: string) => Promise<unknown>;

interface Press {
  commandId: string;
  /** The run was seen going on since then. */
  hasResumed: boolean;
}

/**
 * One press for each time that the run waits. The windows learn only later that the run goes on, and a second press
 * until then would pass the next step that needs the user. So would the second half of a double press that comes when
 * that step has just taken the place of the one before.
 */
export function useResumeOnce(
  { id: commandId }: RunTimeCommand,
  { status }: RobotRun,
  onResume: ResumeRun,
): { resume: () => void; isResuming: boolean } {
  const [press, setPress] = useState<Press | null>(null);
  const [lastStatus, setLastStatus] = useState(status);
  if (status !== lastStatus) {
    setLastStatus(status);
    const waitsAnew = status === 'blocked-by-open-door' || (status === 'paused' && press?.hasResumed);
    setPress(waitsAnew ? null : press && { ...press, hasResumed: status === 'running' || press.hasResumed });
  }

  const [readId, setReadId] = useState(commandId);
  useEffect(() => {
    const timer = setTimeout(() => setReadId(commandId), READING_MS);
    return () => clearTimeout(timer);
  }, [commandId]);

  const isResuming = press?.commandId === commandId || readId !== commandId;
  function resume(): void {
    if (isResuming) return;
    setPress({ commandId, hasResumed: false });
    onResume(commandId).catch(() => setPress(current => (current?.commandId === commandId ? null : current)));
  }
  return { resume, isResuming };
}
