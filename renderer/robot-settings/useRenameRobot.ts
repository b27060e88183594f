/*
 * Renames a robot by a request to it, and carries the new name into the discovered robots of the
 * store only once the request has succeeded. A leftover entry with the new name is removed
 * beforehand.
 */
import { removeDiscoveredRobot, renameDiscoveredRobot } from '#contract/actions/discovery.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useUpdateRobotNameMutation } from '#core/data/system-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getUnreachableRobots } from '#core/robots/discovered-robots.ts';
import { useAppDispatch, useAppStore } from '#core/store/hooks.ts';

/** Gives the page's robot another name, here as on the robot. */
export function useRenameRobot(
  robotName: string | null,
  onRenamed: (newName: string) => void,
): { renameRobot: (newName: string) => void; isRenaming: boolean; isReady: boolean } {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const documentationState = useDocumentationState();
  const { updateRobotName, isLoading } = useUpdateRobotNameMutation(documentationState, {
    onSuccess({ name }) {
      // An answer without a name leaves the store alone, and `onRenamed` isn't called.
      if (!name) return;
      // Comes before `onRenamed`, so that a caller who looks up the new name, for instance after
      // navigating, finds the store already told.
      if (robotName !== null) dispatch(renameDiscoveredRobot(robotName, name));
      onRenamed(name);
    },
    onError: useFailureToast(),
  });
  const isReady = !isLoading && !documentationState.isLoading;
  return {
    isRenaming: isLoading,
    isReady,
    renameRobot(newName) {
      // Ignores calls while a rename is running or the documentation state is loading.
      if (!isReady) return;
      // What is still known of a robot that is gone would hide the renamed one.
      const isNameLeft = getUnreachableRobots(store.getState()).some(({ name }) => name === newName);
      if (isNameLeft) dispatch(removeDiscoveredRobot(newName));
      updateRobotName(newName);
    },
  };
}
