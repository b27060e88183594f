/*
 * Returns a function that waits for the first robot demands, writes the audit log message if the
 * robot controls access, and then runs the callback. A state that is still loading, or a log post
 * that fails, ends in the failure toast and the callback doesn't run. An error thrown by the
 * callback itself is shown in the same way.
 */
import type { AuditLogMessage } from '../api/audit-log.ts';
import { usePostLogMessageMutation } from '../data/access-writes.ts';
import type { DocumentedAction } from '../data/documentation-state.ts';
import { DocumentedMutationError } from '../data/documented-mutation.ts';
import { waitForFirstDemands } from '../data/robot-demands.ts';
import { useLatest } from '../data/useLatest.ts';
import { useFailureToast } from '../frame/failures.ts';
import { useDocumentationState } from './useDocumentationState.ts';

/**
 * For what a user confirms without changing the robot: where the robot controls access, the callback runs only once the
 * confirmation stands in the audit log.
 */
export function useDocumentedCallback<Argument = void>(
  callback: (argument: Argument) => void,
  action: DocumentedAction,
  message: AuditLogMessage | ((argument: Argument) => AuditLogMessage),
): (argument: Argument) => void {
  const documentationState = useDocumentationState();
  const { mutateAsync: postLogMessage } = usePostLogMessageMutation(documentationState, action);
  const latestState = useLatest(documentationState);
  const showFailure = useFailureToast();

  async function confirm(argument: Argument): Promise<void> {
    const state = await waitForFirstDemands(latestState);
    if (state.isLoading) throw new DocumentedMutationError('access_control_loading');
    if (state.accessControlEnabled) {
      await postLogMessage(typeof message === 'function' ? message(argument) : message);
    }
    callback(argument);
  }
  // The promise is dropped here, so the caller can't tell when the callback has run; what must
  // follow belongs inside the callback.
  return argument => void confirm(argument).catch(showFailure);
}
