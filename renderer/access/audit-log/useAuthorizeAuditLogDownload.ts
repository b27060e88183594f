import { useAccessControlRobotName } from '#core/access/logins.ts';
import { getLoggedInUsername } from '#core/access/robot-auth-slice.ts';
import type { DocumentationState, DocumentedAction } from '#core/data/documentation-state.ts';
import { DocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useAppStore } from '#core/store/hooks.ts';

/**
 * The function that makes sure of a login and a note before a log is saved: the robot itself asks for them only
 * when the log is deleted afterwards. It rejects as a documented write does when the user cancels.
 */
export function useAuthorizeAuditLogDownload(
  documentationState: DocumentationState,
  actions: readonly DocumentedAction[],
): () => Promise<void> {
  const store = useAppStore();
  const robotName = useAccessControlRobotName();

  return async () => {
    if (documentationState.isLoading) throw new DocumentedMutationError('access_control_loading');
    if (!documentationState.accessControlEnabled) return;
    if (robotName === null) throw new Error('Unable to authorize audit log download: no robot selected');

    const username =
      getLoggedInUsername(store.getState(), robotName) || (await documentationState.askForLogin())?.username;
    if (!username) throw new DocumentedMutationError('login_cancelled');
    if (!documentationState.reasonForInteractionRequired) return;
    const { docreport, askForDocumentation } = documentationState;
    const note = docreport ?? (await askForDocumentation(actions, undefined, null, username));
    if (note === '') throw new DocumentedMutationError('no_documentation_report');
  };
}
