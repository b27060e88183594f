import { useEffect, useEffectEvent, useRef } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useCloneRun } from '#core/runs/useCloneRun.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** What whoever wants a run repeated leaves in the location: the run's own page makes the new one. */
export interface RerunLocationState {
  pendingRerun?: boolean;
}

/** Repeats the run when the page was opened for that, and goes to the new one. True until it is there. */
export function useRerun(runId: string, robotName: string): boolean {
  const { t } = useTranslation('shared');
  const { makeToast } = useToaster();
  const navigate = useNavigate();
  const { state, pathname } = useLocation();
  const isPending = (state as RerunLocationState | null)?.pendingRerun === true;
  const { data: run, isLoading } = useNotifyRunQuery(runId);
  const hasBegun = useRef(false);
  /** Who has gone elsewhere meanwhile stays there. */
  const isOnShow = useIsOnShow();
  const { cloneRun, isCloning } = useCloneRun(runId, {
    triggerAnalysis: true,
    onSuccess: newRun => {
      if (!isOnShow()) return;
      void navigate(`/devices/${robotName}/protocol-runs/${newRun.data.id}/setup`, { replace: true });
    },
    onError: error => {
      if (!isDocumentedMutationError(error)) giveUp();
      else if (isOnShow()) void navigate(pathname, { replace: true, state: {} });
    },
  });

  function giveUp(): void {
    makeToast(t('error_encountered'), 'error');
    if (!isOnShow()) return;
    void navigate(`/devices/${robotName}`, { replace: true });
  }

  const begin = useEffectEvent(() => {
    if (hasBegun.current) return;
    if (run === undefined) {
      giveUp();
      return;
    }
    hasBegun.current = true;
    cloneRun();
  });
  const isReady = isPending && !isLoading && !isCloning;
  useEffect(() => {
    if (isReady) begin();
  }, [isReady]);
  // Only then may the next wish begin: the answer comes before the location has changed.
  useEffect(() => {
    if (!isPending) hasBegun.current = false;
  }, [isPending]);

  return isPending || isCloning;
}
