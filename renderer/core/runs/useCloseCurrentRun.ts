import { useCallback, useContext, useEffect, useRef, useState } from 'react';
import { DocumentationRequiredModalContext } from '../access/documentation-dialogs.ts';
import { useReusableDocumentationState } from '../access/useDocumentationState.ts';
import { getErrorMessage } from '../api/request-error.ts';
import type { DocumentedAction } from '../data/documentation-state.ts';
import { useCurrentRunId } from '../data/run-status-hooks.ts';
import { useDismissCurrentRunMutation } from '../data/run-writes.ts';
import { useLatest } from '../data/useLatest.ts';
import { createLogger } from '../helpers/logger.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import { type RunSigningRequirements, useRunSigningRequirements } from './useRunSigningRequirements.ts';

const log = createLogger('runs');

const UNSIGNED_MESSAGE =
  'Sign run modal resolved false while closing current run; signing is required before dismiss';
const NOT_SAVED_MESSAGE = 'failed to download logs';

export interface CloseRunCallbacks {
  onSuccess?: () => void;
  /** Also gets the error of a user who cancelled the login or the note. */
  onError?: (error: Error) => void;
  onSettled?: () => void;
}

/**
 * Closes the robot's current run, so that the robot is free for another one. Where access control demands it, the
 * run is signed first, and on a touchscreen its log saved. A second call during a closing joins it.
 */
export function useCloseCurrentRun(): {
  closeCurrentRun: (callbacks?: CloseRunCallbacks) => void;
  isClosingCurrentRun: boolean;
} {
  const currentRunId = useCurrentRunId();
  const requirements = useRunSigningRequirements();
  const isOnDevice = useAppSelector(getIsOnDevice);
  const dialogs = useContext(DocumentationRequiredModalContext);
  const { documentationState } = useReusableDocumentationState(getActions(requirements), currentRunId);
  const { mutateAsync: dismissRun, isLoading: isDismissing } =
    useDismissCurrentRunMutation(documentationState);

  const [isRequested, setIsRequested] = useState(false);
  const request = useRef<{ callbacks: CloseRunCallbacks; hasBegun: boolean } | null>(null);
  /** The robot's list of runs may still name it for a moment. */
  const dismissedRunId = useRef<string | null>(null);

  async function close(): Promise<void> {
    const { isSigningRequired, isDownloadingRequired, logPeriodId } = requirements;
    if (isSigningRequired && !(await dialogs.showSignRunModal(documentationState))) {
      throw new Error(UNSIGNED_MESSAGE);
    }
    if (currentRunId === null) return;
    if (isOnDevice && isDownloadingRequired && logPeriodId !== null) {
      const isSaved = await dialogs.showDownloadLogsModal(logPeriodId).catch(warnThat(NOT_SAVED_MESSAGE));
      if (!isSaved) {
        log.warn(NOT_SAVED_MESSAGE);
        throw new Error(NOT_SAVED_MESSAGE);
      }
      // A computer that has saved it may also have closed the run.
      if (latest.current.currentRunId !== currentRunId) return;
    }
    await dismissRun(currentRunId).catch(warnThat('failed to dismiss current run'));
    dismissedRunId.current = currentRunId;
  }
  const isReady = !requirements.isLoading && !documentationState.isLoading;
  const latest = useLatest({ isReady, close, currentRunId });

  const begin = useCallback(async (): Promise<void> => {
    const begun = request.current;
    if (begun === null || begun.hasBegun || !latest.current.isReady) return;
    begun.hasBegun = true;
    const failure = await latest.current.close().then(
      () => null,
      (error: Error) => error,
    );
    request.current = null;
    setIsRequested(false);
    const { onSuccess, onError, onSettled } = begun.callbacks;
    if (failure === null) onSuccess?.();
    else onError?.(failure);
    onSettled?.();
  }, [latest]);

  useEffect(() => {
    if (isRequested && isReady) void begin();
  }, [isRequested, isReady, begin]);

  const closeCurrentRun = useCallback(
    (callbacks: CloseRunCallbacks = {}): void => {
      if (currentRunId === null || currentRunId === dismissedRunId.current) {
        callbacks.onSuccess?.();
        callbacks.onSettled?.();
        return;
      }
      if (request.current !== null) {
        Object.assign(request.current.callbacks, callbacks);
        return;
      }
      request.current = { callbacks: { ...callbacks }, hasBegun: false };
      setIsRequested(true);
      // At once where that is possible: the page may be left with the same click.
      void begin();
    },
    [currentRunId, begin],
  );
  return { closeCurrentRun, isClosingCurrentRun: isRequested || isDismissing };
}

/** What the one note documents that serves both the signature and the closing. */
function getActions({ isSigningRequired }: RunSigningRequirements): DocumentedAction[] {
  return isSigningRequired ? ['sign_run', 'dismiss_run'] : ['dismiss_run'];
}

/** Notes a failure and passes it on. */
function warnThat(message: string): (error: unknown) => never {
  return error => {
    log.warn(message, getErrorMessage(error));
    throw error;
  };
}
