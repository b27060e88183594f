/*
 * Reports the course of error recovery in a run: the error that began it, the actions the user
 * chose and how they went, views of the error's details, and how the run ended. Each reporter
 * passes through `report` to `trackEvent`. The hook keeps no state, so the caller has to supply
 * the failed command, the action and whether recovery was entered.
 */
import type { RunCommandSummary, RunStatus } from '#contract/robot-api/runs.ts';
import {
  ANALYTICS_RECOVERY_ERROR_EVENT,
  ANALYTICS_RECOVERY_RUN_RESULT_AFTER_ERROR,
  ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION,
  ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION_RESULT,
  ANALYTICS_RECOVERY_VIEW_ERROR_DETAILS,
} from './event-names.ts';
import { useTrackEvent } from './useTrackEvent.ts';

type FailedCommand = Pick<RunCommandSummary, 'commandType' | 'error'>;

export interface RecoveryAnalytics {
  reportActionSelectedEvent: (action: string) => void;
  reportActionSelectedResult: (action: string | null, result: 'succeeded' | 'failed') => void;
  reportErrorEvent: (failedCommand: FailedCommand | null, initialAction: string) => void;
  reportViewErrorDetailsEvent: (route: string, step: string) => void;
  /** Counts only runs that went through error recovery and then came to their own end. */
  reportRecoveredRunResult: (status: RunStatus | null, hasEnteredRecovery: boolean) => void;
}

/** Reports how users recover from errors in runs. */
export function useRecoveryAnalytics(): RecoveryAnalytics {
  const trackEvent = useTrackEvent();
  const report = (name: string, properties: Record<string, unknown>) => trackEvent({ name, properties });

  return {
    reportActionSelectedEvent: action =>
      report(ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION, { selectedUserAction: action }),
    reportActionSelectedResult: (action, result) => {
      // Without a chosen action there is nothing a result could belong to.
      if (action === null) return;
      report(ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION_RESULT, { selectedUserAction: action, result });
    },
    reportErrorEvent: (failedCommand, initialAction) => {
      // Null means no failed command is known, and no event is sent. A command without an `error`
      // is still reported, with `errorString` undefined.
      if (failedCommand === null) return;
      const { commandType, error } = failedCommand;
      report(ANALYTICS_RECOVERY_ERROR_EVENT, {
        errorEvent: commandType,
        errorString: error?.detail,
        initialAction,
      });
    },
    reportViewErrorDetailsEvent: (route, step) =>
      report(ANALYTICS_RECOVERY_VIEW_ERROR_DETAILS, { route, step }),
    reportRecoveredRunResult: (status, hasEnteredRecovery) => {
      // Other statuses, null among them, send nothing: a run that is still going or was stopped by
      // the user does not count.
      if (hasEnteredRecovery && (status === 'succeeded' || status === 'failed')) {
        report(ANALYTICS_RECOVERY_RUN_RESULT_AFTER_ERROR, { result: status });
      }
    },
  };
}
