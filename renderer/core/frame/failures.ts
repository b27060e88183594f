import type { UseQueryResult } from '@tanstack/react-query';
import { useState } from 'react';
import { upperCaseFirst } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getErrorDetailOrDefault, isInsufficientScopeError } from '../api/refusals.ts';
import { getErrorMessage, isRequestError, wasAnswerTooLong, wasOutOfReach } from '../api/request-error.ts';
import { DeckChangedMeanwhileError } from '../data/deck-change.ts';
import { isDocumentedMutationError } from '../data/documented-mutation.ts';
import { RunHasMovedOnError } from '../data/run-presses.ts';
import { IncompleteResetError } from '../data/system-writes.ts';
import { UnansweredPressError } from '../data/unanswered-press.ts';
import { getFileFailureKey } from '../helpers/file-failures.ts';
import { RobotIsOccupiedError } from '../runs/occupied-robot.ts';
import { getIsOnDevice } from '../selectors/config.ts';
import { useAppSelector } from '../store/hooks.ts';
import { useToaster } from './toaster-context.ts';

/**
 * The function that tells why a robot hasn't done what was asked, in its own words where it gave any. Null: there is
 * nothing to tell, as the user has cancelled, or hears of missing rights anyway. `textWithoutReason` is for when the
 * robot refuses without a word.
 */
export function useFailureText(textWithoutReason?: string): (error: unknown) => string | null {
  const { t } = useTranslation([
    'branded',
    'protocol_info',
    'device_details',
    'device_settings',
    'run_details',
    'shared',
  ]);
  const isOnDevice = useAppSelector(getIsOnDevice);
  function getFailureText(error: unknown): string | null {
    // It has not even told in time what it demands.
    if (isDocumentedMutationError(error) && error.type === 'access_control_loading') {
      return t('run_details:press_not_sent');
    }
    if (isDocumentedMutationError(error) || isInsufficientScopeError(error)) return null;
    // The page shows by then where the run stands.
    if (error instanceof RunHasMovedOnError) return null;
    if (error instanceof RobotIsOccupiedError) return t('shared:robot_is_busy');
    if (error instanceof UnansweredPressError) {
      return t(error.wasSent ? 'run_details:press_unanswered' : 'run_details:press_not_sent');
    }
    if (error instanceof DeckChangedMeanwhileError) return t('device_details:deck_changed_meanwhile');
    if (error instanceof IncompleteResetError) {
      return [t(`device_settings:reset_without_${error.missing}`), getFailureText(error.reason)]
        .filter(Boolean)
        .join(' ');
    }
    if (!isRequestError(error)) {
      const fileFailure = getFileFailureKey(getErrorMessage(error));
      return fileFailure ? t(`protocol_info:${fileFailure}`) : upperCaseFirst(getErrorMessage(error));
    }
    if (wasOutOfReach(error)) return t('run_details:robot_was_out_of_reach');
    if (wasAnswerTooLong(error)) return t('shared:answer_too_long');
    if (error.response === undefined) {
      // The robot's own screen has neither cable nor network to check.
      return t(isOnDevice ? 'shared:robot_gives_no_answer' : 'connection_lost_description');
    }
    return upperCaseFirst(getErrorDetailOrDefault(error, textWithoutReason ?? t('unexpected_error')));
  }
  return getFailureText;
}

/**
 * That a list couldn't be read from a robot, and why, so that it doesn't look empty; null while that isn't so or
 * something of it is known.
 */
export function useReadFailure({
  data,
  error,
  errorUpdateCount,
}: Pick<UseQueryResult, 'data' | 'error' | 'errorUpdateCount'>): string | null {
  const { t } = useTranslation('shared');
  const getFailureText = useFailureText();
  // A query forgets its error with each new attempt. The text stays until one of them succeeds.
  const [lastError, setLastError] = useState(error);
  if (error !== null && error !== lastError) setLastError(error);
  if (data !== undefined || errorUpdateCount === 0) return null;
  const reason = lastError && getFailureText(lastError);
  return [t('list_not_read'), reason].filter(Boolean).join(' ');
}

/** Too many letters to read before a notice goes by itself. */
const LONG_TEXT = 120;

/** The same as a notice: `onError: useFailureToast()`. */
export function useFailureToast(textWithoutReason?: string): (error: unknown) => void {
  const { makeToast } = useToaster();
  const getFailureText = useFailureText(textWithoutReason);
  return error => {
    const text = getFailureText(error);
    if (text === null) return;
    makeToast(text, 'error', { closeButton: true, disableTimeout: text.length > LONG_TEXT });
  };
}
