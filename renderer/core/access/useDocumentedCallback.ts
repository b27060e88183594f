import type { AuditLogMessage } from '../api/audit-log.ts';
import { usePostLogMessageMutation } from '../data/access-writes.ts';
import type { DocumentedAction } from '../data/documentation-state.ts';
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
  const showFailure = useFailureToast();

  return argument => {
    if (documentationState.isLoading) return;
    if (!documentationState.accessControlEnabled) {
      callback(argument);
      return;
    }
    const logged = postLogMessage(typeof message === 'function' ? message(argument) : message);
    void logged.then(() => callback(argument), showFailure);
  };
}
