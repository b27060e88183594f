import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import type { RunBody } from '#core/api/runs.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import type { Id } from '#core/data/robot-query.ts';
import {
  usePauseRunMutation,
  usePlayRunMutation,
  useResumeRunFromRecoveryMutation,
  useStopRunMutation,
} from '#core/data/run-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { type CloneRunOptions, useCloneRun } from '#core/runs/useCloneRun.ts';

export interface RunControls {
  play: () => void;
  /**
   * The same for whoever must know what became of it: rejects when the run doesn't start. `seenAt` is the command at
   * which the user saw the run wait, null for one that hasn't begun: it goes on from nowhere else.
   */
  playAndWait: (seenAt?: string | null) => Promise<unknown>;
  pause: () => void;
  /** The same for whoever must know when the robot has answered. Rejects when the run goes on. */
  pauseAndWait: () => Promise<unknown>;
  stop: () => void;
  resumeFromRecovery: () => void;
  /** Makes a new run of the same protocol. */
  reset: (options?: Pick<CloneRunOptions, 'onError'>) => void;
  isPlayRunActionLoading: boolean;
  isPauseRunActionLoading: boolean;
  isStopRunActionLoading: boolean;
  isResumeRunFromRecoveryActionLoading: boolean;
  /** The run that `reset` copies is still being read. */
  isRunControlLoading: boolean;
  isResetRunLoading: boolean;
}

/** Everything that a user can do with a run. `playState` is for a start that one note documents with other writes. */
export function useRunControls(
  runId: Id,
  onCloneRunSuccess?: (run: RunBody) => void,
  playState?: DocumentationState,
): RunControls {
  const documentationState = useDocumentationState();
  const onError = useFailureToast();
  const play = usePlayRunMutation(playState ?? documentationState, [], { onError });
  const pause = usePauseRunMutation(documentationState, { onError });
  const stop = useStopRunMutation(documentationState, [], { onError });
  const resume = useResumeRunFromRecoveryMutation(documentationState, { onError });
  const { cloneRun, isLoadingRun, isCloning } = useCloneRun(runId, {
    onSuccess: onCloneRunSuccess,
    onError,
    triggerAnalysis: true,
  });
  const withRun = (act: (runId: string) => void) => () => {
    if (runId != null) act(runId);
  };
  return {
    play: withRun(play.playRun),
    playAndWait: async seenAt => runId != null && play.mutateAsync({ runId, seenAt }),
    pause: withRun(id => {
      if (!pause.isLoading) pause.pauseRun(id);
    }),
    pauseAndWait: async () => runId != null && pause.mutateAsync(runId),
    stop: withRun(stop.stopRun),
    resumeFromRecovery: withRun(resume.resumeRunFromRecovery),
    reset: cloneRun,
    isPlayRunActionLoading: play.isLoading,
    isPauseRunActionLoading: pause.isLoading,
    isStopRunActionLoading: stop.isLoading,
    isResumeRunFromRecoveryActionLoading: resume.isLoading,
    isRunControlLoading: isLoadingRun,
    isResetRunLoading: isCloning,
  };
}
