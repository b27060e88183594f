import { getErrorDetailOrDefault, isUpdateScopeError } from '#core/api/refusals.ts';
import { getErrorMessage, hasNoAnswer, isRequestError } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { robotUpdateClearSession, robotUpdateUnexpectedError } from '#core/robot-update/actions.ts';
import { getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import { RobotIsOccupiedError } from '#core/runs/occupied-robot.ts';
import type { RobotUpdateRunContext } from './run-context.ts';

/** Ends the session in the store as the failure asks for: with its message, or without a word to a user who gave up. */
export function handleRobotUpdateError(
  { store, dispatch, signal, t }: Pick<RobotUpdateRunContext, 'store' | 'dispatch' | 'signal' | 't'>,
  error: unknown,
): void {
  if (signal.aborted || getRobotUpdateSession(store.getState()) === null) return;
  const isTooEarly = isDocumentedMutationError(error) && error.type === 'access_control_loading';
  if (isUpdateScopeError(error) || (isDocumentedMutationError(error) && !isTooEarly)) {
    dispatch(robotUpdateClearSession());
    return;
  }
  if (error instanceof RobotIsOccupiedError) {
    dispatch(robotUpdateUnexpectedError(t('robot_busy_protocol')));
    return;
  }
  if (hasNoAnswer(error)) {
    dispatch(robotUpdateUnexpectedError(t('branded:connection_lost_description')));
    return;
  }
  const hasOwnMessage = !isTooEarly && (error instanceof Error || isRequestError(error));
  const message = hasOwnMessage
    ? getErrorDetailOrDefault(error, getErrorMessage(error))
    : t('unable_to_start_update_session');
  // What ended a wait for the main process stands there already.
  if (getRobotUpdateSession(store.getState())?.error !== message) {
    dispatch(robotUpdateUnexpectedError(message));
  }
}
