import { useState } from 'react';
import type { StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { searchLabwareOffsets } from '#core/api/labware-offsets.ts';
import { getErrorStatus } from '#core/api/request-error.ts';
import type { DocumentationState, DocumentedAction } from '#core/data/documentation-state.ts';
import {
  useCreateLabwareOffsetsMutation,
  useDeleteLabwareOffsetMutation,
} from '#core/data/protocol-writes.ts';
import { useAppStore } from '#core/store/hooks.ts';
import type { SaveResult } from '#core/store/position-check/offsets.ts';
import { selectOffsetsToSave, selectStoredLocationOffset } from '../selectors.ts';
import type { LPCAnalytics } from './useLPCAnalytics.ts';

export interface SavedOffsets {
  /** What the robot has really done, to be applied to the state. */
  saveResult: SaveResult;
  /** Why something is still to be saved; null when all is. */
  failure: unknown;
}

/** Writes what was measured into the robot's store. */
export function useSaveWorkingOffsets({
  runId,
  analytics,
  documentationState,
  addActionToDocument,
}: {
  runId: string;
  analytics: LPCAnalytics;
  documentationState: DocumentationState;
  addActionToDocument: (action: DocumentedAction) => void;
}): { saveWorkingOffsets: () => Promise<SavedOffsets>; isSavingWorkingOffsetsLoading: boolean } {
  const store = useAppStore();
  const host = useApiHost();
  const [isSavingWorkingOffsetsLoading, setIsLoading] = useState(false);
  const { createLabwareOffsets } = useCreateLabwareOffsetsMutation(documentationState);
  const { deleteLabwareOffset } = useDeleteLabwareOffsetMutation(documentationState);

  /**
   * The robot also keeps the earlier offsets of a place, and with the newest one gone the one before would hold again.
   * So all go, the newest last: after a failure the place is as it was.
   */
  async function deleteOffsetsOfPlace(id: string): Promise<StoredLabwareOffset[]> {
    const known = selectStoredLocationOffset(store.getState(), runId, id);
    if (known === null || host === null) return [];
    const { definitionUri, locationSequence } = known;
    const { data: answer } = await searchLabwareOffsets(host, {
      filters: [{ definitionUri, locationSequence }],
    });
    const oldestFirst = [...answer.data].sort(
      (one, other) => Date.parse(one.createdAt) - Date.parse(other.createdAt),
    );
    for (const { id } of oldestFirst) {
      await deleteLabwareOffset(id).catch((error: unknown) => {
        // Someone else has deleted it.
        if (getErrorStatus(error) !== 404) throw error;
      });
    }
    return [known];
  }

  async function saveWorkingOffsets(): Promise<SavedOffsets> {
    const { toUpdate, toDelete } = selectOffsetsToSave(store.getState(), runId);
    setIsLoading(true);
    const [creation, ...deletions] = await Promise.allSettled([
      toUpdate.length > 0 ? createLabwareOffsets(toUpdate).then(created => [created].flat()) : [],
      ...toDelete.map(deleteOffsetsOfPlace),
    ]);
    setIsLoading(false);

    const created = creation.status === 'fulfilled' ? creation.value : [];
    const deleted = deletions.flatMap(deletion => (deletion.status === 'fulfilled' ? deletion.value : []));
    if (created.length > 0) addActionToDocument('create_offsets');
    if (deleted.length > 0) addActionToDocument('delete_offsets');
    analytics.reportSaveOffset([created, deleted]);

    const refused = [creation, ...deletions].find(({ status }) => status === 'rejected');
    return {
      saveResult: [created, deleted],
      failure: refused?.status === 'rejected' ? refused.reason : null,
    };
  }
  return { saveWorkingOffsets, isSavingWorkingOffsetsLoading };
}
