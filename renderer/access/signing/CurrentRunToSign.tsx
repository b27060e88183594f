import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { useNotifyAllRunsQuery } from '#core/data/notified-queries.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';

export interface CurrentRunToSignProps {
  /** Called when the robot has no current run. */
  onMissing: () => void;
  children: (runId: string) => ReactNode;
}

/** Finds the run that a dialog, opened by a function, is to have signed. */
export function CurrentRunToSign({ onMissing, children }: CurrentRunToSignProps): ReactNode {
  const runId = useCurrentRunId();
  const { isSuccess } = useNotifyAllRunsQuery({ pageLength: 0 });
  const isMissing = isSuccess && runId === null;

  const report = useEffectEvent(() => onMissing());
  useEffect(() => {
    if (isMissing) report();
  }, [isMissing]);

  return runId === null ? null : children(runId);
}
