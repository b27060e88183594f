/*
 * Deletes in a fixed order: the protocol is fetched for the runs that refer to it, then those runs
 * go one by one, and the protocol itself goes last. The first failure ends the sequence and is
 * shown as a toast. Afterwards the cached lists are brought up to date.
 */
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { deleteProtocol, getProtocol } from '#core/api/protocols.ts';
import { deleteRun } from '#core/api/runs.ts';
import { useDocumentedMutation } from '#core/data/documented-mutation.ts';
import { withPresentLogin } from '#core/data/present-login.ts';
import { useRobotCache } from '#core/data/robot-cache.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useAppStore } from '#core/store/hooks.ts';

/** Deletes a protocol from the robot with all its runs. One login and one note cover everything. */
export function useDeleteProtocolWithRuns({ onSuccess }: { onSuccess?: () => void } = {}): {
  deleteProtocolWithRuns: (protocolId: string) => void;
  isDeleting: boolean;
} {
  const store = useAppStore();
  const host = useApiHost();
  const cache = useRobotCache(host);
  const { mutate, isLoading: isDeleting } = useDocumentedMutation<void, string>(
    useDocumentationState(),
    ['delete_protocol', 'delete_runs'],
    async ({ variables: protocolId, userNotes }) => {
      // The login is read from the store when the deletion starts, not when the component
      // rendered, so one made in between is used.
      const loggedInHost = host && withPresentLogin(host, store.getState());
      const { links } = (await getProtocol(loggedInHost, protocolId)).data;
      // The newest one first: only that may still be in use, and then the robot refuses before anything is gone.
      for (const { id } of (links?.referencingRuns ?? []).toReversed())
        await deleteRun(loggedInHost, id, userNotes);
      await deleteProtocol(loggedInHost, protocolId, userNotes);
    },
    {
      onSuccess: (_result, protocolId) => {
        // The caller goes first, so it can react before the protocol's cache entry is removed.
        onSuccess?.();
        cache.remove(['protocols', protocolId]);
        void cache.refresh(['protocols'], 'protocols');
      },
      onError: useFailureToast(),
      // Also after a failure, since some runs may already be gone by then.
      onSettled: () => void cache.refresh(['runs'], 'runs'),
    },
  );

  function deleteProtocolWithRuns(protocolId: string): void {
    if (!isDeleting) mutate(protocolId);
  }
  return { deleteProtocolWithRuns, isDeleting };
}
