import type { AuditLogMessage } from '../api/audit-log.ts';
import { usePostLogMessageMutation } from '../data/access-writes.ts';
import type { DocumentationState, DocumentedAction } from '../data/documentation-state.ts';
import { waitForFirstDemands } from '../data/documented-mutation.ts';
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

  function confirm(state: DocumentationState, argument: Argument): void {
    if (state.isLoading) return;
    if (!state.accessControlEnabled) {
      callback(argument);
      return;
    }
    const logged = postLogMessage(typeof message === 'function' ? message(argument) : message);
    void logged.then(() => callback(argument), showFailure);
  }

  return argument => {
    if (!documentationState.isLoading) confirm(documentationState, argument);
    else void waitForFirstDemands(latestState).then(state => confirm(state, argument));
  };
}
