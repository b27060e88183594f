import { useRef, useState } from 'react';
import type { StoredLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import { waitForStoreState } from '#core/access/wait-for-store-state.ts';
import { type DocumentationState, isDocumentationReady } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateLabwareOffsetMutation } from '#core/data/run-writes.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { selectIsAnyDefaultOffsetMissing, selectLPCState, selectOffsetsToApplyToRun } from '../selectors.ts';
import { useLPCAnalytics } from './useLPCAnalytics.ts';

/** The robot's offsets are read when the page of the run opens. */
const STATE_TIMEOUT_MS = 10000;

/** Copies the offsets that the newer robot keeps into a run, which has to have them before it starts. */
export function useApplyLPCOffsetsToRun(
  runId: string,
  documentationState: DocumentationState,
): {
  /** Rejects unless the run has all of them; the user has been told why. Calls while it works get the same promise. */
  applyOffsets: () => Promise<void>;
  isApplyingOffsets: boolean;
} {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  const store = useAppStore();
  const { createLabwareOffset } = useCreateLabwareOffsetMutation(documentationState);
  const { reportApplyOffsets } = useLPCAnalytics({ runId, robotType: QM3_ROBOT_TYPE });
  const running = useRef<Promise<void> | null>(null);
  const [isApplyingOffsets, setIsApplyingOffsets] = useState(false);

  function findOffsets(): StoredLabwareOffsetCreateData[] {
    const state = store.getState();
    if (selectIsAnyDefaultOffsetMissing(state, runId)) {
      makeSnackbar(t('add_missing_labware_offsets'));
      throw new Error('Missing necessary default offsets');
    }
    const offsets = selectOffsetsToApplyToRun(state, runId);
    if (offsets === null) {
      makeSnackbar(t('no_offsets_found'));
      throw new Error('No offsets found');
    }
    return offsets;
  }

  async function waitForState(): Promise<void> {
    const signal = AbortSignal.timeout(STATE_TIMEOUT_MS);
    try {
      await waitForStoreState(
        store,
        state => selectLPCState(state, runId),
        () => true,
        { signal },
      );
    } catch (error) {
      makeSnackbar(t('failed_to_apply_offsets'));
      throw error;
    }
  }

  async function apply(): Promise<void> {
    await waitForState();
    const offsets = findOffsets();
    setIsApplyingOffsets(true);
    try {
      // The robot may demand a note for the first one, which then covers all. Else nothing has to wait for it.
      const alone = isDocumentationReady(documentationState) ? 0 : 1;
      for (const data of offsets.slice(0, alone)) await createLabwareOffset({ runId, data });
      await Promise.all(offsets.slice(alone).map(data => createLabwareOffset({ runId, data })));
    } catch (error) {
      if (!isDocumentedMutationError(error)) makeSnackbar(t('failed_to_apply_offsets'));
      throw error;
    } finally {
      setIsApplyingOffsets(false);
    }
    reportApplyOffsets(offsets);
  }

  function applyOffsets(): Promise<void> {
    running.current ??= apply().finally(() => {
      running.current = null;
    });
    return running.current;
  }
  return { applyOffsets, isApplyingOffsets };
}
