import { useRef, useState } from 'react';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateLabwareOffsetMutation } from '#core/data/run-writes.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { selectIsAnyDefaultOffsetMissing, selectOffsetsToApplyToRun } from '../selectors.ts';
import { useLPCAnalytics } from './useLPCAnalytics.ts';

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

  async function apply(): Promise<void> {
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
    setIsApplyingOffsets(true);
    try {
      await Promise.all(offsets.map(data => createLabwareOffset({ runId, data })));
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
